#include "map/drone/drone_dino_controller.h"

#include "creatures/figure/figure.h"
#include "creatures/figure/ground_shadow.h"
#include "creatures/figure/skeleton.h"
#include "creatures/figure/voice.h"
#include "data/records/creatures/drone_creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/animation/animator.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"
#include "map/drone/dino_target_controller.h"
#include "map/drone/drone_land.h"
#include "map/drone/footsteps.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float FASTEST = 25;                       // metres a second, for the animation
constexpr float TURN_SPEED = 45, TURN_TIME = 2.4f;  // degrees a second, seconds
constexpr float LEAN_SPEED = 40, RETURN_SPEED = 5;
constexpr float BODY_HEIGHT = 0.62f, BODY_RADIUS = 0.55f;  // of a creature of size 1
constexpr float RUNS_FROM = 1.1f;                          // metres a second
constexpr float LOW_HEAD = 2;                              // metres; above taller ones the drone flies higher

}  // namespace

void DroneDinoController::OnEnabled() {
  _listeners.Add(EventDelegate::PhaseCompleted, this, &DroneDinoController::NextPhase);
  _listeners.Add(EventDelegate::DinoEscaped, this, &DroneDinoController::StopDino);
}

void DroneDinoController::SetDinoInfo(const Engine::Ptr<CreatureStaticData>& species,
                                      const Engine::Ref<SceneObject>& eye) {
  _species = species;
  _rules = species->Rarity()->DroneData.GetOrDefault();
  for (const FamilyMovementData& movement : _rules->FamilyMovementDataList) {
    if (movement.Family.Guid == species->FamilyData.Guid && !movement.SpeedMultipliers.empty())
      _phaseSpeeds = movement.SpeedMultipliers;
  }
  Owner().LocalPosition = species->DroneCreature()->SpawnPosition;
  _heading = GetWorld().Random.Range(-180.0f, 180.0f);
  Owner().LocalRotation = Engine::Quaternion::FromEuler(0, _heading, 0);
  Owner().LocalScale = Vector3(1, 1, 1) * LARGER_THAN_LIFE;
  SceneObject& model = AddFigure(Owner(), *species);
  model.Add<GroundShadow>().FlyingHeight = Owner().LocalPosition.Y;
  _animator = model.Get<Engine::Animator>();
  const auto skin = model.FindChild("Mesh")->Get<Engine::SkinnedRenderer>();
  // The drone looks down on those that fly, too, and on the heads of tall ones, or it would have to fly into their faces.
  const float head = skin->Bones[size_t(Bone::Head)]->Position().Y - Owner().Position().Y;
  eye->LocalPosition.Y = Owner().LocalPosition.Y + std::max(0.0f, head - LOW_HEAD);

  SceneObject& target = Owner().AddChild("Target");
  _target = target.Add<TargetController>();
  target.Add<DinoTargetController>().SetModel(model);
  _target->SetLook(_rules->CentreRadius, _rules->TargetColor);
  _target->SetLookAt(eye);
  UpdateAnimator();
  if (species->DroneCreature()->Type != GeoType::Flying) model.Add<Footsteps>().SetDinoInfo(*species);
  EventDelegate::OnDinoCreated(Owner());
}

int32_t DroneDinoController::GetPhaseDnaRequirement() const {
  return _phase < _rules->DnaRequirements.size() ? _rules->DnaRequirements[_phase] : _rules->DnaCap();
}

std::optional<Vector3> DroneDinoController::Meet(Vector3 from, Vector3 to) const {
  if (!_animator) return std::nullopt;
  const float size = _animator->Owner().Scale().Y;
  const Vector3 middle = Owner().Position() + Vector3(0, BODY_HEIGHT * size, 0), way = to - from;
  const float length = way.Dot(way),
              progress = length > 0 ? Engine::Clamp01((middle - from).Dot(way) / length) : 0;
  const Vector3 nearest = from + way * progress;
  return (nearest - middle).Length() <= BODY_RADIUS * size ? std::optional(nearest) : std::nullopt;
}

float DroneDinoController::Speed() const {
  return _hasStopped ? 0 : _phaseSpeeds[std::min(_phase, _phaseSpeeds.size() - 1)];
}

void DroneDinoController::UpdateAnimator() const {
  if (!_animator) return;
  const float speed = Speed();
  _animator->SetFloat("JogMultiplier", Engine::Clamp01(speed / FASTEST));
  _animator->SetTrigger(speed <= 0 ? "Idle" : speed < RUNS_FROM ? "Walk" : "Run");
}

void DroneDinoController::PlayReact() {
  if (!_animator) return;
  _animator->SetTrigger(_hasStopped ? "HitReactLeft" : "HitReact");  // after the latter, it runs on
  Speak(*this, *_species, &CreatureSounds::DroneDinoStartMoving);
}

void DroneDinoController::StopDino() {
  _hasStopped = true;
  UpdateAnimator();
}

void DroneDinoController::Dissolve() {
  if (_animator) _animator->SetTrigger("Mat_Dissolve_Hide");
}

void DroneDinoController::NextPhase() {
  _turns = GetWorld().Random.Range(0, 2) == 0 ? 1 : -1;
  _turnTime = 0;
  if (!_rules || _phase >= _rules->DnaRequirements.size()) return;
  _phase++;
  Speak(*this, *_species, &CreatureSounds::DroneDinoAccelerate);
  EventDelegate::OntargetSwitch();
  UpdateAnimator();
}

void DroneDinoController::Swerve(float seconds) {
  _turnTime += seconds;
  const bool turns = _turnTime <= TURN_TIME && _turns != 0;
  const float wanted = turns ? TURN_SPEED * float(_turns) : 0;
  _direction = Engine::Lerp(_direction, wanted, seconds * (turns ? LEAN_SPEED : RETURN_SPEED));
  if (turns) _heading += wanted * seconds;
  const bool flies = _species->DroneCreature()->Type == GeoType::Flying;
  Owner().LocalRotation = Engine::Quaternion::FromEuler(0, _heading, flies ? -_direction : 0);
}

void DroneDinoController::OnFrame() {
  if (!_animator) return;
  const float seconds = GetWorld().Clock.Delta();
  Swerve(seconds);
  Owner().LocalPosition += Engine::Quaternion::FromEuler(0, _heading, 0) * Vector3(0, 0, Speed() * seconds);
  EscapeIntoWood();
}

void DroneDinoController::EscapeIntoWood() {
  const Vector3 place = Owner().LocalPosition;
  if (!_hasStopped && std::hypot(place.X, place.Z) > DroneLand::MEADOW) EventDelegate::OnDinoEscaped();
}

}  // namespace Zal
