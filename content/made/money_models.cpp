#include <cmath>

#include "content/made/item_families.h"
#include "engine/core/name_words.h"

namespace Zal::ItemModels {

using namespace ItemShapes;
using Engine::Colour;
using Engine::HasWord;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Skin;
using Engine::Vector3;

namespace {

struct Laid {
  Vector3 At, Turn;
};
// What lies in a heap, from behind to the front.
constexpr Laid HEAP[] = {{{-0.5f, 0.12f, 0.35f}, {50, 20, 10}},   {{0.45f, 0.14f, 0.35f}, {40, -30, 0}},
                         {{0, 0.42f, 0.25f}, {25, 8, -14}},       {{-0.75f, 0, 0}, {35, 40, 20}},
                         {{0.75f, 0, 0}, {40, -40, -20}},         {{-0.3f, 0.2f, -0.05f}, {30, 20, 24}},
                         {{0.35f, 0.22f, -0.1f}, {20, -18, -16}}, {{0.02f, 0, -0.35f}, {55, 0, 8}}};

void AddHeap(Group& group, const Engine::Mesh& piece, Vector3 at, float width, float size) {
  for (const Laid& laid : HEAP) group.Add(piece, at + laid.At * width, laid.Turn, size);
}

Model Pouch() {
  MeshBuilder builder;
  const Skin leather{Hex(0xD08A4E), Hex(0x8A5028)};
  AddTurned(builder, {0, -0.9f, 0},
            {{0.1f, 0},
             {0.55f, 0.03f},
             {0.8f, 0.25f},
             {0.84f, 0.55f},
             {0.66f, 0.95f},
             {0.34f, 1.2f},
             {0.3f, 1.28f},
             {0.5f, 1.55f},
             {0.46f, 1.57f},
             {0.1f, 1.4f}},
            leather);
  AddTurned(builder, {0, 0.26f, 0}, {{0.3f, 0}, {0.4f, 0.05f}, {0.4f, 0.11f}, {0.3f, 0.16f}}, GOLD);
  return builder.Build("pouch");
}

Model Sack() {
  MeshBuilder builder;
  const Skin cloth{Hex(0xE2B57C), Hex(0x98683A)};
  AddTurned(builder, {0, -1, 0},
            {{0.1f, 0},
             {0.7f, 0.03f},
             {0.98f, 0.3f},
             {1, 0.7f},
             {0.84f, 1.1f},
             {0.92f, 1.22f},
             {0.88f, 1.3f},
             {0.7f, 1.2f},
             {0.1f, 1.1f}},
            cloth);
  return builder.Build("sack");
}

// Open, with its lid leaning back.
Model Chest() {
  MeshBuilder builder;
  AddBox(builder, {-1, -0.95f, -0.6f}, {1, -0.05f, 0.6f}, WOOD);
  for (const float x : {-0.92f, 0.92f})
    AddBox(builder, {x - 0.12f, -0.98f, -0.66f}, {x + 0.12f, 0, 0.66f}, AMBER);
  AddBox(builder, {-1.02f, -0.2f, -0.66f}, {1.02f, -0.02f, -0.6f}, AMBER);
  AddBox(builder, {-0.17f, -0.5f, -0.72f}, {0.17f, -0.02f, -0.6f}, GOLD);
  std::vector<Vector3> arch;
  for (int i = 0; i <= 10; i++)
    arch.push_back(
        {0, 0.1f + std::sin(PI * float(i) / 10) * 0.42f, 0.6f + std::cos(PI * float(i) / 10) * -0.02f});
  builder.AddFace({{-1, 0, 0.62f}, {-1, 0.85f, 0.85f}, {1, 0.85f, 0.85f}, {1, 0, 0.62f}}, BARK);
  AddRod(builder, {{-1, 0.85f, 0.85f}, {1, 0.85f, 0.85f}}, 0.09f, AMBER);
  for (const float x : {-0.97f, 0.97f}) AddRod(builder, {{x, 0, 0.62f}, {x, 0.85f, 0.85f}}, 0.08f, AMBER);
  return builder.Build("chest");
}

Model Wagon() {
  MeshBuilder builder;
  AddBox(builder, {-1.05f, -0.5f, -0.5f}, {1.05f, 0.05f, 0.6f}, WOOD);
  AddBox(builder, {-1.1f, -0.06f, -0.56f}, {1.1f, 0.1f, -0.46f}, AMBER);
  AddBox(builder, {-1.1f, -0.52f, -0.56f}, {1.1f, -0.38f, -0.46f}, AMBER);
  for (const float x : {-0.62f, 0.62f}) {
    AddPiece(builder, Round(0.42f, 0.42f), {x, -0.62f, -0.66f}, 0.12f, BARK, AMBER, 0.24f);
    AddPiece(builder, Round(0.12f, 0.12f, 16), {x, -0.62f, -0.74f}, 0.1f, GOLD, AMBER);
  }
  AddRod(builder, {{1.05f, -0.4f, 0}, {1.42f, -0.1f, -0.1f}}, 0.06f, BARK);
  return builder.Build("wagon");
}

}  // namespace

Model Coin(const Colour& metal, const Colour& field) {
  MeshBuilder builder;
  AddPiece(builder, Round(1, 1), {0, 0, -0.14f}, 0.28f, Lighter(metal, 0.15f), metal, 0.08f);
  AddPiece(builder, Round(0.8f, 0.8f), {0, 0, -0.15f}, 0.05f, field, Darker(field, 0.2f), 0.05f);
  AddPaw(builder, {0, -0.04f, -0.2f}, 0.74f, Lighter(metal, 0.25f));
  return builder.Build("coin");
}

// A cut stone, every side in a light of its own.
Model Gem(const Colour& colour) {
  MeshBuilder builder;
  constexpr int SIDES = 8;
  constexpr float LIGHT[] = {0.1f, 0.5f, 0.2f, 0.65f, 0.05f, 0.35f, 0.15f, 0.45f};
  const auto around = [](float side, float radius, float height) {
    const float angle = 2 * PI * side / SIDES;
    return Vector3(std::sin(angle) * radius, height, -std::cos(angle) * radius);
  };
  for (int i = 0; i < SIDES; i++) {
    const float at = float(i);
    const Vector3 left = around(at, 1, 0.3f), right = around(at + 1, 1, 0.3f),
                  top = around(at + 0.5f, 0.62f, 0.72f), next = around(at + 1.5f, 0.62f, 0.72f);
    builder.AddFace({left, top, right}, Lighter(colour, LIGHT[i]));
    builder.AddFace({right, top, next}, Lighter(colour, LIGHT[(i + 3) % SIDES] * 0.9f));
    builder.AddFace({{0, 0.72f, 0}, next, top}, Lighter(colour, 0.6f));
    builder.AddFace({left, right, {0, -0.95f, 0}},
                    Lerp(Darker(colour, 0.25f), WHITE, LIGHT[(i + 5) % SIDES] * 0.7f));
  }
  return builder.Build("gem");
}

// A few lie about, more are in something.
Model Amount(const std::string& name, const Engine::Mesh& piece) {
  Group group;
  if (HasWord(name, {"pouch"})) {
    group.Add(*Pouch(), {-0.12f, 0.1f, 0.1f}).Add(piece, {0.62f, -0.55f, -0.6f}, {15, -20, -12}, 0.42f);
    group.Add(piece, {-0.5f, -0.72f, -0.75f}, {55, 12, 0}, 0.4f);
  } else if (HasWord(name, {"sack"})) {
    AddHeap(group.Add(*Sack(), {0, -0.1f, 0}), piece, {0, 0.2f, 0}, 0.72f, 0.42f);
    group.Add(piece, {0.8f, -0.85f, -0.75f}, {40, -20, 0}, 0.4f);
  } else if (HasWord(name, {"chest"})) {
    AddHeap(group.Add(*Chest(), {0, -0.1f, 0}), piece, {0, -0.02f, 0}, 0.85f, 0.42f);
  } else if (HasWord(name, {"wagon"})) {
    AddHeap(group.Add(*Wagon()), piece, {0, 0.12f, 0.1f}, 1, 0.42f);
    AddHeap(group, piece, {0, 0.42f, 0.15f}, 0.6f, 0.4f);
  } else {
    return Group().Add(piece, {}, {8, 24, -8}).Build();
  }
  return group.Build();
}

}  // namespace Zal::ItemModels
