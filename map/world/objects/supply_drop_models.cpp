#include "map/world/objects/supply_drop_models.h"

#include <numbers>

#include "engine/rendering/mesh_builder.h"

namespace Zal::SupplyDropModels {

using Engine::Colour;
using Engine::Hex;
using Engine::Vector3;

namespace {

Vector3 Around(int piece, int pieces, float radius, float height) {
  const float angle = 2 * std::numbers::pi_v<float> * (float(piece) + 0.5f) / float(pieces);
  return {std::sin(angle) * radius, height, std::cos(angle) * radius};
}

// Over the crate, which hangs from it.
void AddParachute(Engine::MeshBuilder& builder) {
  constexpr int PIECES = 10;
  constexpr float RIM = 9.4f, RIM_HEIGHT = 17, SHOULDER = 6.6f, SHOULDER_HEIGHT = 21.4f, TOP = 23.4f;
  for (int i = 0; i < PIECES; i++) {
    const Colour cloth = i % 2 ? Hex(0xFFFFFF) : Hex(0xFF7043);
    const Vector3 left = Around(i, PIECES, SHOULDER, SHOULDER_HEIGHT),
                  right = Around(i + 1, PIECES, SHOULDER, SHOULDER_HEIGHT);
    builder.AddPlate(
        {Around(i, PIECES, RIM, RIM_HEIGHT), Around(i + 1, PIECES, RIM, RIM_HEIGHT), right, left}, cloth);
    builder.AddPlate({left, right, {0, TOP, 0}}, cloth);
  }
  for (int i = 0; i < 4; i++) {
    const Vector3 knot = Around(i, 4, 5.6f, 8.6f), rim = Around(i, 4, RIM, RIM_HEIGHT),
                  side = Around(i + 1, 4, 0.2f, 0);
    builder.AddPlate({knot - side, knot + side, rim + side, rim - side}, Hex(0xF3E6C8));
  }
}

}  // namespace

Engine::Ptr<Engine::Mesh> Box() {
  Engine::MeshBuilder builder;
  const auto add = [&builder](float halfWidth, float halfDepth, float bottom, float height,
                              const Colour& colour) {
    builder.AddBlock({{-halfWidth, bottom, -halfDepth},
                      {halfWidth, bottom, -halfDepth},
                      {halfWidth, bottom, halfDepth},
                      {-halfWidth, bottom, halfDepth}},
                     height, colour, Lerp(colour, {1, 1, 1, 1}, 0.25f));
  };
  add(4.6f, 4.6f, 1.5f, 6.6f, Hex(0x3F9BE0));
  add(5, 5, 7, 1.8f, Hex(0x2F7FC4));                                                 // the lid
  add(1, 5.2f, 1.4f, 7.7f, Hex(0xFFD45A)), add(5.2f, 1, 1.4f, 7.7f, Hex(0xFFD45A));  // straps
  builder.AddBall({0, 6.6f, -5.2f}, {1.3f, 1.5f, 0.5f}, Hex(0xFFF1B8), 8);
  AddParachute(builder);
  builder.AddShadow({0, 0.5f, 0}, 8);
  return builder.Build("Supply drop");
}

Engine::Ptr<Engine::Mesh> Chest() {
  constexpr float WIDTH = 7, DEPTH = 5;
  constexpr Colour GOLD = Hex(0xFFC93C);
  Engine::MeshBuilder builder;
  // One block on the other, each a little narrower: the lid is round.
  const auto add = [&builder](float from, float to, float depth, float bottom, float height,
                              const Colour& colour) {
    builder.AddBlock(
        {{from, bottom, -depth}, {to, bottom, -depth}, {to, bottom, depth}, {from, bottom, depth}}, height,
        colour, Lerp(colour, {1, 1, 1, 1}, 0.2f));
  };
  const auto addSlice = [&add](float from, float to, float more, const Colour& body, const Colour& lid) {
    add(from, to, DEPTH + more, 1 - more, 6 + more, body);
    add(from, to, DEPTH + 0.4f + more, 7, 2 + more, lid);
    add(from, to, DEPTH * 0.75f + more, 9, 1.5f + more, lid);
    add(from, to, DEPTH * 0.4f + more, 10.5f, 0.8f + more, lid);
  };
  addSlice(-WIDTH, WIDTH, 0, Hex(0x9A5B2E), Hex(0xB56E38));
  // The ends are of wood, too, or it would look like a golden box from there.
  for (const float band : {-WIDTH + 0.9f, -0.7f, WIDTH - 2.3f})
    addSlice(band - 0.1f, band + 1.5f, 0.25f, GOLD, GOLD);
  builder.AddBall({0, 7, -DEPTH - 0.8f}, {1.5f, 1.8f, 0.6f}, Hex(0xFFF1B8), 8);
  builder.AddShadow({0, 0.5f, 0}, 9);
  return builder.Build("Treasure chest");
}

Engine::Ptr<Engine::Mesh> Ring() {
  Engine::MeshBuilder builder;
  builder.AddDisc({0, 0.7f, 0}, 11, Hex(0xFFE08A, 0), Hex(0xFFC23C, 0.8f), 40);
  return builder.Build("Ring");
}

Engine::Ptr<Engine::Mesh> WaitingRing() {
  Engine::MeshBuilder builder;
  builder.AddDisc({0, 0.7f, 0}, 11, Hex(0xC3CEDA, 0), Hex(0x9AA9BA, 0.6f), 40);
  return builder.Build("Waiting ring");
}

Engine::Ptr<Engine::Mesh> Den() {
  Engine::MeshBuilder builder;
  builder.AddBall({0, 2, 0}, {9, 7, 9}, {Hex(0x6E8F58), Hex(0x4C5A48)});
  builder.AddBall({6, 1, 4}, {5, 4, 5}, {Hex(0x9AA39B), Hex(0x5E6764)});
  builder.AddBall({-6, 1, 3}, {4, 3, 4}, {Hex(0x8A948C), Hex(0x5E6764)});
  builder.AddBall({0, 2.5f, -6.5f}, {3.4f, 3.6f, 3}, Hex(0x1E2A26));
  return builder.Build("Den");
}

Engine::Ptr<Engine::Mesh> Pointer() {
  Engine::MeshBuilder builder;
  builder.AddCone({0, 40, 0}, {0, 16, 0}, 10.5f, Hex(0xE8543F), 12);
  builder.AddBall({0, 42, 0}, {12, 12, 12}, {Hex(0xF7836F), Hex(0xE8543F)});
  builder.AddBall({0, 42, 0}, {5.5f, 5.5f, 12.6f}, Hex(0xFFFFFF));
  return builder.Build("Pointer");
}

void ShowReady(Engine::MeshRenderer& box, bool isReady) {
  box.Material().SetColour(Engine::Material::MAIN_COLOUR, isReady ? Engine::Colour() : Hex(0x8A97A6));
}

}  // namespace Zal::SupplyDropModels
