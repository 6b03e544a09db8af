#include "map/world/spawns/spawn_light.h"

#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {
constexpr float SECONDS = 1.2f;
}

const Engine::Colour SpawnLight::USUAL{0.55f, 0.9f, 1, 0.7f};
const Engine::Colour SpawnLight::SCENT{1, 0.55f, 0.9f, 0.7f};

void SpawnLight::Shine(const Engine::Colour& colour) {
  Engine::Colour faint = colour;
  faint.A = 0;
  Engine::MeshBuilder builder;
  builder.AddDisc({0, 0.05f, 0}, 1.6f, faint, colour);
  builder.AddTube({{{0, 0, 0}, 0.25f, 0.25f}, {{0, 4, 0}, 0.02f, 0.02f}}, colour, 8);
  Owner().Add<Engine::MeshRenderer>().Mesh = builder.Build("SpawnLight");
}

void SpawnLight::OnFrame() {
  _time += GetWorld().Clock.Delta();
  const float part = _time / SECONDS;
  if (part >= 1) return GetWorld().Destroy(Owner());
  Owner().LocalScale = Engine::Vector3(0.2f + part, 1 - part, 0.2f + part);
}

}  // namespace Zal
