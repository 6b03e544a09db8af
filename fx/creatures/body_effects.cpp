#include "fx/creatures/body_effects.h"

#include <algorithm>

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
  if (!_renderer) return;
  _renderer->Material();  // its own
  _originalMaterial = _renderer->SharedMaterials.front();
}

// Few ever need one.
void UnitVfxAnimationEvents::MakeCloak() {
  const auto visuals = GetConfiguration<GlobalCreatureVisualData>();
  if (!visuals || !AssetBundleManager::IsValid()) return;
  const auto cloak = AssetBundleManager::Instance().LoadAssetSync<Material>(visuals->CloakMaterial.Get());
  if (!cloak) return;
  _cloakCopyMaterial = New<Material>(*cloak);
  for (const char* picture : {"_MainTex", "_BumpMap"}) {
    _cloakCopyMaterial->SetTexture(picture, _originalMaterial->GetTexture(picture));
  }
}

void UnitVfxAnimationEvents::OnTriggerCamouflage(bool isHidden) {
  if (isHidden && _renderer && !_cloakCopyMaterial) MakeCloak();
  if (!_renderer || !_cloakCopyMaterial) return;
  const Ptr<Material>& next = isHidden ? _cloakCopyMaterial : _originalMaterial;
  // Who has dissolved stays away.
  next->SetFloat("_Dissolve", _renderer->Material().GetFloat("_Dissolve"));
  _renderer->SetMaterial(next);
}

// --- Doubles

namespace {

constexpr std::string_view MODEL = "ModelRoot";

bool IsGone(const Engine::Renderer& skin) {
  return !skin.SharedMaterials.empty() && skin.SharedMaterials.front()->GetFloat("_Dissolve") >= 1;
}

// Of the creature that an effect belongs to.
std::vector<Engine::Ref<Engine::SkinnedRenderer>> GetSkinsAbove(const SceneObject& effect) {
  const SceneObject* creature = effect.Parent();
  while (creature && !creature->FindChild(MODEL)) creature = creature->Parent();
  if (!creature) return {};
  return GetSkinsOf(*creature);
}

Ptr<Material> ForSkin(const Material& material, const Engine::Renderer& skin) {
  const auto own = New<Material>(material);
  if (skin.SharedMaterials.empty()) return own;
  own->SetTexture("_NormalTex", skin.SharedMaterials.front()->GetTexture("_BumpMap"));
  own->SetTexture("_MaskTex", skin.SharedMaterials.front()->GetTexture("_RimMaskTex"));
  return own;
}

}  // namespace

std::vector<Engine::Ref<Engine::SkinnedRenderer>> GetSkinsOf(const SceneObject& creature) {
  std::vector<Engine::Ref<Engine::SkinnedRenderer>> skins;
  for (const SceneObject* body : creature.Children()) {
    const auto skin = body->Name() == MODEL ? body->GetBelow<Engine::SkinnedRenderer>() : nullptr;
    if (skin && !IsGone(*skin)) skins.push_back(skin);
  }
  return skins;
}

void VfxBatRevenge::OnFirstFrame() {
  if (!RevengeMaterial) return;
  for (const auto& skin : GetSkinsAbove(Owner())) {
    // It shares the creature's bones, and so its movements.
    auto& copy = Owner().AddChild("Double").Add<Engine::SkinnedRenderer>();
    copy.Mesh = skin->Mesh;
    copy.Bones = skin->Bones;
    copy.SetMaterial(ForSkin(*RevengeMaterial, *skin));
  }
}

void VfxBatEvasive::ArrangeTemplate() {
  for (const char* part : {"One", "Two", "Three"}) Owner().AddChild(part).Add<Engine::SkinnedRenderer>();
}

void VfxBatEvasive::OnFirstFrame() {
  const auto skins = GetSkinsAbove(Owner());
  const auto images = Owner().GetAllBelow<Engine::SkinnedRenderer>();
  if (!AfterImageMaterial) return;
  for (size_t i = 0; i < std::min(skins.size(), images.size()); i++) {
    TakePosture(*images[i], *skins[i]);
    images[i]->SetMaterial(ForSkin(*AfterImageMaterial, *skins[i]));
  }
}

void TakePosture(Engine::SkinnedRenderer& image, const Engine::SkinnedRenderer& other) {
  const float scale = image.Owner().Scale().X;
  for (const auto& bone : other.Bones) {
    SceneObject& place = image.Owner().AddChild(bone->Name());
    place.SetPosition(bone->Position());
    place.SetRotation(bone->Rotation());
    place.LocalScale = bone->Scale() / scale;
    image.Bones.emplace_back(place);
  }
  image.Mesh = other.Mesh;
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
  co_await Animate(seconds, Easing::QuadEaseOut, show);
}

}  // namespace Zal
