#include "fx/creatures/creature_material_manager.h"

#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "fx/skins/creature_shaders.h"

namespace Zal {

using Engine::Material;
using Engine::Ptr;

namespace {

constexpr float DIRECTION_DIVISOR = 2, MORE_LENGTH = 0.1f;

}  // namespace

// --- The layers of one renderer

CreatureMaterialManager& CreatureMaterialManager::Of(Engine::Renderer& renderer) {
  const auto known = renderer.Owner().Get<CreatureMaterialManager>();
  return known ? *known : renderer.Owner().Add<CreatureMaterialManager>();
}

void CreatureMaterialManager::OnCreated() {
  _renderer = Owner().Get<Engine::Renderer>();
  if (_renderer->SharedMaterials.empty()) {
    return LogWrapper::LogWarning(
        "MaterialManager: Base Material is not assigned. Please assign one in the Inspector.");
  }
  _baseMaterial = _renderer->SharedMaterials.front();
  _currentActiveMaterials = {_baseMaterial};
}

void CreatureMaterialManager::AddDynamicMaterial(const Ptr<Material>& layer) {
  FollowBase();
  if (Engine::Contains(_currentActiveMaterials, layer)) {
    return LogWrapper::Log("MaterialManager: Material '" + layer->Name + "' is already active.");
  }
  _currentActiveMaterials.push_back(layer);
  ApplyMaterialsToRenderer();
}

// Its own material may have changed below the layers, as a cloak does that.
void CreatureMaterialManager::FollowBase() {
  if (!_baseMaterial || _renderer->SharedMaterials.empty()) return;
  _baseMaterial = _currentActiveMaterials.front() = _renderer->SharedMaterials.front();
}

void CreatureMaterialManager::RemoveDynamicMaterial(const Ptr<Material>& layer) {
  FollowBase();
  if (layer == _baseMaterial) {
    return LogWrapper::LogWarning(
        "MaterialManager: Cannot remove the base material using RemoveDynamicMaterial.");
  }
  if (std::erase(_currentActiveMaterials, layer) > 0) ApplyMaterialsToRenderer();
}

void CreatureMaterialManager::RemoveDynamicMaterialAfter(const Ptr<Material>& layer, float seconds) {
  if (seconds <= 0 || !IsActiveAndEnabled()) return RemoveDynamicMaterial(layer);
  Start(FadeOut(layer, seconds));
}

// The renderer draws with copies: it is told each time.
Engine::Routine CreatureMaterialManager::Fade(Ptr<Material> layer, float from, float to, float seconds) {
  return Animate(seconds, Easing::Linear, [this, layer, from, to](float share) {
    layer->SetColour(Material::MAIN_COLOUR, layer->GetColour().WithAlpha(from + (to - from) * share));
    FollowBase();
    ApplyMaterialsToRenderer();
  });
}

Engine::Routine CreatureMaterialManager::FadeOut(Ptr<Material> layer, float seconds) {
  Start(Fade(layer, layer->GetColour().A, 0, seconds));
  co_await Engine::Seconds(seconds);
  RemoveDynamicMaterial(layer);
}

void CreatureMaterialManager::FadeIn(const Ptr<Material>& layer, float alpha, float seconds) {
  if (IsActiveAndEnabled()) Start(Fade(layer, 0, alpha, seconds));
}

void CreatureMaterialManager::ClearDynamicMaterials() {
  _currentActiveMaterials.clear();
  if (_baseMaterial) _currentActiveMaterials.push_back(_baseMaterial);
  ApplyMaterialsToRenderer();
}

void CreatureMaterialManager::ApplyMaterialsToRenderer() {
  _renderer->SharedMaterials = _currentActiveMaterials;
  const bool hasFur = !_currentActiveMaterials.empty() &&
                      Engine::Contains(CreatureShaders::FUR, _currentActiveMaterials.front()->Shader);
  if (hasFur) AdjustToCreatureShader();
}

void CreatureMaterialManager::AdjustToCreatureShader() {
  const Material& fur = *_currentActiveMaterials.front();
  const Engine::Vector4 direction = fur.GetVector("_FurDirection");
  for (const Ptr<Material>& layer : _currentActiveMaterials) {
    if (!Engine::Contains(CreatureShaders::OVER_FUR, layer->Shader)) continue;
    layer->SetTexture("_OffsetControlTex", fur.GetTexture("_FurControlTex"));
    layer->SetVector("_OffsetDirection", {direction.X / DIRECTION_DIVISOR, direction.Y / DIRECTION_DIVISOR,
                                          direction.Z / DIRECTION_DIVISOR, direction.W / DIRECTION_DIVISOR});
    layer->SetFloat("_OffsetStrength", fur.GetFloat("_FurMaxLength") + MORE_LENGTH);
  }
}

// --- Effects that bring one

void CreatureMaterialApplierBase::Describe(Engine::Fields& fields) {
  fields("_materialToApply", MaterialToApply);
}

void CreatureMaterialApplierBase::OnFirstFrame() {
  const Engine::SceneObject* const creature = Owner().Parent();
  if (creature) _creatureRenderers = creature->GetAllBelow<Engine::Renderer>();
  std::erase_if(_creatureRenderers, [](const auto& renderer) { return renderer->Name() != MESH_NAME; });
  ApplyMaterial();
}

void CreatureMaterialApplierBase::ApplyMaterial() {
  if (!MaterialToApply) {
    return LogWrapper::LogWarning("Material to apply is null. No material will be applied.");
  }
  for (const auto& renderer : _creatureRenderers) {
    CreatureMaterialManager::Of(*renderer).AddDynamicMaterial(MaterialToApply);
  }
}

void CreatureMaterialApplierBase::RemoveMaterial() {
  for (const auto& renderer : _creatureRenderers) {
    if (renderer && MaterialToApply) {
      CreatureMaterialManager::Of(*renderer).RemoveDynamicMaterial(MaterialToApply);
    }
  }
  _creatureRenderers.clear();
}

// --- With animations

void CreatureMaterialApplierAnimated::Describe(Engine::Fields& fields) {
  CreatureMaterialApplierBase::Describe(fields);
  fields("_animatedMaterialType", _animatedMaterialType);
  fields("_animatorToAssign", _animatorToAssign);
}

void CreatureMaterialApplierAnimated::OnFirstFrame() {
  if (MaterialToApply)
    MaterialToApply = Engine::New<Material>(*MaterialToApply);  // others have their own time
  CreatureMaterialApplierBase::OnFirstFrame();
  ApplyAnimator();
}

void CreatureMaterialApplierAnimated::ApplyAnimator() {
  if (!_animatorToAssign) {
    return LogWrapper::LogWarning("Animator to apply is null. No Animator will be applied.");
  }
  const float alpha = MaterialToApply ? MaterialToApply->GetColour().A : 0;
  for (const auto& renderer : _creatureRenderers) {
    const auto known = renderer->Owner().Get<Engine::Animator>();
    Engine::Animator& animator = known ? *known : renderer->Owner().Add<Engine::Animator>();
    if (!animator.Controller()) animator.SetController(_animatorToAssign);
    const auto* const intro = PlayTriggeredAnimation(animator, "TriggerIntro");
    if (intro && MaterialToApply)
      CreatureMaterialManager::Of(*renderer).FadeIn(MaterialToApply, alpha, intro->Length);
  }
}

std::string CreatureMaterialApplierAnimated::TriggerFor(const std::string& moment) const {
  return moment + (_animatedMaterialType == CreatureVFXMaterialType::Armor ? "Armor" : "CheatDeath");
}

const Engine::AnimationState* CreatureMaterialApplierAnimated::PlayTriggeredAnimation(
    Engine::Animator& animator, const std::string& moment) const {
  const std::string trigger = TriggerFor(moment);
  const auto& controller = animator.Controller();
  const auto* const state =
      controller ? controller->Find(controller->StateOfTrigger(trigger, animator)) : nullptr;
  if (state) {
    animator.SetTrigger(trigger);
  } else {
    LogWrapper::LogWarning("Animator Controller on " + animator.Name() + " does not have an '" + trigger +
                           "' trigger parameter.");
  }
  return state;
}

// The effect is gone by the end of the outro, so that the renderer's own manager takes the layer off.
void CreatureMaterialApplierAnimated::OnDestroyed() {
  for (const auto& renderer : _creatureRenderers) {
    if (!renderer || !MaterialToApply) continue;
    CreatureMaterialManager& layers = CreatureMaterialManager::Of(*renderer);
    const auto animator = renderer->Owner().Get<Engine::Animator>();
    const auto* const outro = animator ? PlayTriggeredAnimation(*animator, "TriggerOutro") : nullptr;
    layers.RemoveDynamicMaterialAfter(MaterialToApply, outro ? outro->Length : 0);
  }
}

}  // namespace Zal
