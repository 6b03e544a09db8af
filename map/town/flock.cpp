#include "map/town/flock.h"

#include <numbers>

#include "base/values/units_of_time.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Hex;
using Engine::Quaternion;
using Engine::Vector3;

namespace {

constexpr int BIRDS = 7;
constexpr float HEIGHT = 46, RADIUS = 75, TURN = 9, BEATS = 7;  // metres, degrees a second, radians a second

}  // namespace

Engine::Ptr<Engine::Mesh> MakeBird() {
  Engine::MeshBuilder builder;
  for (const float side : {-1.0f, 1.0f}) {
    builder.AddPlate({{0, 0, 1.2f}, {side * 2.2f, 1.2f, 0.4f}, {0, 0, -0.8f}}, Hex(0xFFFFFF));
    builder.AddPlate({{side * 2.2f, 1.2f, 0.4f}, {side * 4.2f, 1, -1}, {side * 1.3f, 0.6f, -0.4f}},
                     Hex(0xDDE6F0));
  }
  builder.AddPlate({{0, 0, 1.8f}, {0.5f, 0, 0}, {0, 0, -2}, {-0.5f, 0, 0}}, Hex(0xF4F7FB));
  return builder.Build("Bird");
}

void Flock::OnCreated() {
  const Engine::Ptr<Engine::Mesh> bird = MakeBird();
  for (int i = 0; i < BIRDS; i++) {
    _birds.push_back(Owner().AddChild("Bird"));
    _birds.back()->Add<Engine::MeshRenderer>().Mesh = bird;
  }
}

// The circle wanders, so that they aren't always in the same place.
void Flock::OnFrame() {
  const auto time = float(std::fmod(GetWorld().Clock.Time(), Orvex::SECONDS_PER_HOUR));
  const Vector3 middle(std::sin(time * 0.05f) * 60, HEIGHT, 90 + std::sin(time * 0.037f) * 80);
  for (int i = 0; i < BIRDS; i++) {
    // In a wedge behind the first one.
    const float behind = float((i + 1) / 2), aside = i % 2 ? behind : -behind;
    const float angle = time * TURN - behind * 5;
    const Quaternion way = Quaternion::FromEuler(0, angle, 0);
    Engine::SceneObject& bird = *_birds[i];
    bird.LocalPosition = middle + way * Vector3(RADIUS + aside * 6, std::sin(time + i) * 2, 0);
    bird.LocalRotation = Quaternion::FromEuler(0, angle + 180, -12);
    // They glide between beats.
    const float beat = std::sin(time * BEATS + i * 0.9f);
    bird.LocalScale = {1, std::sin(time * 0.7f + i) > 0.3f ? 0.6f : beat, 1};
  }
}

}  // namespace Zal
