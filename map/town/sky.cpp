#include "map/town/sky.h"

#include <cmath>
#include <numbers>

#include "engine/math/places.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Spread;
using Engine::Vector3;

namespace {

constexpr float DISTANCE = 100;  // metres, before the haze begins
constexpr double DRIFT = 0.35;   // degrees a second, of which the sky turns by a fifth
constexpr float DEGREE = std::numbers::pi_v<float> / 180;

Vector3 Towards(float turn, float height) {
  return Vector3(std::sin(turn * DEGREE) * std::cos(height * DEGREE), std::sin(height * DEGREE),
                 std::cos(turn * DEGREE) * std::cos(height * DEGREE)) *
         DISTANCE;
}

void AddStar(MeshBuilder& builder, Vector3 middle, float size, const Engine::Colour& colour) {
  const Vector3 right = Vector3(0, 1, 0).Cross(middle).Normalised() * size,
                up = middle.Cross(right).Normalised() * size;
  builder.AddPlate({middle + up, middle + right * 0.6f, middle - up, middle - right * 0.6f}, colour);
}

void AddMoon(MeshBuilder& builder) {
  constexpr int SIDES = 20;
  const Vector3 middle = Towards(14, 17), right = Vector3(0, 1, 0).Cross(middle).Normalised(),
                up = middle.Cross(right).Normalised();
  const auto addDisc = [&](Vector3 at, float radius, const Engine::Colour& inside,
                           const Engine::Colour& rim) {
    const auto corner = [&](int side) {
      const float angle = 360 * DEGREE * float(side) / SIDES;
      return at + (right * std::cos(angle) + up * std::sin(angle)) * radius;
    };
    for (int i = 0; i < SIDES; i++) builder.AddPlate({at, corner(i), corner(i + 1)}, inside, rim);
  };
  addDisc(middle * 1.02f, 13, Hex(0xBFD0FF, 0.3f), Hex(0xBFD0FF, 0));
  addDisc(middle, 4.6f, Hex(0xFFFBEA), Hex(0xF3E9C8));
  addDisc(middle * 0.99f + right * 1.4f + up, 1, Hex(0xE0D5B2), Hex(0xE6DCBC));
  addDisc(middle * 0.99f - right * 1.6f - up * 0.8f, 0.7f, Hex(0xE0D5B2), Hex(0xE6DCBC));
}

Engine::Ptr<Engine::Mesh> MakeNight() {
  constexpr int STARS = 600;
  MeshBuilder builder;
  for (int i = 0; i < STARS; i++) {
    const float share = Spread(i, 0.5698403f), brightness = Spread(i, 0.618034f);
    const Vector3 place = Towards(360 * Spread(i, 0.7548777f), 3 + 45 * share * std::sqrt(share));
    AddStar(builder, place, 0.2f + 0.35f * brightness * brightness, Hex(0xF4F7FF, 0.4f + 0.6f * brightness));
  }
  AddMoon(builder);
  return builder.Build("Stars");
}

Engine::Ptr<Engine::Mesh> MakeClouds() {
  constexpr int CLOUDS = 11;
  MeshBuilder builder;
  for (int i = 0; i < CLOUDS; i++) {
    const float turn = 360 * (float(i) + 0.5f * Spread(i, 0.618f)) / CLOUDS;
    const float height = 9 + 20 * Spread(i, 0.414f), size = 3 + 2.5f * Spread(i, 0.37f);
    const Engine::Skin cloud{Hex(0xFFFFFF), Hex(0xD9EAF6)};
    for (const float aside : {-1.0f, 0.0f, 1.0f}) {
      const float part = size * (aside == 0 ? 1.0f : 0.66f);
      builder.AddBall(Towards(turn + aside * size * 0.75f, height - (aside == 0 ? 0 : 0.5f)),
                      {part * 1.35f, part * 0.6f, part * 1.35f}, cloud, 9);
    }
  }
  return builder.Build("Clouds");
}

}  // namespace

void TownSky::Show(Time time) {
  if (_lights) GetWorld().Destroy(*_lights);
  _lights = Owner().AddChild("Lights");
  auto& renderer = _lights->Add<Engine::MeshRenderer>();
  renderer.Mesh = time == Time::Night ? MakeNight() : MakeClouds();
  renderer.Material().SetFloat("_Behind", 1);
  renderer.Material().SetFloat("_GivesLight", 1);
}

void TownSky::OnLateFrame() {
  const Engine::Ref<Engine::Camera> eye = Engine::Camera::Main(GetWorld());
  if (!_lights || !eye) return;
  _lights->SetPosition(eye->Owner().Position());
  const auto turn = float(std::fmod(GetWorld().Clock.Time() * DRIFT, 360));
  _lights->SetRotation(Engine::Quaternion::FromEuler(0, turn * 0.2f, 0));
}

}  // namespace Zal
