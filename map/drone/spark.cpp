#include "map/drone/spark.h"

#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr float LIFE = 0.45f;  // seconds
constexpr int BITS = 11;

}  // namespace

void Spark::Add(Engine::World& world, Engine::Vector3 place, Engine::Colour colour) {
  Fill(world.AddObject("Spark"), place, colour, 1);
}

void Spark::AddTo(Engine::SceneObject& parent, Engine::Vector3 place, Engine::Colour colour, float size) {
  Fill(parent.AddChild("Spark"), place, colour, size);
}

void Spark::Fill(Engine::SceneObject& object, Engine::Vector3 place, Engine::Colour colour, float size) {
  object.LocalPosition = place;
  Engine::MeshBuilder builder;
  for (int i = 0; i < BITS; i++) {
    const float height = 1 - 2 * (float(i) + 0.5f) / BITS, width = std::sqrt(1 - height * height),
                angle = i * 2.39996f;
    const Engine::Vector3 way(std::cos(angle) * width, height, std::sin(angle) * width);
    builder.AddBall(way * 0.9f, {0.09f, 0.09f, 0.09f}, Lerp(colour, {1, 1, 1, 1}, i % 2 ? 0.5f : 0), 5);
  }
  object.Add<Engine::MeshRenderer>().Mesh = builder.Build("Spark");
  auto& spark = object.Add<Spark>();
  spark._size = size;
  spark.OnFrame();
}

void Spark::OnFrame() {
  _age += GetWorld().Clock.Delta();
  const float progress = Engine::Clamp01(_age / LIFE),
              size = _size * (0.2f + 1.2f * std::sqrt(progress) * (1 - progress * 0.4f));
  Owner().LocalScale = {size, size, size};
  if (_age >= LIFE) GetWorld().Destroy(Owner());
}

}  // namespace Zal
