#include "features/sanctuaries/map/sanctuary_models.h"

#include <cmath>
#include <numbers>

#include "engine/rendering/mesh_builder.h"

namespace Zal::SanctuaryModels {

using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Vector3;

namespace {

constexpr float RADIUS = 13;
// It lies on a hill, so that no house hides it.
constexpr Vector3 HILL{0, HEIGHT, 0};

Vector3 AtAngle(float angle, float distance) {
  return {std::sin(angle) * distance, 0, std::cos(angle) * distance};
}

void AddTree(MeshBuilder& builder, Vector3 foot, float size) {
  builder.AddCone(foot, foot + Vector3(0, size * 4, 0), size * 0.4f, Hex(0x8A6240), 5);
  builder.AddBall(foot + Vector3(0, size * 4, 0), Vector3(2, 1.8f, 2) * size, {Hex(0xA6DB6C), Hex(0x4E9A4A)},
                  8);
}

}  // namespace

Engine::Ptr<Engine::Mesh> Garden() {
  constexpr int POSTS = 18;
  constexpr float STEP = 2 * std::numbers::pi_v<float> / POSTS;
  MeshBuilder builder;
  std::vector<Vector3> outline;
  for (int i = 0; i < POSTS; i++) outline.push_back(AtAngle(float(-i) * STEP, RADIUS * 1.12f));
  builder.AddBlock(outline, HEIGHT, Hex(0xB98D5E), Hex(0x86C65A));
  builder.AddDisc(HILL + Vector3(-3.5f, 0.2f, 3), 4, Hex(0x8FD6F2), Hex(0x5FB3DD), 18);
  for (int i = 0; i < POSTS; i++) {
    const Vector3 foot = HILL + AtAngle(float(i) * STEP, RADIUS),
                  next = HILL + AtAngle(float(i + 1) * STEP, RADIUS);
    builder.AddCone(foot, foot + Vector3(0, 4, 0), 0.55f, {Hex(0xFFF3D6), Hex(0xC99A62)}, 5);
    if (i == 0) continue;  // the gate
    builder.AddCone(foot + Vector3(0, 2.2f, 0), next + Vector3(0, 2.2f, 0), 0.32f, Hex(0xD9AE74), 4);
  }
  AddTree(builder, HILL + Vector3(6, 0, -5), 1.6f);
  AddTree(builder, HILL + Vector3(-6.5f, 0, -5), 1.25f);
  AddTree(builder, HILL + Vector3(1, 0, -8), 1.9f);
  return builder.Build("Sanctuary");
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
