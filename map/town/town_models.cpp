#include "map/town/town_models.h"

#include <algorithm>

#include "map/town/extruder.h"

namespace Zal {

using Engine::Colour;
using Engine::Hex;
using Engine::Lerp;
using Engine::Vector3;

namespace {

// Where the tip of a shadow falls, for each metre of height.
constexpr Vector3 SHADOW{0.5f, 0, 0.4f};

constexpr Vector3 Up(float height) { return {0, height, 0}; }
Colour Shaded(const Colour& colour, float light) {
  return {colour.R * light, colour.G * light, colour.B * light, colour.A};
}

}  // namespace

float TownChance::operator()() {
  _state = (_state + 0x9E3779B9u) * 1274126177u;
  const uint32_t hash = (_state ^ _state >> 15) * 2246822519u;
  return float((hash ^ hash >> 13) & 0xFFFF) / 0xFFFF;
}

// Also beyond its edges.
Vector3 Plot::At(float east, float north) const {
  const Vector3 south = Corners[0] + (Corners[1] - Corners[0]) * east;
  return south + (Corners[3] + (Corners[2] - Corners[3]) * east - south) * north;
}

Plot Plot::Raised(float height) const {
  Plot raised = *this;
  for (Vector3& corner : raised.Corners) corner += Up(height);
  return raised;
}

void TownModels::KeepThing(Vector3 foot, Engine::MeshBuilder& model) {
  const Engine::Ptr<Engine::Mesh> mesh = model.Build("Thing");
  for (Vector3& corner : mesh->Vertices) corner = corner - foot;
  mesh->Middle = mesh->Middle - foot;
  _things->push_back({foot, mesh});
}

// --- Pieces of houses

void TownModels::AddShadow(const Plot& plot, float height, const Colour& ground) {
  const auto& [southWest, southEast, northEast, northWest] = plot.Raised(0.45f).Corners;
  const Vector3 way = SHADOW * height;
  _builder->AddPlate({southWest, southEast, southEast + way, northEast + way, northWest + way, northWest},
                     Shaded(ground, 0.78f));
}

void TownModels::AddWalls(const Plot& plot, float height, const Colour& wall, const Colour& top) {
  std::vector<Vector3> around = plot.Raised(0.5f).Outline();
  around.push_back(around.front());
  for (const auto& part : Extruder::AddBuildingBorder(around))
    _builder->AddPlate({part.begin(), part.end()}, _colours.Kerb);
  _builder->AddBlock(plot.Outline(), height, wall, top);
  for (size_t i = 0; i < 4; i++) AddWindows(plot.Corners[i], plot.Corners[(i + 1) % 4], height);
}

void TownModels::AddWindows(Vector3 from, Vector3 to, float height) {
  constexpr float FLOOR = 5, SPACE = 6.4f, WIDTH = 3.2f, HEIGHT = 2.7f;
  const Vector3 way = to - from, along = way.Normalised(), out = Vector3(along.Z, 0, -along.X) * 0.12f;
  const int columns = std::max(int(way.Length() / SPACE), 1), floors = std::max(int(height / FLOOR), 1);
  for (int floor = 0; floor < floors; floor++) {
    for (int column = 0; column < columns; column++) {
      const Vector3 middle = from + way * ((column + 0.5f) / columns) + out + Up(1.3f + floor * FLOOR),
                    half = along * (WIDTH / 2);
      _builder->AddFace(
          {middle - half, middle - half + Up(HEIGHT), middle + half + Up(HEIGHT), middle + half},
          _chance.Is(0.65f) ? _colours.Light : _colours.Window);
    }
  }
}

void TownModels::AddPitchedRoof(const Plot& eaves, float height, const Colour& tiles) {
  const Colour colour = Snowy(tiles);
  const auto& [a, b, c, d] = eaves.Corners;
  const bool isWide = (b - a).Length() > (d - a).Length();
  // From the first end to the last one, with the slopes on both sides.
  const std::array<Vector3, 4> turned = isWide ? std::array{a, b, c, d} : std::array{b, c, d, a};
  constexpr float HIP = 0.22f;
  const Vector3 first = (turned[0] + turned[3]) / 2, last = (turned[1] + turned[2]) / 2;
  const Vector3 from = Lerp(first, last, HIP) + Up(height), to = Lerp(last, first, HIP) + Up(height);
  _builder->AddFace({turned[0], from, to, turned[1]}, colour);
  _builder->AddFace({turned[2], to, from, turned[3]}, colour);
  _builder->AddFace({turned[1], to, turned[2]}, colour);
  _builder->AddFace({turned[3], from, turned[0]}, colour);
}

// All kinds follow the time of day.
Colour TownModels::AnyRoof() {
  const float kind = _chance();
  const Colour base = kind < 0.5f    ? _colours.Roof
                      : kind < 0.72f ? Lerp(_colours.Roof, _colours.Water, 0.62f)
                      : kind < 0.87f ? Lerp(_colours.Roof, _colours.MainStreet, 0.6f)
                                     : Lerp(_colours.Roof, _colours.Tree, 0.6f);
  return Shaded(base, _chance.Between(0.9f, 1.05f));
}

// --- Houses

void TownModels::AddCottage(const Plot& plot, const Colour& ground) {
  PutAt(plot.At(0.5f, 0.5f), [&] {
    const float height = _chance.Is(0.3f) ? 9.2f : 5, roof = _chance.Between(4, 5.5f);
    AddShadow(plot, height + roof * 0.6f, ground);
    const Colour wall = Lerp(_colours.Wall, AnyRoof(), 0.16f);
    AddWalls(plot, height, wall, wall);
    AddPitchedRoof(plot.Part(-0.08f, -0.08f, 1.08f, 1.08f).Raised(height - 0.3f), roof, AnyRoof());
  });
}

void TownModels::AddTower(const Plot& plot, float height, const Colour& ground) {
  PutAt(plot.At(0.5f, 0.5f), [&] {
    AddShadow(plot, height, ground);
    const float tint = _chance.Between(0, 0.3f);
    const Colour wall = Lerp(_colours.Wall, AnyRoof(), tint);
    AddWalls(plot, height, wall, Lerp(wall, {1, 1, 1, 1}, 0.25f));
    AddRoofTop(plot.Part(0.08f, 0.08f, 0.92f, 0.92f).Raised(height + 0.2f), wall);
  });
}

void TownModels::AddRoofTop(const Plot& roof, const Colour& wall) {
  const int kind = int(_chance.Between(0, 3.99f));
  AddGround(roof, 0, kind == 0 ? _colours.Park : Snowy(Lerp(wall, AnyRoof(), 0.45f)));
  if (kind == 0) {
    for (int i = 0; i < 3; i++) AddTree(roof.At(_chance.Between(0.15f, 0.85f), 0.2f + 0.3f * i), 2.6f);
  } else if (kind == 1) {
    AddGround(roof.Part(0.14f, 0.3f, 0.6f, 0.74f), 0.2f, _colours.Wall);
    AddGround(roof.Part(0.18f, 0.35f, 0.56f, 0.69f), 0.4f, _colours.Water);
  } else if (kind == 2) {
    for (int i = 0; i < 3; i++)
      AddGround(roof.Part(0.12f, 0.14f + 0.27f * i, 0.88f, 0.31f + 0.27f * i), 0.3f,
                Lerp(_colours.Water, _colours.Window, 0.6f));
  } else {
    _builder->AddBlock(roof.Part(0.55f, 0.5f, 0.85f, 0.85f).Outline(), 3, wall, AnyRoof());
  }
}

void TownModels::AddChurch(const Plot& plot, const Colour& ground) {
  PutAt(plot.At(0.5f, 0.5f), [&] {
    const Plot nave = plot.Part(0.3f, 0.25f, 1, 0.75f), tower = plot.Part(0, 0.3f, 0.3f, 0.7f);
    const Colour roof = AnyRoof();
    AddShadow(nave, 14, ground), AddShadow(tower, 24, ground);
    AddWalls(nave, 9, _colours.Wall, roof);
    AddPitchedRoof(nave.Part(-0.04f, -0.08f, 1.04f, 1.08f).Raised(8.8f), 8, roof);
    AddWalls(tower, 20, _colours.Wall, roof);
    const Plot eaves = tower.Part(-0.1f, -0.1f, 1.1f, 1.1f).Raised(20);
    const Vector3 tip = eaves.At(0.5f, 0.5f) + Up(13);
    for (size_t i = 0; i < 4; i++)
      _builder->AddFace({eaves.Corners[i], tip, eaves.Corners[(i + 1) % 4]}, Snowy(roof));
  });
}

// --- What stands outside

void TownModels::AddBareTree(Vector3 foot, float size) {
  const Engine::Skin bark(Lerp(Hex(0x6E5139), _colours.Snow.WithAlpha(1), 0.6f), Hex(0x5C4636));
  const Vector3 fork = foot + Up(size * 0.8f);
  _builder->AddCone(foot, foot + Up(size * 2), size * 0.13f, bark, 4);
  for (int i = 0; i < 5; i++) {
    const float turn = 2.4f * float(i), out = 0.75f - 0.07f * float(i);
    const Vector3 root = fork + Up(size * 0.14f * float(i));
    _builder->AddCone(root, root + Vector3(std::cos(turn) * out, 0.7f, std::sin(turn) * out) * size,
                      size * 0.07f, bark, 3);
  }
}

void TownModels::AddTree(Vector3 foot, float size) {
  PutAt(foot, [&] {
    const Colour crown = Shaded(_colours.Tree, _chance.Between(0.9f, 1.15f));
    const Engine::Skin skin(Snowy(Lerp(crown, {1, 1, 0.6f, 1}, 0.22f)), Shaded(crown, 0.85f));
    const bool isFir = _chance.Is(0.3f);
    if (!isFir && _colours.Snow.A > 0) return AddBareTree(foot, size);
    const float trunk = size * 0.5f;
    _builder->AddTube({{foot, size * 0.15f, size * 0.15f}, {foot + Up(size), size * 0.1f, size * 0.1f}},
                      Hex(0x6E5139), 3);
    if (isFir) {
      _builder->AddTube({{foot + Up(trunk), size * 0.62f, size * 0.62f},
                         {foot + Up(trunk + size * 1.9f), size * 0.04f, size * 0.04f}},
                        skin, 5);
    } else {
      _builder->AddTube({{foot + Up(trunk), size * 0.34f, size * 0.34f},
                         {foot + Up(trunk + size * 0.45f), size * 0.7f, size * 0.7f},
                         {foot + Up(trunk + size * 1.05f), size * 0.6f, size * 0.6f},
                         {foot + Up(trunk + size * 1.45f), size * 0.2f, size * 0.2f}},
                        skin, 6);
    }
  });
}

void TownModels::AddHedge(const Plot& plot) {
  _builder->AddBlock(plot.Outline(), 1.8f, _colours.Tree, Lerp(_colours.Tree, _colours.Ground, 0.35f));
}

void TownModels::AddFountain(Vector3 middle, float radius) {
  _builder->AddDisc(middle + Up(0.4f), radius * 2.3f, _colours.MainStreet,
                    Lerp(_colours.MainStreet, _colours.Kerb, 0.3f), 16);
  _builder->AddTube({{middle, radius, radius}, {middle + Up(1.6f), radius, radius}},
                    Lerp(_colours.Wall, _colours.Kerb, 0.4f), 12);
  _builder->AddDisc(middle + Up(1.7f), radius * 0.84f, Lerp(_colours.Water, {1, 1, 1, 1}, 0.45f),
                    _colours.Water, 12);
  _builder->AddTube(
      {{middle + Up(1.5f), 0.7f, 0.7f}, {middle + Up(5), 1.5f, 1.5f}, {middle + Up(5.6f), 0.9f, 0.9f}},
      Lerp(_colours.Water, {1, 1, 1, 1}, 0.7f), 6);
}

void TownModels::AddStall(const Plot& plot) {
  PutAt(plot.At(0.5f, 0.5f), [&] {
    const Colour cloth = AnyRoof();
    _builder->AddBlock(plot.Outline(), 2, _colours.Wall, _colours.Light);
    const Plot roof = plot.Part(-0.12f, -0.12f, 1.12f, 1.12f).Raised(4.2f);
    for (int i = 0; i < 4; i++)
      AddGround(roof.Part(i / 4.0f, 0, (i + 1) / 4.0f, 1), 0, i % 2 ? _colours.Wall : cloth);
  });
}

void TownModels::AddLamp(Vector3 foot) {
  PutAt(foot, [&] {
    _builder->AddCone(foot, foot + Up(6.5f), 0.35f, Hex(0x5B6470), 3);
    _builder->AddTube({{foot + Up(6), 0.5f, 0.5f}, {foot + Up(7.2f), 0.9f, 0.9f}}, _colours.Light, 4);
  });
  _builder->AddDisc(foot + Up(0.5f), 11, _colours.Glow, _colours.Glow.WithAlpha(0), 10);
}

}  // namespace Zal
