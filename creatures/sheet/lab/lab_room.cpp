#include "creatures/sheet/lab/lab_room.h"

#include "engine/math/places.h"
#include "engine/rendering/mesh_builder.h"

namespace Zal {

using Engine::AtAngle;
using Engine::Colour;
using Engine::Hex;
using Engine::Vector3;

namespace {

constexpr Colour METAL = Hex(0x4E7CA6), METAL_TOP = Hex(0x8DBBDC), FLOOR = Hex(0x4E8CBB),
                 FLOOR_RIM = Hex(0x2F6696), LAMP{1.3f, 1.7f, 1.8f, 1};

Colour Faded(Colour colour, float alpha) { return colour.A = alpha, colour; }

void AddRing(Engine::MeshBuilder& builder, float height, float radius, float width, const Colour& colour) {
  constexpr int PIECES = 40;
  for (int i = 0; i < PIECES; i++) {
    const float from = 6.2831853f * float(i) / PIECES, to = 6.2831853f * float(i + 1) / PIECES;
    builder.AddPlate({AtAngle(from, radius - width, height), AtAngle(from, radius, height),
                      AtAngle(to, radius, height), AtAngle(to, radius - width, height)},
                     colour);
  }
}

// An upright disc behind the creature, which fades towards its rim.
void AddHalo(Engine::MeshBuilder& builder, Vector3 middle, float radius, const Colour& light) {
  constexpr int PIECES = 32;
  std::vector<Vector3> corners{middle};
  for (int i = 0; i <= PIECES; i++) {
    const float angle = 6.2831853f * float(i % PIECES) / PIECES;
    corners.push_back(middle + Vector3(std::sin(angle) * radius, std::cos(angle) * radius, 0));
  }
  builder.AddPlate(corners, Faded(light, 0.35f), Faded(light, 0));
}

}  // namespace

const Colour LabRoom::HAZE = Hex(0x22557F), LabRoom::SKY = Hex(0x3C7EB0);

Engine::Ptr<Engine::Mesh> LabRoom::MakePedestal(const Colours& colours) {
  const auto& [body, lamps, light, brightness] = colours;
  const Engine::Skin metal{Engine::Lerp(METAL_TOP, body, 0.15f), Engine::Lerp(METAL, body, 0.15f)};
  Engine::MeshBuilder builder;
  builder.AddTube({{{0, -0.42f, 0}, 1.95f, 1.95f},
                   {{0, -0.2f, 0}, 1.95f, 1.95f},
                   {{0, -0.2f, 0}, PEDESTAL_RADIUS, PEDESTAL_RADIUS},
                   {{0, -0.02f, 0}, PEDESTAL_RADIUS, PEDESTAL_RADIUS}},
                  metal, 40);
  builder.AddDisc({0, 0, 0}, PEDESTAL_RADIUS, Engine::Lerp(METAL_TOP, body, 0.35f), METAL, 40);
  AddRing(builder, 0.012f, PEDESTAL_RADIUS, 0.09f, lamps);
  AddRing(builder, -0.19f, 1.93f, 0.05f, Engine::Lerp(lamps, METAL, 0.4f));
  builder.AddDisc({0, 0.02f, 0}, 1.0f, Hex(0x081420, 0.5f), Hex(0x081420, 0), 32);
  builder.AddDisc({0, -0.4f, 0}, 4.2f, Faded(light, 0.5f * brightness), Faded(light, 0), 40);
  AddHalo(builder, {0, 1.5f, 4}, 3.6f, Engine::Lerp(light, {1.4f, 1.8f, 2, 1}, 0.8f));
  return builder.Build("Pedestal");
}

// None stands between the player and the creature.
Engine::Ptr<Engine::Mesh> LabRoom::MakeLamps(int32_t count, const Colour& colour) {
  constexpr float RADIUS = 2.25f, HALF_CIRCLE = 2.1f, FLOOR_HEIGHT = -0.42f;
  Engine::MeshBuilder builder;
  for (int32_t i = 0; i < count; i++) {
    const float share = count > 1 ? 2 * float(i) / float(count - 1) - 1 : 0;
    const Vector3 foot = AtAngle(share * HALF_CIRCLE, RADIUS, FLOOR_HEIGHT);
    const float height = 1.15f - 0.55f * std::abs(share);
    builder.AddTube({{foot, 0.16f, 0.16f}, {foot + Vector3(0, 0.12f, 0), 0.12f, 0.12f}}, {METAL_TOP, METAL},
                    8);
    builder.AddCone(foot + Vector3(0, 0.12f, 0), foot + Vector3(0, height, 0), 0.11f,
                    {Engine::Lerp(colour, {1.6f, 1.6f, 1.6f, 1}, 0.5f), colour});
  }
  return builder.Build("Lamps");
}

Engine::Ptr<Engine::Mesh> LabRoom::MakeRoom() {
  Engine::MeshBuilder builder;
  builder.AddDisc({0, -0.44f, 0}, 30, FLOOR, FLOOR_RIM, 40);
  // Tanks with something in them, between pillars, around the back of the room.
  for (int i = -4; i <= 4; i++) {
    const float angle = float(i) * 0.3f;
    const Vector3 foot = AtAngle(angle, 8.5f, -0.44f);
    if (i % 2 == 0) {
      builder.AddTube({{foot, 0.5f, 0.5f}, {foot + Vector3(0, 9, 0), 0.42f, 0.42f}}, {METAL_TOP, METAL}, 8);
      builder.AddTube(
          {{foot + Vector3(0, 0.6f, 0) * 1.0f, 0.54f, 0.54f}, {foot + Vector3(0, 0.75f, 0), 0.54f, 0.54f}},
          LAMP, 8);
      continue;
    }
    builder.AddTube({{foot, 0.85f, 0.85f}, {foot + Vector3(0, 0.7f, 0), 0.8f, 0.8f}}, {METAL_TOP, METAL}, 16);
    builder.AddTube({{foot + Vector3(0, 0.7f, 0), 0.66f, 0.66f}, {foot + Vector3(0, 3.6f, 0), 0.66f, 0.66f}},
                    {{0.6f, 1.5f, 1.35f, 1}, Hex(0x3FC0C8)}, 16);
    builder.AddTube({{foot + Vector3(0, 3.6f, 0), 0.8f, 0.8f}, {foot + Vector3(0, 4.1f, 0), 0.7f, 0.7f}},
                    {METAL_TOP, METAL}, 16);
  }
  return builder.Build("Laboratory");
}

}  // namespace Zal
