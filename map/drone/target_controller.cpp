#include "map/drone/target_controller.h"

#include "engine/rendering/mesh_builder.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"

namespace Zal {

using Engine::Clamp01;
using Engine::Colour;
using Engine::MeshBuilder;
using Engine::Vector3;

namespace {

// Before the creature, seen by the drone.
constexpr float AHEAD = 1.7f;

// A ring around Z, which is the way to the drone.
void AddRing(MeshBuilder& builder, float inner, float outer, float nearer, const Colour& colour) {
  constexpr int SIDES = 36;
  const auto at = [nearer](int side, float radius) {
    const float angle = float(side % SIDES) * 2 * 3.14159265f / SIDES;
    return Vector3(std::sin(angle) * radius, std::cos(angle) * radius, nearer);
  };
  for (int i = 0; i < SIDES; i++)
    builder.AddPlate({at(i, inner), at(i, outer), at(i + 1, outer), at(i + 1, inner)}, colour);
}

// They shine by themselves.
Engine::Ptr<Engine::Mesh> BuildLight(MeshBuilder& builder, const char* name) {
  const Engine::Ptr<Engine::Mesh> mesh = builder.Build(name);
  mesh->Normals.clear();
  return mesh;
}

Engine::Ptr<Engine::Mesh> MakeMark() {
  MeshBuilder builder;
  AddRing(builder, 0.94f, 1.06f, 0.07f, Engine::Hex(0xFFE27A));
  return BuildLight(builder, "HitMark");
}

// A ring with rays.
Engine::Ptr<Engine::Mesh> MakeBurst() {
  constexpr int RAYS = 12;
  const Colour gold = Engine::Hex(0xFFD84D);
  MeshBuilder builder;
  AddRing(builder, 0.94f, 1, 0.07f, gold);
  for (int i = 0; i < RAYS; i++) {
    const float angle = float(i) * 2 * 3.14159265f / RAYS;
    const Vector3 way(std::sin(angle), std::cos(angle), 0), aside = Vector3(way.Y, -way.X, 0) * 0.05f,
                                                            nearer(0, 0, 0.08f);
    builder.AddPlate(
        {way * 1.1f - aside + nearer, way * (i % 2 ? 1.4f : 1.65f) + nearer, way * 1.1f + aside + nearer},
        Colour{1, 1, 1, 1}, gold);
  }
  return BuildLight(builder, "DirectHit");
}

}  // namespace

void TargetController::OnCreated() {
  _disc = Owner().AddChild("Disc");
  _disc->Add<Engine::MeshRenderer>();
  _mark = _disc->AddChild("Mark").Add<Engine::MeshRenderer>();
  _mark->Owner().SetActive(false);
  _disc->SetActive(false);
  _listeners.Add(EventDelegate::firstTouch, [this] { _disc->SetActive(true); });
}

void TargetController::SetLook(float centreRadius, Colour colour) {
  _centreRadius = centreRadius;
  MeshBuilder builder;
  AddRing(builder, 0.01f, RADIUS, 0, colour.WithAlpha(0.28f));
  AddRing(builder, RADIUS - 0.07f, RADIUS, 0.02f, Colour{1, 1, 1, 0.95f});
  AddRing(builder, (RADIUS + centreRadius) / 2 - 0.02f, (RADIUS + centreRadius) / 2 + 0.02f, 0.02f,
          Colour{1, 1, 1, 0.5f});
  AddRing(builder, 0.01f, centreRadius, 0.04f, Engine::Hex(0xFF5A4E, 0.75f));
  AddRing(builder, centreRadius - 0.05f, centreRadius, 0.05f, Colour{1, 1, 1, 0.95f});
  _disc->Get<Engine::MeshRenderer>()->Mesh = BuildLight(builder, "Target");
}

void TargetController::PlayHit(float accuracy) {
  _pulse = _markLeft = 1;
  _lastAccuracy = accuracy;
  _mark->Mesh = accuracy < 1 ? MakeMark() : MakeBurst();
}

void TargetController::ShowMark() {
  _mark->Owner().SetActive(_markLeft > 0);
  const float way = 1 - _markLeft * _markLeft;  // fast at first
  const float radius = _lastAccuracy < 1 ? 1 - _lastAccuracy : Engine::Lerp(_centreRadius, 1.5f, way);
  _mark->Owner().LocalScale = {radius, radius, 1};
  _mark->Material().SetColour(Engine::Material::MAIN_COLOUR, {1, 1, 1, std::min(_markLeft * 1.5f, 1.0f)});
}

// The disc stands between the creature and the drone, and breathes.
void TargetController::OnLateFrame() {
  if (!_lookAt) return;
  const float seconds = GetWorld().Clock.Delta();
  _pulse = std::max(0.0f, _pulse - seconds * 3);
  _shake = std::max(0.0f, _shake - seconds * 3);
  _markLeft = std::max(0.0f, _markLeft - seconds * 1.3f);
  ShowMark();
  const Vector3 middle = Owner().Position(), way = (_lookAt->Position() - middle).Normalised();
  _disc->SetPosition(middle + way * AHEAD + _lookAt->Right() * (0.15f * _shake * std::sin(_shake * 30)));
  _disc->SetRotation(Engine::Quaternion::LookRotation(way));
  const float breath = 1 + 0.03f * std::sin(float(GetWorld().Clock.Time()) * 3) + 0.25f * _pulse;
  _disc->LocalScale = Vector3(breath, breath, breath) / std::max(Owner().Scale().X, 0.01f);
}

std::optional<Vector3> TargetController::Meet(Vector3 from, Vector3 to) const {
  if (!_disc->IsActive()) return std::nullopt;
  const Vector3 middle = _disc->Position(), facing = _disc->Forward();
  const float before = (from - middle).Dot(facing), after = (to - middle).Dot(facing);
  if (before < 0 || after > 0 || before == after) return std::nullopt;
  const Vector3 point = from + (to - from) * (before / (before - after));
  return (point - middle).Length() <= RADIUS ? std::optional(point) : std::nullopt;
}

float TargetController::GetAccuracy(float distanceFromCentre) const {
  const float accuracy = Clamp01(1 - distanceFromCentre / RADIUS);
  return accuracy >= Clamp01(1 - _centreRadius / RADIUS) ? 1 : accuracy;
}

}  // namespace Zal
