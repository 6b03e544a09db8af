#include "features/sanctuaries/scene/sanctuary_dino_controller.h"

#include <algorithm>

#include "creatures/cards/creature_ways.h"
#include "creatures/figure/figure.h"
#include "creatures/figure/ground_shadow.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Hex;
using Engine::Vector3;

namespace {

constexpr Vector3 IN_FRONT{0, 0, 1.35f};
// Beside the creature, near the ground, with its head and what lies before it in the middle.
constexpr Vector3 EYE{2.7f, 1.4f, 4.7f}, SEEN{0, 0.3f, 0.85f};
constexpr float HOLD_TIME = 1;  // seconds

Engine::Ptr<Engine::Mesh> FoodModel() {
  Engine::MeshBuilder builder;
  builder.AddDisc({0, 0.03f, 0}, 0.5f, Hex(0xB9773F), Hex(0x8A5428), 14);
  for (int i = 0; i < 5; i++)
    builder.AddBall({0.2f * std::sin(float(i) * 1.3f), 0.12f, 0.2f * std::cos(float(i) * 1.3f)},
                    {0.15f, 0.13f, 0.15f}, {Hex(0xFFD06A), i % 2 ? Hex(0xE8683C) : Hex(0x6DB34B)}, 6);
  return builder.Build("Food");
}

Engine::Ptr<Engine::Mesh> ToyModel() {
  Engine::MeshBuilder builder;
  builder.AddBall({0.5f, 0.3f, 0}, {0.3f, 0.3f, 0.3f}, {Hex(0xFF8A7A), Hex(0x3F86E0)}, 12);
  return builder.Build("Toy");
}

Engine::MeshRenderer& AddProp(Engine::SceneObject& creature, const Engine::Ptr<Engine::Mesh>& model) {
  Engine::SceneObject& prop = creature.AddChild(model->Name);
  prop.LocalPosition = IN_FRONT;
  prop.SetActive(false);
  auto& renderer = prop.Add<Engine::MeshRenderer>();
  renderer.Mesh = model;
  return renderer;
}

}  // namespace

void SanctuaryDinoController::Initialize(const Engine::Ptr<CreatureStaticData>& species) {
  Initialize(species, AddFigure(Owner(), *species));
}

void SanctuaryDinoController::Initialize(const Engine::Ptr<CreatureStaticData>& species,
                                         Engine::SceneObject& model) {
  _species = species;
  model.Add<GroundShadow>();
  _animator = model.Get<Engine::Animator>();
  _food = AddProp(Owner(), FoodModel());
  _toy = AddProp(Owner(), ToyModel());
  _animationCamera = Owner().AddChild("Sanc_Animation_Camera");
  _animationCamera->LocalPosition = EYE;
  _animationCamera->LocalRotation = Engine::Quaternion::LookRotation(SEEN - EYE);
  _animationCamera->SetActive(false);
  Engine::Collider& body = Owner().Add<Engine::Collider>();
  body.Shape = Engine::ColliderShape::Sphere;
  body.Centre = {0, 0.6f, 0}, body.Size = {1.8f, 1.8f, 1.8f};
  _effects = Owner().Add<GenericVfxFromAnimComponent>();
  if (const auto config = GetConfiguration<SanctuaryConfig>())
    _effects->Initialize(Owner(), config->DinoVfxDataList.GetNoWarning(), UnitSize::Medium, species->IsTiny);
  _sfx.Load(*species, *this);
  _listeners.Add(_animator->StateEntered, [this](const std::string& state) { OnStateEntered(state); });
  _animator->SetTrigger("Spawn");
  _effects->TriggerVfx("Spawn");
}

void SanctuaryDinoController::OnStateEntered(const std::string& state) {
  using enum SanctuarySfxController::PlayingAudio;
  if (state == "Idle") ResetAnimation();
  for (const auto& [name, sound] :
       {std::pair("Idle", Idle), std::pair("Interaction", Interact), std::pair("LevelUp", LevelUp),
        std::pair("Sanc_Eat", Eat), std::pair("Sanc_Play", SanctuarySfxController::PlayingAudio::Play)})
    if (state == name) _sfx.Play(sound);
}

void SanctuaryDinoController::Play(const std::string& trigger, Prop prop, CaringType care) {
  if (_isAnimationPlaying || !_animator) return;
  _isAnimationPlaying = true;
  _food->Owner().SetActive(prop == Prop::Food);
  _toy->Owner().SetActive(prop == Prop::Toy);
  _animationCamera->SetActive(prop != Prop::None);
  _animator->SetTrigger(trigger);
  _effects->TriggerVfx(trigger);
  const auto habits = _species->SanctuaryCreatureData.GetNoWarning();
  if (habits && std::ranges::count(habits->GetHighestCaringPreference(), care) > 0)
    _effects->TriggerVfx("Liked");
}

void SanctuaryDinoController::ResetAnimation() {
  _isAnimationPlaying = false;
  if (_food) _food->Owner().SetActive(false);
  if (_toy) _toy->Owner().SetActive(false);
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
