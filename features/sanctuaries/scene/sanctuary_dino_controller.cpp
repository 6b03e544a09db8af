#include "features/sanctuaries/scene/sanctuary_dino_controller.h"

#include "content/bundles/asset_bundle_manager.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/figure/figure.h"
#include "creatures/figure/ground_shadow.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/creatures/size.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/core/contains.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "events/audio_events.h"
#include "events/sanctuary_events.h"
#include "fx/creatures/vfx_dust_controller.h"
#include "fx/effects/vfx_placement.h"

namespace Zal {

using Engine::Vector3;

namespace {

// Beside the creature, near the ground, with its head and what lies before it in the middle.
constexpr Vector3 EYE{2.7f, 1.4f, 4.7f}, SEEN{0, 0.3f, 0.85f};
constexpr float HOLD_TIME = 1;  // seconds

}  // namespace

void SanctuaryDinoController::Initialize(const Engine::Ptr<CreatureStaticData>& species,
                                         const std::string& skin) {
  const bool isUsual = species->GetCreatureSkinAsset(skin, CreatureType::Sanctuary) ==
                       species->GetCreatureSkinAsset("", CreatureType::Sanctuary);
  Initialize(species, AddFigure(Owner(), *species, isUsual ? FigureLook::Usual : FigureLook::Skin));
}

// Hidden until it is needed.
void SanctuaryDinoController::FetchProp(const TemplateLink& link, Engine::Ref<Engine::SceneObject>& prop) {
  const auto asset = link.GetNoWarning();
  if (!asset) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<Engine::SceneObject>(
      Engine::Ref(*this), *asset, [this, &prop](const Engine::Asset& loaded, const std::string&) {
        const auto original = loaded.As<Engine::SceneObject>();
        if (!original) return;
        prop = Engine::Instantiate(*original, &Owner());
        const bool isCarried{prop->Get<VfxReparent>()};  // in the mouth
        if (!isCarried) {
          prop->LocalPosition = _placeOfThings;
          AddEffects(*prop, UnitSize::Medium);
        }
        prop->SetActive(false);
        EventDelegate::FirePropIdleAnimationEnteredEvent();
      });
}

GenericVfxFromAnimComponent& SanctuaryDinoController::AddEffects(Engine::SceneObject& bearer,
                                                                 UnitSize size) const {
  auto& effects = bearer.Add<GenericVfxFromAnimComponent>();
  if (const auto config = GetConfiguration<SanctuaryConfig>())
    effects.Initialize(bearer, config->DinoVfxDataList.GetNoWarning(), size, _species->IsTiny);
  return effects;
}

void SanctuaryDinoController::Initialize(const Engine::Ptr<CreatureStaticData>& species,
                                         Engine::SceneObject& model, Vector3 placeOfThings) {
  _species = species;
  _placeOfThings = placeOfThings;
  model.Add<GroundShadow>();
  VfxDustController::AddTo(model, FigurePlan::Of(*species));
  _animator = model.Get<Engine::Animator>();
  if (const auto habits = species->SanctuaryCreatureData.GetNoWarning()) {
    FetchProp(habits->PropEat01, _food[0]);
    FetchProp(habits->PropEat02, _food[1]);
    FetchProp(habits->PropPlay01, _toy[0]);
    FetchProp(habits->PropPlay02, _toy[1]);
  }
  _animationCamera = Owner().AddChild("Sanc_Animation_Camera");
  _animationCamera->LocalPosition = EYE;
  _animationCamera->LocalRotation = Engine::Quaternion::LookRotation(SEEN - EYE);
  _animationCamera->SetActive(false);
  Engine::Collider& body = Owner().Add<Engine::Collider>();
  body.Shape = Engine::ColliderShape::Sphere;
  body.Centre = {0, 0.6f, 0}, body.Size = {1.8f, 1.8f, 1.8f};
  _effects = AddEffects(Owner(), UnitSizeOf(species->Size()->DevName));
  _sfx.Load(*species, *this);
  _listeners.Add(_animator->StateEntered, [this](const std::string& state) { OnStateEntered(state); });
  _listeners.Add(_animator->StateExited, [](const std::string& state) {
    if (state != "Idle") EventDelegate::FireSanctuaryDinoAnimationExitedEvent();
  });
  _animator->SetTrigger("Spawn");
  _effects->TriggerVfx("Spawn");
}

void SanctuaryDinoController::OnStateEntered(const std::string& state) {
  using enum SanctuarySfxController::PlayingAudio;
  state == "Idle" ? ResetAnimation() : EventDelegate::FireSanctuaryDinoAnimationEnteredEvent();
  for (const auto& [name, sound] :
       {std::pair("Idle", Idle), std::pair("Interaction", Interact), std::pair("LevelUp", LevelUp),
        std::pair("Sanc_Eat", Eat), std::pair("Sanc_Play", SanctuarySfxController::PlayingAudio::Play)})
    if (state == name) _sfx.Play(sound);
  if (state == "Sanc_Eat") EventDelegate::FirePlayCreatureEatSound();
  if (state == "Sanc_Play") EventDelegate::FirePlayCreaturePlaySound();
}

Engine::Ref<Engine::SceneObject> SanctuaryDinoController::NextOf(const Things& things) {
  const size_t turn = _turns++ % things.size();
  return things[turn] ? things[turn] : things[1 - turn];
}

void SanctuaryDinoController::Play(const std::string& trigger, Prop prop, CaringType care) {
  if (_isAnimationPlaying || !_animator) return;
  _isAnimationPlaying = true;
  if (prop != Prop::None) _shownThing = NextOf(prop == Prop::Food ? _food : _toy);
  if (_shownThing) {
    _shownThing->SetActive(true);
    EventDelegate::FirePropIdleAnimationExitedEvent();
  }
  _animationCamera->SetActive(prop != Prop::None);
  _animator->SetTrigger(trigger);
  _effects->TriggerVfx(trigger);
  const auto effects = _shownThing ? _shownThing->Get<GenericVfxFromAnimComponent>() : nullptr;
  if (effects) effects->TriggerVfx("Prop_" + trigger);
  const auto habits = _species->SanctuaryCreatureData.GetNoWarning();
  if (habits && Engine::Contains(habits->GetHighestCaringPreference(), care)) _effects->TriggerVfx("Liked");
}

void SanctuaryDinoController::ResetAnimation() {
  _isAnimationPlaying = false;
  if (_shownThing) {
    _shownThing->SetActive(false);
    EventDelegate::FirePropAnimationExitedEvent();
  }
  _shownThing = nullptr;
  if (_animationCamera) _animationCamera->SetActive(false);
}

Engine::Ref<Engine::SceneObject> SanctuaryDinoController::AnimationCamera() const {
  return _animationCamera && _animationCamera->IsActive() ? _animationCamera : nullptr;
}

// --- The player's finger

void SanctuaryDinoController::OnDragged() {
  const bool wasHeld = _pressedFor >= HOLD_TIME;
  _pressedFor += GetWorld().Clock.UnscaledDelta();
  if (!wasHeld && _pressedFor >= HOLD_TIME) CreatureWays::ShowTooltip(_species);
}

void SanctuaryDinoController::OnClicked() {
  if (_pressedFor < HOLD_TIME) Clicked.Raise();
}

}  // namespace Zal
