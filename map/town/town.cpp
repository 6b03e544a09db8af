#include "map/town/town.h"

#include "engine/rendering/mesh_builder.h"
#include "map/town/extruder.h"

namespace Zal {

namespace {

using Engine::Colour;
using Engine::Hex;
using Engine::Lerp;
using Engine::Vector3;

constexpr int MAIN_STREET = 4;  // every so many streets

// From 0 to 1, the same for a crossing each time.
float Chance(int x, int y, int turn) {
  uint32_t hash = uint32_t(x) * 73856093u ^ uint32_t(y) * 19349663u ^ uint32_t(turn) * 83492791u;
  hash = (hash ^ hash >> 13) * 1274126177u;
  return float((hash ^ hash >> 16) & 0xFFFF) / 0xFFFF;
}

bool IsMain(int street) { return street % MAIN_STREET == 0; }

// In steps from the block's south-western corner, as long as its side. Streets don't run quite straight. East of the last
// tile comes the first one again.
Vector3 CrossingOf(const MapTile& tile, int east, int north) {
  const int x = (tile.X + east) & ((1 << Town::ZOOM) - 1), y = tile.Y + 1 - north;
  return {east + 0.34f * (Chance(x, y, 1) - 0.5f), 0, north + 0.34f * (Chance(x, y, 2) - 0.5f)};
}

class BlockBuilder {
 public:
  BlockBuilder(const MapTile& tile, float side, const TownColours& colours)
      : _tile(tile), _side(side), _colours(colours) {}

  Engine::Ptr<Engine::Mesh> Build() {
    AddBlock(_tile.X, _tile.Y);
    return _builder.Build("Block");
  }

 private:
  Vector3 Crossing(int east, int north) const { return CrossingOf(_tile, east, north) * _side; }

  void AddBlock(int x, int y) {
    const Vector3 a = Crossing(0, 0), b = Crossing(1, 0), c = Crossing(1, 1), d = Crossing(0, 1);
    _builder.AddPlate({a, b, c, d}, _colours.Ground);
    AddStreet(a, b, IsMain(y + 1));
    AddStreet(a, d, IsMain(x));
    const TownBlock kind = Town::KindOf(_tile);
    if (kind == TownBlock::Park) return AddPark({a, b, c, d}, x, y);
    if (kind == TownBlock::Pond) return AddPond((a + b + c + d) / 4, x, y);
    AddHouses({a, b, c, d}, x, y);
  }

  void AddHouses(const std::vector<Vector3>& corners, int x, int y) {
    constexpr int LOTS = 2;
    for (int i = 0; i < LOTS * LOTS; i++) {
      const auto at = [&](float east, float north) {
        const auto inside = [](float share) { return 0.15f + 0.7f * share; };
        return Lerp(Lerp(corners[0], corners[1], inside(east)), Lerp(corners[3], corners[2], inside(east)),
                    inside(north));
      };
      const float left = float(i % LOTS) / LOTS + 0.05f, low = float(i / LOTS) / LOTS + 0.05f;
      const float width = 0.4f - 0.16f * Chance(x, y, 10 + i), depth = 0.4f - 0.16f * Chance(x, y, 20 + i);
      const float height = 5 + 13 * Chance(x, y, 30 + i) * Chance(x, y, 40 + i);
      const Colour wall = Lerp(_colours.Wall, _colours.Roof, 0.2f * Chance(x, y, 50 + i));
      const std::vector<Vector3> outline{at(left, low), at(left + width, low), at(left + width, low + depth),
                                         at(left, low + depth)};
      AddPavement(outline);
      _builder.AddBlock(outline, height, wall,
                        Chance(x, y, 55 + i) < 0.4f ? _colours.Roof : Lerp(wall, {1, 1, 1, 1}, 0.3f));
    }
  }

  void AddPavement(std::vector<Vector3> outline) {
    outline.push_back(outline.front());
    for (const auto& part : Extruder::AddBuildingBorder(outline)) {
      std::vector<Vector3> corners;
      for (const Vector3& corner : part) corners.push_back(corner + Vector3(0, 0.1f, 0));
      _builder.AddPlate(corners, _colours.Kerb);
    }
  }

  void AddStreet(Vector3 from, Vector3 to, bool isMain) {
    const auto band = [&](float width, float height, const Colour& colour) {
      const Vector3 along = (to - from).Normalised(), side(-along.Z * width / 2, 0, along.X * width / 2),
                    up(0, height, 0);
      const Vector3 start = from - along * (width / 2) + up, end = to + along * (width / 2) + up;
      _builder.AddPlate({start - side, end - side, end + side, start + side}, colour);
    };
    const float width = isMain ? 15 : 9;
    band(width + 3, isMain ? 0.12f : 0.1f, _colours.Kerb);
    band(width, isMain ? 0.3f : 0.22f, isMain ? _colours.MainStreet : _colours.Street);
  }

  void AddPark(const std::vector<Vector3>& corners, int x, int y) {
    const Vector3 middle = (corners[0] + corners[1] + corners[2] + corners[3]) / 4;
    std::vector<Vector3> lawn;
    for (const Vector3& corner : corners) lawn.push_back(Lerp(corner, middle, 0.16f) + Vector3(0, 0.35f, 0));
    _builder.AddPlate(lawn, _colours.Park);
    for (int i = 0; i < 9; i++) {
      const Vector3 row = Lerp(Lerp(lawn[0], lawn[1], 0.1f + 0.8f * Chance(x, y, 60 + i)),
                               Lerp(lawn[3], lawn[2], 0.1f + 0.8f * Chance(x, y, 60 + i)),
                               0.1f + 0.8f * Chance(x, y, 70 + i));
      AddTree(row, 3 + 2.5f * Chance(x, y, 80 + i));
    }
  }

  void AddTree(Vector3 foot, float size) {
    const Engine::Skin crown(Lerp(_colours.Tree, {1, 1, 0.7f, 1}, 0.2f), _colours.Tree);
    _builder.AddCone(foot, foot + Vector3(0, size * 1.4f, 0), size * 0.16f, Hex(0x7A5A40), 5);
    _builder.AddBall(foot + Vector3(0, size * 1.45f, 0), {size * 0.62f, size * 0.75f, size * 0.62f}, crown,
                     8);
  }

  void AddPond(Vector3 middle, int x, int y) {
    std::vector<Vector3> shore, bank;
    for (int i = 0; i < 14; i++) {
      const float angle = i * 0.4488f, radius = _side * (0.28f + 0.08f * Chance(x, y, 90 + i));
      const Vector3 way(std::cos(angle) * radius, 0, std::sin(angle) * radius);
      shore.push_back(middle + way + Vector3(0, 0.5f, 0));
      bank.push_back(middle + way * 1.12f + Vector3(0, 0.4f, 0));
    }
    _builder.AddPlate(bank, _colours.Park);
    _builder.AddPlate(shore, _colours.Water);
  }

  const MapTile _tile;
  const float _side;
  const TownColours& _colours;
  Engine::MeshBuilder _builder;
};

}  // namespace

const TownColours TownColours::DAY{Hex(0xA8D08A), Hex(0xFFF6DF), Hex(0xFFE0A3), Hex(0xC9B991),
                                   Hex(0x7DBB62), Hex(0x63BFE8), Hex(0xE9E4DC), Hex(0xE39A78),
                                   Hex(0x4E9A4C), Hex(0x4FA8E8), Hex(0xCDEBFA)};
const TownColours TownColours::DUSK{Hex(0x8E9A7E), Hex(0xF3D9C0), Hex(0xFFC08A), Hex(0x9C8373),
                                    Hex(0x6E9160), Hex(0x7E8FD0), Hex(0xD9B8B0), Hex(0xA8656B),
                                    Hex(0x55794F), Hex(0x4A4590), Hex(0xF6B48C)};
const TownColours TownColours::NIGHT{Hex(0x2E5660), Hex(0x8FB3C4), Hex(0xE9C77B), Hex(0x27424F),
                                     Hex(0x2A6A5C), Hex(0x2C5FA0), Hex(0x56718F), Hex(0x3E5376),
                                     Hex(0x2B6653), Hex(0x0B1738), Hex(0x2F4F7C)};

TownBlock Town::KindOf(const MapTile& tile) {
  const float chance = Chance(tile.X, tile.Y, 3);
  return chance < 0.16f ? TownBlock::Park : chance < 0.22f ? TownBlock::Pond : TownBlock::Houses;
}

Engine::Vector3 Town::PointIn(const MapTile& tile, float east, float north) {
  return Lerp(Lerp(CrossingOf(tile, 0, 0), CrossingOf(tile, 1, 0), east),
              Lerp(CrossingOf(tile, 0, 1), CrossingOf(tile, 1, 1), east), north);
}

Engine::Ptr<Engine::Mesh> Town::Build(const MapTile& tile, float side, const TownColours& colours) {
  return BlockBuilder(tile, side, colours).Build();
}

}  // namespace Zal
