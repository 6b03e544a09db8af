#include "features/sanctuaries/map/sanctuary_models.h"

#include <cmath>
#include <numbers>

#include "engine/math/places.h"
#include "engine/rendering/mesh_builder.h"

namespace Zal::SanctuaryModels {

using Engine::AtAngle;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Vector3;

namespace {

constexpr float RADIUS = 13, STEP_HEIGHT = 6.5f;
// It lies on a hill, so that no house hides it.
constexpr Vector3 HILL{0, HEIGHT, 0};

void AddTree(MeshBuilder& builder, Vector3 foot, float size) {
  builder.AddCone(foot, foot + Vector3(0, size * 4, 0), size * 0.4f, Hex(0x8A6240), 5);
  builder.AddBall(foot + Vector3(0, size * 4, 0), Vector3(2, 1.8f, 2) * size, {Hex(0xA6DB6C), Hex(0x4E9A4A)},
                  8);
}

constexpr float CIRCLE = 2 * std::numbers::pi_v<float>;
constexpr int POSTS = 18;
constexpr float STEP = CIRCLE / POSTS;

// A step of the hill. Its edge bulges a little.
void AddStep(MeshBuilder& builder, float radius, float height, const Engine::Colour& rock) {
  constexpr int CORNERS = 30;
  std::vector<Vector3> outline;
  for (int i = 0; i < CORNERS; i++) {
    const float angle = -CIRCLE * float(i) / CORNERS;
    outline.push_back(AtAngle(angle, radius * (1 + 0.05f * std::sin(angle * 4 + height))));
  }
  builder.AddBlock(outline, height, rock, Hex(0x86C65A));
}

// From the pond over the hill's two steps, to where most players stand.
void AddWaterfall(MeshBuilder& builder) {
  constexpr float ANGLE = std::numbers::pi_v<float> + 0.35f, WIDTH = 0.13f;
  constexpr Engine::Colour FOAM = Hex(0xF2FCFF), WATER = Hex(0x6FC4EC);
  builder.AddDisc(HILL + AtAngle(ANGLE, RADIUS * 0.62f) + Vector3(0, 0.2f, 0), 4.4f, Hex(0x8FD6F2),
                  Hex(0x5FB3DD), 18);
  const auto addFall = [&](float from, float high, float to, float low) {
    const Vector3 up(0, high, 0), down(0, low, 0);
    const Vector3 corners[] = {AtAngle(ANGLE - WIDTH, from) + up, AtAngle(ANGLE + WIDTH, from) + up,
                               AtAngle(ANGLE + WIDTH * 1.15f, to) + down,
                               AtAngle(ANGLE - WIDTH * 1.15f, to) + down};
    builder.AddPlate({corners[0], corners[1], corners[2], corners[3]}, FOAM, WATER);
  };
  addFall(RADIUS * 0.85f, HEIGHT + 0.3f, RADIUS * 1.19f, HEIGHT + 0.2f);
  addFall(RADIUS * 1.19f, HEIGHT + 0.2f, RADIUS * 1.23f, STEP_HEIGHT + 0.3f);
  addFall(RADIUS * 1.2f, STEP_HEIGHT + 0.3f, RADIUS * 1.57f, STEP_HEIGHT + 0.2f);
  addFall(RADIUS * 1.57f, STEP_HEIGHT + 0.2f, RADIUS * 1.62f, 0.3f);
  builder.AddDisc(AtAngle(ANGLE, RADIUS * 1.65f) + Vector3(0, 0.35f, 0), 3.4f, FOAM, WATER, 14);
}

// Stones and bushes hide where the steps begin.
void AddFoot(MeshBuilder& builder, float radius, float height) {
  constexpr int COUNT = 15;
  for (int i = 0; i < COUNT; i++) {
    const float angle = CIRCLE * float(i) / COUNT, size = 1.5f + 0.7f * std::sin(float(i) * 2.3f + height);
    const Vector3 middle = AtAngle(angle, radius) + Vector3(0, height, 0);
    if (i % 3 == 0) {
      builder.AddBall(middle, {size * 1.3f, size * 1.5f, size * 1.3f}, {Hex(0x9AD468), Hex(0x4C9448)}, 7);
    } else {
      builder.AddBall(middle, {size * 1.2f, size, size}, {Hex(0xD0C8B8), Hex(0x8C8272)}, 6);
    }
  }
}

Engine::Ptr<Engine::Mesh> MakeGarden(Sight sight) {
  MeshBuilder builder;
  AddStep(builder, RADIUS * 1.48f, STEP_HEIGHT, Hex(0xA08A72));
  AddStep(builder, RADIUS * 1.14f, HEIGHT, Hex(0xB99A74));
  if (sight == Sight::Near) {
    AddFoot(builder, RADIUS * 1.5f, 0);
    AddFoot(builder, RADIUS * 1.19f, STEP_HEIGHT);
  }
  AddWaterfall(builder);
  for (int i = 0; i < POSTS; i++) {
    const Vector3 foot = HILL + AtAngle(float(i) * STEP, RADIUS),
                  next = HILL + AtAngle(float(i + 1) * STEP, RADIUS);
    builder.AddCone(foot, foot + Vector3(0, 4, 0), 0.55f, {Hex(0xFFF3D6), Hex(0xC99A62)}, 5);
    if (i == 0 || sight == Sight::Far) continue;  // the gate, and what is too thin to be seen
    builder.AddCone(foot + Vector3(0, 2.2f, 0), next + Vector3(0, 2.2f, 0), 0.32f, Hex(0xD9AE74), 4);
  }
  AddTree(builder, HILL + Vector3(6, 0, -5), 1.6f);
  AddTree(builder, HILL + Vector3(-6.5f, 0, -5), 1.25f);
  AddTree(builder, HILL + Vector3(1, 0, -8), 1.9f);
  return builder.Build("Sanctuary");
}

}  // namespace

Engine::Ptr<Engine::Mesh> Garden(Sight sight) {
  static const Engine::Ptr<Engine::Mesh> near = MakeGarden(Sight::Near), far = MakeGarden(Sight::Far);
  return sight == Sight::Near ? near : far;
}

Engine::Ptr<Engine::Mesh> Ring() {
  MeshBuilder builder;
  builder.AddDisc({0, 0.3f, 0}, RADIUS * 1.6f, Hex(0xC9F08A, 0), Hex(0x9BE04E, 0.8f), 40);
  return builder.Build("Ring");
}

Engine::Ptr<Engine::Mesh> Flag() {
  MeshBuilder builder;
  const Vector3 foot = HILL + AtAngle(0.6f, RADIUS);
  builder.AddCone(foot, foot + Vector3(0, 15, 0), 0.4f, Hex(0xFFFFFF), 5);
  builder.AddPlate({foot + Vector3(0, 14.5f, 0), foot + Vector3(6, 12.5f, 0), foot + Vector3(0, 10.5f, 0)},
                   Hex(0xFFB13C));
  builder.AddPlate({foot + Vector3(0, 10.5f, 0), foot + Vector3(6, 12.5f, 0), foot + Vector3(0, 14.5f, 0)},
                   Hex(0xFFB13C));
  return builder.Build("Flag");
}

void ShowOpen(Engine::MeshRenderer& garden, bool isOpen) {
  garden.Material().SetColour(Engine::Material::MAIN_COLOUR, isOpen ? Engine::Colour() : Hex(0x9AA3A8));
}

}  // namespace Zal::SanctuaryModels
