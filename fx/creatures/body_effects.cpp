#include "fx/creatures/body_effects.h"

#include "content/bundles/asset_bundle_manager.h"
#include "core/tween/animate.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/global_creature_visual_data.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Material;
using Engine::New;
using Engine::Ptr;
using Engine::SceneObject;

// --- Camouflage

void UnitVfxAnimationEvents::Initialize(SceneObject& unit) {
  _renderer = unit.GetBelow<Engine::SkinnedRenderer>(Engine::Search::All);
  const auto visuals = GetConfiguration<GlobalCreatureVisualData>();
  if (!_renderer || !visuals) return;
  const auto cloak = AssetBundleManager::Instance().LoadAssetSync<Material>(visuals->CloakMaterial.Get());
  if (!cloak) return;
  _renderer->Material();  // its own
  _originalMaterial = _renderer->SharedMaterials.front();
  _cloakCopyMaterial = New<Material>(*cloak);
  for (const char* picture : {"_MainTex", "_BumpMap"}) {
    _cloakCopyMaterial->SetTexture(picture, _originalMaterial->GetTexture(picture));
  }
}

void UnitVfxAnimationEvents::OnTriggerCamouflage(bool isHidden) {
  if (_renderer && _cloakCopyMaterial) {
    _renderer->SetMaterial(isHidden ? _cloakCopyMaterial : _originalMaterial);
  }
}

// --- The double

void VfxBatRevenge::OnFirstFrame() {
  SceneObject* const creature = Owner().Parent();
  SceneObject* const model = creature ? creature->FindChild("ModelRoot") : nullptr;
  if (!model) return;
  // Only the model is copied: nothing else of the creature may act twice.
  SceneObject& copy = Engine::Instantiate(*model, &Owner());
  copy.LocalPosition = {};
  const auto skin = copy.GetBelow<Engine::SkinnedRenderer>(Engine::Search::All);
  if (skin && _revengeMaterial) {
    const auto material = New<Material>(*_revengeMaterial);
    if (!skin->SharedMaterials.empty()) {
      const Material& own = *skin->SharedMaterials.front();
      material->SetTexture("_NormalTex", own.GetTexture("_BumpMap"));
      material->SetTexture("_MaskTex", own.GetTexture("_RimMaskTex"));
    }
    skin->SetMaterial(material);
  }
  _parentAnimator = model->Get<Engine::Animator>();
  _revengeAnimator = copy.Get<Engine::Animator>();
}

void VfxBatRevenge::OnFrame() {
  if (!_parentAnimator || !_revengeAnimator) return;
  const std::string& state = _parentAnimator->CurrentState();
  if (_revengeAnimator->CurrentState() != state) {
    _revengeAnimator->Play(state, _parentAnimator->NormalisedTime());
  }
}

// --- Dissolving

void VfxDissolveMaterialAnimator::Describe(Engine::Fields& fields) {
  fields("_renderers", _renderers);
  fields("_material", _material);
  fields("_dissolveAmount", _dissolveAmount);
  fields("_dissolveAmountDuration", _dissolveAmountDuration);
  fields("_dissolveAmountDurationDuration", _dissolveBurnDuration);
  fields("_dissolveBurnAmount", _dissolveBurnAmount);
  fields("_dissolveDelay", _dissolveDelay);
}

void VfxDissolveMaterialAnimator::OnFirstFrame() {
  if (!_material) return;
  _dynamicMaterial = New<Material>(*_material);
  _dynamicMaterial->SetFloat(DISSOLVE_AMOUNT, 0);
  _dynamicMaterial->SetFloat(DISSOLVE_BURN, 0);
  for (const auto& renderer : _renderers) renderer->SetMaterial(_dynamicMaterial);
  Start(Dissolve());
}

Engine::Routine VfxDissolveMaterialAnimator::Dissolve() {
  co_await Engine::Seconds(_dissolveDelay);
  Start(Change(DISSOLVE_AMOUNT, _dissolveAmount, _dissolveAmountDuration));
  Start(Change(DISSOLVE_BURN, _dissolveBurnAmount, _dissolveBurnDuration));
}

Engine::Routine VfxDissolveMaterialAnimator::Change(const char* value, float end, float seconds) {
  const std::function<void(float)> show = [material = _dynamicMaterial, value, end](float progress) {
    material->SetFloat(value, end * progress);
  };
  Engine::Routine changing = Animate(seconds, Easing::QuadEaseOut, show);
  co_await std::move(changing);
}

}  // namespace Zal
