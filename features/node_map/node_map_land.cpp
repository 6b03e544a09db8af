#include "features/node_map/node_map_land.h"

#include <algorithm>
#include <array>

#include "base/values/seeded_random.h"
#include "engine/painter/scenery.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Colour;
using Engine::Hex;
using Engine::Lerp;
using Engine::MeshBuilder;
using Engine::Vector3;

namespace {

enum class Trees { Round, Pointed, Palms, Dead };
struct Look {
  const char* Scene;
  Trees Kind;
  Colour Ground, Meadow, Shore, Tree, Trunk, Stone, Water, Haze, Sky;
};

constexpr std::array LOOKS = {
    Look{"Campaign_TrainingGround", Trees::Round, Hex(0x86BE58), Hex(0xA9D46F), Hex(0xE8D9A0), Hex(0x4C9447),
         Hex(0x7A5638), Hex(0xB5AE9F), Hex(0x4DA9CF), Hex(0xBFE3EE), Hex(0xE4F3F7)},
    Look{"Campaign_Highlands", Trees::Pointed, Hex(0x8FA79A), Hex(0xC9D8D6), Hex(0xEEF3F5), Hex(0x2F6A5C),
         Hex(0x5E4A3A), Hex(0x98A2AB), Hex(0x4C86B4), Hex(0xCBDCEA), Hex(0xDDEBF5)},
    Look{"Campaign_Mire", Trees::Dead, Hex(0x6E8350), Hex(0x8C9C5A), Hex(0xA59A6A), Hex(0x55703A),
         Hex(0x544434), Hex(0x7F8474), Hex(0x4E7A6C), Hex(0xB6C4A6), Hex(0xDDE3C8)},
    Look{"Campaign_Embers", Trees::Dead, Hex(0x8A6450), Hex(0xA87A58), Hex(0x5B4742), Hex(0xB0542E),
         Hex(0x43332F), Hex(0x6A5C5C), Hex(0xE2622B), Hex(0xE0B096), Hex(0xF3D5BE)},
    Look{"Campaign_Coast", Trees::Palms, Hex(0xD9C789), Hex(0xB8CE7A), Hex(0xF6E7B8), Hex(0x55A35A),
         Hex(0x96714A), Hex(0xC6B79B), Hex(0x3FB6C9), Hex(0xC5EBF0), Hex(0xECF8F6)},
};

const Look& LookOf(const std::string& scene) {
  const auto known = std::ranges::find(LOOKS, scene, &Look::Scene);
  return known != LOOKS.end() ? *known : LOOKS[static_cast<size_t>(Orvex::SeedOf(scene)) % LOOKS.size()];
}

// --- Its shape

constexpr float CELL = 1.6f;   // metres, of the ground's pieces
constexpr float COAST = 9.5f;  // from the ways to the water
constexpr float SEA_LEVEL = -0.5f;
constexpr float MARGIN = 17, FAR_MARGIN = 34;

// The same for the same place, without a pattern that anybody sees.
float Noise(float x, float z) {
  const float wave = std::sin(x * 12.9898f + z * 78.233f) * 43758.547f;
  return wave - std::floor(wave);
}
float Waves(float x, float z) {
  return std::sin(x * 0.43f + z * 0.21f) + std::sin(z * 0.37f - x * 0.17f + 2);
}

class Shape {
 public:
  explicit Shape(const NodeMapPlan& plan) : _plan(plan) {}

  Vector3 At(float x, float z) const {
    const float distance = _plan.DistanceTo({x, 0, z});
    const float inland = COAST + Waves(x, z) * 1.2f - distance;
    if (inland < 0) return {x, std::max(-2.0f, inland * 0.9f), z};
    const float hill = std::clamp((distance - 3) / 5, 0.0f, 1.0f) * std::min(inland / 2, 1.0f);
    return {x, hill * (0.5f + 0.7f * Noise(x, z)), z};
  }
  float DistanceTo(Vector3 point) const { return _plan.DistanceTo({point.X, 0, point.Z}); }

 private:
  const NodeMapPlan& _plan;
};

// --- What stands on it

void AddTree(MeshBuilder& builder, Vector3 foot, float size, const Look& look) {
  const Colour light = Lerp(look.Tree, Hex(0xFFFFA8), 0.3f);
  switch (look.Kind) {
    case Trees::Round:
      builder.AddCone(foot, foot + Vector3(0, size * 1.6f, 0), size * 0.2f, look.Trunk, 4);
      return builder.AddBall(foot + Vector3(0, size * 1.7f, 0), Vector3(0.95f, 0.9f, 0.95f) * size,
                             {light, look.Tree}, 7);
    case Trees::Pointed:
      for (int layer = 0; layer < 2; layer++) {
        const Vector3 low = foot + Vector3(0, size * (0.5f + float(layer) * 0.9f), 0);
        builder.AddCone(low, low + Vector3(0, size * 1.7f, 0), size * (1 - float(layer) * 0.3f),
                        {Lerp(look.Tree, Hex(0xFFFFFF), 0.35f), look.Tree}, 6);
      }
      return;
    case Trees::Palms: {
      const Vector3 top = foot + Vector3(size * 0.5f, size * 2.4f, 0);
      builder.AddCone(foot, top, size * 0.16f, look.Trunk, 4);
      for (int leaf = 0; leaf < 5; leaf++) {
        const float angle = float(leaf) * 1.257f;
        const Vector3 out(std::cos(angle), 0, std::sin(angle)), side(-out.Z, 0, out.X);
        builder.AddPlate({top, top + out * size * 0.7f + side * size * 0.25f,
                          top + out * size * 1.4f - Vector3(0, size * 0.5f, 0),
                          top + out * size * 0.7f - side * size * 0.25f},
                         light, look.Tree);
      }
      return;
    }
    case Trees::Dead:
      builder.AddCone(foot, foot + Vector3(size * 0.2f, size * 2, 0), size * 0.2f, look.Trunk, 4);
      builder.AddCone(foot + Vector3(0, size * 0.9f, 0), foot + Vector3(size * 0.8f, size * 1.6f, 0.2f),
                      size * 0.1f, look.Trunk, 4);
      return builder.AddBall(foot + Vector3(-size * 0.3f, size * 0.2f, 0), Vector3(0.7f, 0.45f, 0.6f) * size,
                             {light, look.Tree}, 6);
  }
}

void AddThings(MeshBuilder& builder, Vector3 place, float distance, const Look& look) {
  const float chance = Noise(place.X + 3, place.Z - 7), size = 0.75f + 0.6f * Noise(place.Z, place.X);
  const Vector3 foot = place + Vector3(chance - 0.5f, -0.1f, size - 1);
  if (place.Y < -0.05f || distance < 2.6f) return;
  if (distance > 3.4f && chance < 0.42f) return AddTree(builder, foot, size, look);
  if (chance > 0.93f)
    return builder.AddBall(foot, Vector3(0.7f, 0.5f, 0.6f) * size,
                           {Lerp(look.Stone, Hex(0xFFFFFF), 0.25f), look.Stone}, 6);
  if (chance > 0.7f) builder.AddCone(foot, foot + Vector3(0, 0.5f, 0), 0.22f, {look.Meadow, look.Tree}, 4);
}

Colour ColourOf(Vector3 middle, float distance, const Look& look) {
  if (middle.Y < -0.02f) return Lerp(look.Shore, look.Water, std::clamp(-middle.Y, 0.0f, 1.0f));
  const float light = 0.22f + 0.1f * Waves(middle.X, middle.Z) + 0.07f * Noise(middle.X, middle.Z);
  const float nearWay = 1 - std::clamp((distance - 1.2f) / 3, 0.0f, 1.0f);
  return Lerp(look.Ground, look.Meadow, light + 0.75f * nearWay);
}

// Pieces of the ground are counted, so that neighbours have the same corners.
void AddPiece(MeshBuilder& builder, const Shape& shape, int column, int row, const Look& look) {
  const float left = float(column) * CELL, right = float(column + 1) * CELL;
  const float near = float(row) * CELL, far = float(row + 1) * CELL;
  const Vector3 corners[] = {shape.At(left, near), shape.At(left, far), shape.At(right, far),
                             shape.At(right, near)};
  const Vector3 middle = (corners[0] + corners[1] + corners[2] + corners[3]) / 4;
  if (middle.Y < SEA_LEVEL * 2.5f) return;  // deep below the water
  const float distance = shape.DistanceTo(middle);
  const Colour colour = ColourOf(middle, distance, look);
  builder.AddPlate({corners[0], corners[1], corners[2]}, colour);
  builder.AddPlate({corners[0], corners[2], corners[3]}, colour);
  if ((column + row) % 2 == 0) AddThings(builder, middle, distance, look);
}

void AddSea(MeshBuilder& builder, const NodeMapPlan::Area& area, const Look& look) {
  constexpr float REACH = 90, PIECE = 30;
  for (float x = area.Left - REACH; x < area.Right + REACH; x += PIECE) {
    for (float z = area.Near - REACH; z < area.Far + REACH; z += PIECE)
      builder.AddPlate({{x, SEA_LEVEL, z},
                        {x, SEA_LEVEL, z + PIECE},
                        {x + PIECE, SEA_LEVEL, z + PIECE},
                        {x + PIECE, SEA_LEVEL, z}},
                       look.Water);
  }
}

constexpr int ROWS = 8;  // in one model, so that what is out of sight costs nothing
int CountPieces(float metres) { return static_cast<int>(std::floor(metres / CELL)); }

void AddLand(MeshBuilder& builder, const NodeMapPlan& plan, int first, int last, const Look& look) {
  const Shape shape(plan);
  const NodeMapPlan::Area area = plan.Bounds();
  for (int row = first; row < last; row++) {
    for (int column = CountPieces(area.Left - MARGIN); column < CountPieces(area.Right + MARGIN); column++)
      AddPiece(builder, shape, column, row, look);
  }
}

void AddPart(Engine::SceneObject& parent, MeshBuilder& builder, const char* name) {
  parent.AddChild(name).Add<Engine::MeshRenderer>().Mesh = builder.Build(name);
}

}  // namespace

std::span<const char* const> NodeMapLand::Scenes() {
  static const auto NAMES = [] {
    std::array<const char*, LOOKS.size()> names{};
    std::ranges::transform(LOOKS, names.begin(), &Look::Scene);
    return names;
  }();
  return NAMES;
}

void NodeMapLand::AddTo(Engine::SceneObject& parent, const NodeMapPlan& plan, const std::string& scene) {
  const Look& look = LookOf(scene);
  auto& settings = parent.GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = look.Haze;
  settings.AmbientSky = look.Sky;
  settings.FogStart = 58;
  settings.FogEnd = 125;
  const NodeMapPlan::Area area = plan.Bounds();
  MeshBuilder sea;
  AddSea(sea, area, look);
  AddPart(parent, sea, "Sea");
  for (int row = CountPieces(area.Near - MARGIN); row < CountPieces(area.Far + FAR_MARGIN); row += ROWS) {
    MeshBuilder strip;
    AddLand(strip, plan, row, row + ROWS, look);
    AddPart(parent, strip, "Land");
  }
}

Engine::Ptr<Engine::Sprite> NodeMapLand::PictureOf(const std::string& scene) {
  constexpr int SIZE = 420, HIGH = 330;
  constexpr float WATER = 14.5f;
  const Look& look = LookOf(scene);
  const NodeMapPlan plan = NodeMapPlan::MakeTrail(1, scene);
  const Vector3 middle = plan.Places.front();
  MeshBuilder isle;
  isle.AddDisc(middle + Vector3(0, SEA_LEVEL, 0), WATER, look.Water, Lerp(look.Water, look.Haze, 0.5f), 48);
  AddLand(isle, plan, CountPieces(middle.Z - WATER), CountPieces(middle.Z + WATER), look);
  const Vector3 aim = middle - Vector3(0, 0, 1.6f);
  const auto picture = Engine::PictureOf(*isle.Build(scene), aim + Vector3(0, 25, -28), aim, 46, SIZE);
  return Engine::New<Engine::Sprite>(scene, picture, Engine::Rectangle{0, (SIZE - HIGH) / 2, SIZE, HIGH});
}

}  // namespace Zal
