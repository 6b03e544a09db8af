#include "battle/arena/arena_model.h"

#include <algorithm>
#include <numbers>
#include <string_view>

#include "base/values/text.h"
#include "engine/core/contains.h"
#include "engine/math/places.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

using Engine::Colour;
using Engine::GOLDEN_ANGLE;
using Engine::Hex;
using Engine::Lerp;
using Engine::Spread;
using Engine::Vector3;

// Chosen by a word in the arena's name; all others are meadows.
struct Land {
  std::string_view Word;
  ArenaColours Colours;
};
const ArenaColours MEADOW{Hex(0xD9BC84), Hex(0xFBEBC0), Hex(0x7DB94F), Hex(0x9C9488),       Hex(0x4A9A44),
                          Hex(0x3F93E0), Hex(0xD6EDF5), Growth::Trees, Hex(0xFFF8C8, 0.75f)};
const ArenaColours DESERT{Hex(0xC08A62), Hex(0xF2C596), Hex(0xC27A4C), Hex(0x9C5840),      Hex(0x6F8B3C),
                          Hex(0xD2664A), Hex(0xFFDDA8), Growth::Cacti, Hex(0xFFD08A, 0.7f)};
const ArenaColours SNOW{Hex(0xA9C2D6), Hex(0xF2F9FD), Hex(0xDDEBF2), Hex(0x7E93A8),        Hex(0x4F8684),
                        Hex(0x4F8ACF), Hex(0xEAF5FC), Growth::Pines, Hex(0xFFFFFF, 0.95f), true};
const ArenaColours NIGHT{Hex(0x66719C), Hex(0xB4C0EC), Hex(0x3A5C66),     Hex(0x4A4F70),       Hex(0x9B5CC8),
                         Hex(0x15153E), Hex(0x6E6AA8), Growth::Mushrooms, Hex(0xD2FF7A, 0.95f)};
const ArenaColours QUARRY{Hex(0xB8AE9C), Hex(0xEFE8D8), Hex(0x93A06C), Hex(0x8D8A86),      Hex(0x5F8B46),
                          Hex(0x6FA2CC), Hex(0xE9E6DA), Growth::Pines, Hex(0xFFF4DC, 0.5f)};
const ArenaColours SHORE{Hex(0xE4CE94), Hex(0xFFF5D2), Hex(0x58B2A8), Hex(0x8FA6A0),      Hex(0x6BAA3E),
                         Hex(0x2F93CB), Hex(0xD2F1EE), Growth::Palms, Hex(0xFFFFFF, 0.6f)};
const ArenaColours RUINS{Hex(0xA8A088), Hex(0xE2DCC0), Hex(0x5E9258),   Hex(0xC0BCAA),      Hex(0x3C7A5A),
                         Hex(0x6296B4), Hex(0xCFE0D4), Growth::Columns, Hex(0xE4F8B0, 0.7f)};
const ArenaColours AUTUMN{Hex(0xCF9C62), Hex(0xF8DDA6), Hex(0xBCA048), Hex(0x9A8672),        Hex(0xDB7A2E),
                          Hex(0x5B9CDC), Hex(0xF8E7C4), Growth::Trees, Hex(0xE8842C, 0.95f), true};
const ArenaColours STORM{Hex(0x7C7F88),       Hex(0xC3CAD8), Hex(0x4C6B66), Hex(0x5D6470),
                         Hex(0x3B6F5D),       Hex(0x2C3248), Hex(0x8A93A8), Growth::Pines,
                         Hex(0xA9C4E8, 0.7f), true,          true};

const Land LANDS[] = {{"night", NIGHT},  {"desert", DESERT},   {"kiln", DESERT},  {"canyon", DESERT},
                      {"frost", SNOW},   {"quarry", QUARRY},   {"raid", QUARRY},  {"basin", SHORE},
                      {"abbey", RUINS},  {"windmill", AUTUMN}, {"glade", AUTUMN}, {"observatory", NIGHT},
                      {"thunder", STORM}};

constexpr float RADIUS = 7.5f, CIRCLE = 2 * std::numbers::pi_v<float>;
constexpr Colour WHITE, WOOD = Hex(0x6B4E3A);

// From the X axis towards the Z axis, as the board counts its degrees.
Vector3 AroundBoard(float angle, float radius, float height = 0) {
  return {std::cos(angle) * radius, height, std::sin(angle) * radius};
}

// From there the battle is looked at.
bool IsBeforeEye(Vector3 foot) { return Vector3(0.45f, 0, -0.89f).Dot(foot.Normalised()) > 0.55f; }

// There the land lies open, so that one sees how far it reaches.
bool IsBehindDuel(Vector3 foot) { return Vector3(-0.5f, 0, 0.87f).Dot(foot.Normalised()) > 0.96f; }

// Degrees around the board. They frame who is seen, and never stand behind him.
constexpr float BANNERS[] = {14, 102, 147, 186, 221};

Vector3 FootOfBanner(float place) { return AroundBoard(CIRCLE * place / 360, RADIUS + 0.75f); }

class ArenaBuilder {
 public:
  explicit ArenaBuilder(const ArenaColours& colours) : _colours(colours) {}

  Engine::Ptr<Engine::Mesh> BuildAll() {
    for (const float place : BANNERS) AddBanner(FootOfBanner(place), place);
    AddClouds();
    return BuildLand();
  }
  Engine::Ptr<Engine::Mesh> BuildLand() {
    AddFloor();
    AddKerb();
    AddMeadow();
    AddWoods();
    AddMountains();
    return _builder.Build("Arena");
  }
  Engine::Ptr<Engine::Mesh> BuildClouds() {
    AddClouds();
    return _builder.Build("Clouds");
  }
  // Around its own foot.
  Engine::Ptr<Engine::Mesh> BuildBanner(float place) {
    AddBanner({}, place);
    return _builder.Build("Banner");
  }

 private:
  // A sun of bright sand, whose rays meet where the sides do.
  void AddFloor() {
    const Colour bright = Lerp(_colours.Floor, _colours.Ring, 0.55f);
    _builder.AddDisc({0, -0.06f, 0}, 90, _colours.Ground, _colours.Ground);
    _builder.AddDisc({0, 0, 0}, RADIUS + 0.5f, _colours.Ring, Lerp(_colours.Ground, _colours.Ring, 0.5f));
    _builder.AddDisc({0, 0.02f, 0}, RADIUS - 0.3f, bright, Lerp(_colours.Floor, _colours.Stone, 0.25f));
    constexpr int RAYS = 12;
    for (int i = 0; i < RAYS; i++) {
      const float angle = CIRCLE * (float(i) + 0.5f) / RAYS, half = CIRCLE / RAYS / 4;
      const float tip = i % 2 ? 4.4f : 5.9f;
      _builder.AddPlate({AroundBoard(angle, tip, 0.03f), AroundBoard(angle - half, 2, 0.03f),
                         AroundBoard(angle + half, 2, 0.03f)},
                        bright, Lerp(bright, _colours.Ring, 0.6f));
    }
    _builder.AddDisc({0, 0.035f, 0}, 1.75f, _colours.Ring, Lerp(_colours.Floor, _colours.Ring, 0.7f));
    _builder.AddDisc({0, 0.04f, 0}, 1.45f, bright, _colours.Floor);
  }

  // With a gate, through which one looks in.
  void AddKerb() {
    constexpr int STONES = 34, GATE_FROM = 27, GATE_TO = 29;
    for (int i = 0; i < STONES; i++) {
      if (i >= GATE_FROM && i <= GATE_TO) continue;
      const float from = CIRCLE * float(i) / STONES, to = CIRCLE * (float(i) + 0.88f) / STONES;
      const Colour stone = Lerp(_colours.Stone, WHITE, 0.1f + 0.25f * Spread(i, 0.618f));
      _builder.AddBlock({AroundBoard(from, RADIUS - 0.25f), AroundBoard(to, RADIUS - 0.25f),
                         AroundBoard(to, RADIUS + 0.3f), AroundBoard(from, RADIUS + 0.3f)},
                        0.22f + 0.16f * Spread(i, 0.37f), stone, Lerp(stone, WHITE, 0.3f));
    }
  }

  // In the colour of the side behind which it stands.
  void AddBanner(Vector3 foot, float place) {
    constexpr float HEIGHT = 3.4f;
    const float angle = CIRCLE * place / 360;
    const Vector3 top = foot + Vector3(0, HEIGHT, 0);
    const Vector3 side = AroundBoard(angle + CIRCLE / 4, 0.5f), front = AroundBoard(angle, -0.09f);
    _builder.AddCone(foot, top + Vector3(0, 0.9f, 0), 0.12f, WOOD, 5);
    const Colour cloth =
        FootOfBanner(place).Z > 0 ? Colour{1.5f, 0.42f, 0.36f, 1} : Colour{0.45f, 1.2f, 0.35f, 1};
    const auto at = [&](float aside, float down) { return top + front + side * aside - Vector3(0, down, 0); };
    _builder.AddPlate({at(0, 0.8f), at(-1, 0), at(1, 0), at(1, 1.9f), at(0, 1.5f), at(-1, 1.9f), at(-1, 0)},
                      Lerp(cloth, {1.6f, 1.6f, 1.4f, 1}, 0.4f), cloth);
  }

  // Grass around the ring, and knolls farther away.
  void AddMeadow() {
    for (int i = 0; i < 110; i++) {
      const Vector3 foot = AroundBoard(float(i) * GOLDEN_ANGLE, RADIUS + 1 + 14 * Spread(i, 0.414f));
      const float size = 0.25f + 0.3f * Spread(i, 0.73f);
      const Colour blade = Lerp(_colours.Ground, i % 3 ? _colours.Tree : WHITE, 0.45f);
      for (const float lean : {-0.6f, 0.1f, 0.7f})
        _builder.AddPlate({foot + Vector3(lean * size, size * (1.3f - std::abs(lean) * 0.5f), 0),
                           foot + Vector3((lean * 0.3f - 0.14f) * size, 0, 0),
                           foot + Vector3((lean * 0.3f + 0.14f) * size, 0, 0)},
                          blade, _colours.Ground);
    }
    for (int i = 0; i < 9; i++) {
      const float size = 7 + 6 * Spread(i, 0.37f);
      _builder.AddBall(AroundBoard(float(i) * 0.7f + 0.2f, 34 + 12 * Spread(i, 0.618f), -size * 0.12f),
                       {size * 1.5f, size * 0.45f, size},
                       {Lerp(_colours.Ground, WHITE, 0.14f), Lerp(_colours.Ground, _colours.Tree, 0.5f)}, 12);
    }
  }

  void AddWoods() {
    for (int i = 0; i < 64; i++) {
      const float angle = float(i) * GOLDEN_ANGLE, distance = RADIUS + 7 + float(i) * 0.36f;
      const float size = 0.85f + 0.3f * std::sin(float(i) * 1.7f);
      const Vector3 foot = AroundBoard(angle, distance);
      if (distance < 28 && (IsBeforeEye(foot) || IsBehindDuel(foot))) continue;
      if (i % 4 == 0) {
        AddRock(foot, size);
      } else {
        AddPlant(foot, size);
      }
    }
  }

  void AddRock(Vector3 foot, float size) {
    _builder.AddBall(foot, {size * 1.3f, size, size * 1.1f},
                     {Lerp(_colours.Stone, WHITE, 0.3f), _colours.Stone}, 7);
    _builder.AddBall(foot + Vector3(size * 1.2f, 0, -size * 0.5f), {size * 0.6f, size * 0.5f, size * 0.6f},
                     {Lerp(_colours.Stone, WHITE, 0.2f), _colours.Stone}, 6);
  }

  void AddPlant(Vector3 foot, float size) {
    switch (_colours.Growing) {
      case Growth::Pines:
        return AddPine(foot, size);
      case Growth::Trees:
        return AddTree(foot, size);
      case Growth::Palms:
        return AddPalm(foot, size);
      case Growth::Cacti:
        return AddCactus(foot, size);
      case Growth::Columns:
        return AddColumn(foot, size);
      case Growth::Mushrooms:
        return AddMushroom(foot, size);
    }
  }

  Engine::Skin Leaves(float light) const {
    return {Lerp(_colours.Tree, _colours.Ring, 0.15f + light),
            Lerp(_colours.Tree, {0, 0.1f, 0.25f, 1}, 0.25f)};
  }

  void AddPine(Vector3 foot, float size) {
    _builder.AddCone(foot, foot + Vector3(0, size * 3, 0), size * 0.2f, WOOD, 5);
    for (int layer = 0; layer < 3; layer++) {
      const Vector3 low = foot + Vector3(0, size * (1.0f + float(layer) * 0.95f), 0);
      _builder.AddCone(low, low + Vector3(0, size * 1.8f, 0), size * (1.3f - float(layer) * 0.3f),
                       Leaves(0.12f * float(layer)), 8);
    }
  }

  void AddTree(Vector3 foot, float size) {
    _builder.AddCone(foot, foot + Vector3(0, size * 3, 0), size * 0.26f, WOOD, 5);
    const float radius = size * 1.25f;
    _builder.AddBall(foot + Vector3(0, size * 2.6f, 0), {radius, radius * 0.9f, radius}, Leaves(0), 9);
    _builder.AddBall(foot + Vector3(size * 0.7f, size * 3.3f, -size * 0.3f),
                     {radius * 0.7f, radius * 0.65f, radius * 0.7f}, Leaves(0.12f), 8);
    _builder.AddBall(foot + Vector3(-size * 0.75f, size * 3.1f, size * 0.2f),
                     {radius * 0.6f, radius * 0.55f, radius * 0.6f}, Leaves(0.06f), 8);
  }

  void AddPalm(Vector3 foot, float size) {
    const Vector3 top = foot + Vector3(size * 0.9f, size * 3.6f, 0);
    _builder.AddTube({{foot, size * 0.22f, size * 0.22f},
                      {foot + Vector3(size * 0.2f, size * 1.9f, 0), size * 0.15f, size * 0.15f},
                      {top, size * 0.12f, size * 0.12f}},
                     Hex(0x9A7B55), 6);
    for (int i = 0; i < 7; i++) {
      const Vector3 out = AroundBoard(CIRCLE * float(i) / 7, size),
                    aside = AroundBoard(CIRCLE * (float(i) / 7 + 0.25f), size * 0.3f);
      const Vector3 bend = top + out + Vector3(0, size * 0.35f, 0);
      const auto [light, dark] = Leaves(0.1f);
      _builder.AddPlate({top, bend - aside, bend + aside}, dark, light);
      _builder.AddPlate({top + out * 2 - Vector3(0, size * 0.5f, 0), bend - aside, bend + aside}, dark,
                        light);
    }
  }

  void AddCactus(Vector3 foot, float size) {
    const auto addArm = [&](Vector3 from, Vector3 to, float thickness) {
      _builder.AddTube({{from, thickness, thickness},
                        {Lerp(from, to, 0.85f), thickness, thickness},
                        {to, thickness * 0.4f, thickness * 0.4f}},
                       Leaves(0.1f), 7);
    };
    addArm(foot, foot + Vector3(0, size * 2.9f, 0), size * 0.34f);
    for (const float side : {-1.0f, 1.0f}) {
      const Vector3 elbow = foot + Vector3(side * size * 0.95f, size * (1.3f + side * 0.25f), 0);
      addArm(foot + Vector3(0, elbow.Y - size * 0.1f, 0), elbow + Vector3(side * size * 0.1f, 0, 0),
             size * 0.2f);
      addArm(elbow, elbow + Vector3(0, size * 1.1f, 0), size * 0.22f);
    }
  }

  // Some have fallen to half their height.
  void AddColumn(Vector3 foot, float size) {
    if (foot.X * foot.Z > 0) return AddTree(foot, size);
    const float height = size * (std::fmod(std::abs(foot.X), 2.0f) < 1 ? 4.2f : 2.1f), width = size * 0.42f;
    const Engine::Skin stone{Lerp(_colours.Stone, WHITE, 0.35f), _colours.Stone};
    const auto addSlab = [&](float low, float high, float half) {
      _builder.AddBlock({foot + Vector3(-half, low, -half), foot + Vector3(half, low, -half),
                         foot + Vector3(half, low, half), foot + Vector3(-half, low, half)},
                        high - low, stone.Below, stone.Above);
    };
    addSlab(0, size * 0.3f, width * 1.5f);
    _builder.AddTube({{foot, width, width}, {foot + Vector3(0, height, 0), width * 0.85f, width * 0.85f}},
                     stone, 9);
    addSlab(height, height + size * 0.3f, width * 1.35f);
  }

  void AddMushroom(Vector3 foot, float size) {
    const Vector3 top = foot + Vector3(0, size * 2.2f, 0);
    _builder.AddCone(foot, top + Vector3(0, size, 0), size * 0.36f, Hex(0xC9C3E6), 7);
    _builder.AddBall(
        top, {size * 1.35f, size * 0.7f, size * 1.35f},
        {Lerp(_colours.Tree, {1.6f, 1.2f, 1.9f, 1}, 0.5f), Lerp(_colours.Tree, {0.6f, 1.8f, 2, 1}, 0.5f)},
        10);
  }

  // Two ranges, of which the farther one is higher and paler.
  void AddMountains() {
    constexpr int COUNT = 44;
    for (int i = 0; i < COUNT; i++) {
      const bool isFar = i % 2 == 0;
      const float angle = CIRCLE * (float(i) + 0.7f * Spread(i, 0.618f)) / COUNT;
      const float height = (isFar ? 9 : 4) + (isFar ? 7 : 4) * Spread(i, 0.414f);
      const Vector3 foot = AroundBoard(angle, isFar ? 86 : 70, -0.5f);
      const Colour rock = Lerp(_colours.Stone, isFar ? _colours.Sky : _colours.Ground, 0.45f);
      _builder.AddCone(foot, foot + Vector3(0, height, 0), height * 1.1f,
                       {Lerp(rock, _colours.Haze, 0.5f), rock}, 6);
      if (height > 12)
        _builder.AddCone(foot + Vector3(0, height * 0.66f, 0), foot + Vector3(0, height * 1.02f, 0),
                         height * 0.47f, Lerp(_colours.Haze, WHITE, 0.6f), 6);
    }
  }

  void AddClouds() {
    for (int i = 0; i < 9; i++) {
      const Vector3 middle = AroundBoard(CIRCLE * float(i) / 9 + 0.3f, 70, 24 + 9 * Spread(i, 0.618f));
      const float size = 3 + 2 * Spread(i, 0.37f);
      const Engine::Skin cloud{Lerp(_colours.Haze, {1.4f, 1.4f, 1.4f, 1}, 0.75f), _colours.Haze};
      const Vector3 aside = AroundBoard(CIRCLE * (float(i) / 9 + 0.25f) + 0.3f, size * 1.1f);
      _builder.AddBall(middle, {size * 1.5f, size * 0.8f, size * 1.5f}, cloud, 9);
      _builder.AddBall(middle + aside - Vector3(0, size * 0.2f, 0), {size, size * 0.5f, size}, cloud, 8);
      _builder.AddBall(middle - aside - Vector3(0, size * 0.15f, 0), {size * 1.1f, size * 0.5f, size * 1.1f},
                       cloud, 8);
    }
  }

  const ArenaColours& _colours;
  Engine::MeshBuilder _builder;
};

}  // namespace

ArenaColours ArenaColours::Of(const std::string& arena) {
  const std::string name = Orvex::ToLower(arena);
  const auto land =
      std::ranges::find_if(LANDS, [&](const Land& one) { return Engine::Contains(name, one.Word); });
  return land == std::end(LANDS) ? MEADOW : land->Colours;
}

Engine::Ptr<Engine::Mesh> MakeArena(const ArenaColours& colours) { return ArenaBuilder(colours).BuildAll(); }

void ArenaLand::Show(const ArenaColours& colours) {
  const auto add = [this](const char* name, Engine::Ptr<Engine::Mesh> mesh) -> Engine::SceneObject& {
    Engine::SceneObject& part = Owner().AddChild(name);
    part.Add<Engine::MeshRenderer>().Mesh = std::move(mesh);
    return part;
  };
  add("Land", ArenaBuilder(colours).BuildLand());
  _clouds = add("Clouds", ArenaBuilder(colours).BuildClouds());
  for (const float place : BANNERS) {
    _banners.push_back(add("Banner", ArenaBuilder(colours).BuildBanner(place)));
    _banners.back()->LocalPosition = FootOfBanner(place);
  }
}

void ArenaLand::OnFrame() {
  if (!_clouds) return;
  constexpr double DRIFT = 0.5;              // degrees a second
  constexpr float GUSTS = 1.7f, SWING = 13;  // radians a second, degrees
  const double time = GetWorld().Clock.Time();
  _clouds->LocalRotation = Engine::Quaternion::FromEuler(0, float(std::fmod(time * DRIFT, 360)), 0);
  for (size_t i = 0; i < _banners.size(); i++) {
    const auto gust = float(std::sin(time * GUSTS + double(i) * 1.9) + 0.4 * std::sin(time * 2.9 * GUSTS));
    _banners[i]->LocalRotation = Engine::Quaternion::FromEuler(0, SWING * gust, 0);
  }
  if (const auto camera = Engine::Camera::Main(GetWorld())) ClearView(camera->Owner().Position());
}

// The winners of a team are seen from beyond the banners.
void ArenaLand::ClearView(Vector3 eye) {
  constexpr float SAME_SIDE = 0.64f;
  eye.Y = 0;
  for (const auto& banner : _banners)
    banner->SetActive(eye.Normalised().Dot(banner->LocalPosition.Normalised()) < SAME_SIDE);
}

}  // namespace Zal
