#include "map/drone/dart_controller.h"

#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"
#include "map/drone/drone_dino_controller.h"
#include "map/drone/spark.h"

namespace Zal {

using Engine::Hex;
using Engine::Vector3;

namespace {

constexpr float LONGEST_FLIGHT = 3, THROUGH_BODY = 0.05f;  // seconds

Engine::Ptr<Engine::Mesh> MakeDart(DartKind kind) {
  const bool isGolden = kind == DartKind::Premium;
  Engine::MeshBuilder builder;
  builder.AddTube({{{0, 0, -0.3f}, 0.04f, 0.04f}, {{0, 0, 0.2f}, 0.05f, 0.05f}},
                  Hex(isGolden ? 0xFFC93C : 0xF4F7FB), 6);
  builder.AddCone({0, 0, 0.2f}, {0, 0, 0.5f}, 0.05f, Hex(isGolden ? 0xFFF0B0 : 0x59E0C0), 6);
  for (const float side : {-1.0f, 1.0f}) {
    builder.AddPlate({{0, 0, -0.4f}, {side * 0.16f, 0, -0.42f}, {0, 0, -0.1f}},
                     Hex(isGolden ? 0xE89A1C : 0xFF5A4E));
    builder.AddPlate({{0, 0, -0.4f}, {0, side * 0.16f, -0.42f}, {0, 0, -0.1f}},
                     Hex(isGolden ? 0xFFB62E : 0xFF7A5E));
  }
  return builder.Build("Dart");
}

}  // namespace

Engine::SceneObject& DartController::Fire(Engine::World& world, Vector3 from, Vector3 towards, float speed,
                                          const Engine::Ref<DroneDinoController>& creature, DartKind kind) {
  Engine::SceneObject& dart = world.AddObject("Dart");
  dart.Add<Engine::MeshRenderer>().Mesh = MakeDart(kind);
  const Vector3 way = (towards - from).Normalised();
  dart.LocalPosition = from;
  dart.LocalRotation = Engine::Quaternion::LookRotation(way);
  auto& controller = dart.Add<DartController>();
  controller._velocity = way * speed;
  controller._creature = creature;
  if (creature) controller._target = creature->Target().Middle();
  return dart;
}

void DartController::OnFrame() {
  const float seconds = GetWorld().Clock.Delta();
  _age += seconds;
  const Vector3 from = Owner().LocalPosition;
  Owner().LocalPosition += _velocity * seconds;
  Fly(from, Owner().LocalPosition);
}

// The target counts before the creature that carries it: a large body may reach before it, and doesn't shield it, however
// short a frame is.
void DartController::Fly(Vector3 from, Vector3 to) {
  const auto body = _creature ? _creature->Meet(from, to) : std::nullopt;
  const Vector3 reach = body ? to + _velocity * THROUGH_BODY : to;
  const auto target = _creature ? MeetTarget(from, reach) : std::nullopt;
  if (target) {
    End(*target, Hex(0xFFE27A));
    EventDelegate::FireTargetHitEvent(_creature->Target().DistanceFromCentre(*target));
  } else if (body) {
    End(*body, Hex(0xD5DEE8));
    EventDelegate::FireDinoHitEvent();
  } else if (to.Y <= 0 || _age > LONGEST_FLIGHT) {
    End({to.X, std::max(to.Y, 0.05f), to.Z}, Hex(0xC2A878));
    EventDelegate::FireMissedHitEvent();
  } else {
    return;
  }
  EventDelegate::FireDartIsActiveEvent(false);
}

// It moves, too: within a frame, it may come past the dart.
std::optional<Vector3> DartController::MeetTarget(Vector3 from, Vector3 to) {
  const TargetController& target = _creature->Target();
  const Vector3 moved = target.Middle() - std::exchange(_target, target.Middle());
  return target.Meet(from + moved, to);
}

void DartController::End(Vector3 place, Engine::Colour spark) {
  Spark::Add(GetWorld(), place, spark);
  SetEnabled(false);
  GetWorld().Destroy(Owner());
}

}  // namespace Zal
