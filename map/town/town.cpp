#include "map/town/town.h"

#include <numbers>

#include "engine/rendering/mesh_builder.h"
#include "map/town/town_models.h"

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
  BlockBuilder(const MapTile& tile, float side, const TownColours& colours, const Clearing& clearing,
               std::vector<TownThing>* things = nullptr)
      : _tile(tile),
        _side(side),
        _colours(colours),
        _chance(tile),
        _models(_builder, colours, _chance, clearing, things) {}

  Engine::Ptr<Engine::Mesh> Build() {
    const Plot block{{Crossing(0, 0), Crossing(1, 0), Crossing(1, 1), Crossing(0, 1)}};
    const Quarter quarter = ChooseQuarter();
    _ground = GroundOf(quarter);
    _models.AddGround(block, 0, _ground);
    AddGrain(block.Part(0.06f, 0.06f, 0.94f, 0.94f), 0.05f, _ground, 42);
    AddStreet(block.Corners[0], block.Corners[1], IsMain(_tile.Y + 1));
    AddStreet(block.Corners[0], block.Corners[3], IsMain(_tile.X));
    const Plot inside = block.Part(0.18f, 0.18f, 0.82f, 0.82f);
    switch (quarter) {
      case Quarter::Park:
        AddPark(block.Part(0.1f, 0.1f, 0.9f, 0.9f));
        break;
      case Quarter::Pond:
        AddPond(block);
        break;
      case Quarter::Village:
        AddVillage(inside);
        break;
      case Quarter::City:
        AddCity(inside);
        break;
      case Quarter::Square:
        AddSquare(inside);
    }
    return _builder.Build("Block");
  }

 private:
  enum class Quarter { Park, Pond, Village, City, Square };

  Vector3 Crossing(int east, int north) const { return CrossingOf(_tile, east, north) * _side; }

  Quarter ChooseQuarter() {
    const TownBlock kind = Town::KindOf(_tile);
    if (kind != TownBlock::Houses) return kind == TownBlock::Park ? Quarter::Park : Quarter::Pond;
    const float chance = _chance();
    return chance < 0.55f ? Quarter::Village : chance < 0.82f ? Quarter::City : Quarter::Square;
  }

  Colour GroundOf(Quarter quarter) const {
    if (quarter <= Quarter::Pond) return _colours.Park;
    return quarter == Quarter::Square ? Lerp(_colours.Street, _colours.Kerb, 0.3f) : _colours.Ground;
  }

  // Specks that are a little lighter, and a few darker ones: nothing is quite smooth. They have a chance of their own, and
  // change nothing else.
  void AddGrain(const Plot& plot, float height, const Colour& colour, int count) {
    constexpr float LIGHT = 0.12f, DARK = 0.08f;
    TownChance chance({_tile.Y, _tile.X + count, _tile.Zoom});
    for (int i = 0; i < count; i++) {
      const Vector3 middle = plot.At(chance(), chance()) + Vector3(0, height, 0);
      const float size = chance.Between(0.7f, 1.9f), turn = chance.Between(0, 6.28f);
      const auto corner = [&](float angle) {
        return middle + Vector3(std::cos(turn + angle), 0, std::sin(turn + angle)) * size;
      };
      _builder.AddPlate({corner(0), corner(2.3f), corner(4.1f)}, chance.Is(0.85f)
                                                                     ? Lerp(colour, {1, 1, 0.9f, 1}, LIGHT)
                                                                     : Lerp(colour, {0, 0, 0, 1}, DARK));
    }
  }

  // --- Streets

  static Plot Band(Vector3 from, Vector3 to, float width, float height) {
    const Vector3 along = (to - from).Normalised(), side = Vector3(along.Z, 0, -along.X) * (width / 2),
                  up(0, height, 0);
    return {{from + side + up, to + side + up, to - side + up, from - side + up}};
  }

  void AddStreet(Vector3 from, Vector3 to, bool isMain) {
    const float width = isMain ? 15 : 9, height = isMain ? 0.3f : 0.22f;
    const Vector3 along = (to - from).Normalised(), corner = along * (width / 2);
    _models.AddGround(Band(from - corner, to + corner, width + 3, isMain ? 0.12f : 0.1f), 0, _colours.Kerb);
    _models.AddGround(Band(from - corner, to + corner, width, height), 0,
                      isMain ? _colours.MainStreet : _colours.Street);
    AddGrain(Band(from + corner, to - corner, width * 0.8f, height + 0.03f), 0,
             isMain ? _colours.MainStreet : _colours.Street, isMain ? 12 : 8);
    AddMarks(from, to, width, isMain);
    const Vector3 side = Vector3(along.Z, 0, -along.X) * (width / 2 + 1.5f);
    for (int i = 0; i < (isMain ? 3 : 2); i++)
      _models.AddLamp(Lerp(from, to, isMain ? 0.25f + 0.25f * i : 0.3f + 0.4f * i) + (i % 2 ? side : -side));
  }

  // A broken line along the middle of main streets, and zebra crossings at the ends of all.
  void AddMarks(Vector3 from, Vector3 to, float width, bool isMain) {
    constexpr int DASHES = 7, STRIPES = 4;
    const Colour colour = Lerp(isMain ? _colours.MainStreet : _colours.Street, _colours.Kerb, 0.4f);
    const auto at = [&](float share) { return Lerp(from, to, share); };
    for (int i = 0; isMain && i < DASHES; i++)
      _models.AddGround(Band(at(0.21f + 0.09f * i), at(0.25f + 0.09f * i), 0.9f, 0.4f), 0, colour);
    for (const float share : {0.13f, 0.84f}) {
      const Plot crossing = Band(at(share), at(share + 0.03f), width, 0.4f);
      for (int i = 0; i < STRIPES; i++)
        _models.AddGround(crossing.Part(0, (i + 0.25f) / STRIPES, 1, (i + 0.75f) / STRIPES), 0, colour);
    }
  }

  // --- What is between them

  // Cottages with gardens around a green, and hedges along the streets.
  void AddVillage(const Plot& plot) {
    for (const Plot& hedge :
         {plot.Part(-0.06f, -0.06f, 0.44f, -0.03f), plot.Part(0.56f, -0.06f, 1.06f, -0.03f),
          plot.Part(-0.06f, -0.03f, -0.03f, 1.06f), plot.Part(1.03f, -0.03f, 1.06f, 1.06f)}) {
      _models.AddHedge(hedge);
    }
    constexpr int LOTS = 3;
    for (int i = 0; i < LOTS * LOTS; i++) {
      const float west = float(i % LOTS) / LOTS, south = float(i / LOTS) / LOTS;
      const Plot lot = plot.Part(west, south, west + 1.0f / LOTS, south + 1.0f / LOTS);
      if (i == LOTS * LOTS / 2 || _chance.Is(0.1f)) {
        for (int k = 0; k < 2; k++)
          _models.AddTree(lot.At(_chance.Between(0.2f, 0.8f), 0.25f + 0.5f * k), 4.5f);
        continue;
      }
      const float width = _chance.Between(0.66f, 0.86f), depth = _chance.Between(0.56f, 0.76f);
      const float left = _chance() * (1 - width), low = _chance() * (1 - depth);
      _models.AddCottage(lot.Part(left, low, left + width, low + depth), _ground);
    }
  }

  // High houses around a yard with trees.
  void AddCity(const Plot& plot) {
    constexpr int LOTS = 2;
    for (int i = 0; i < LOTS * LOTS; i++) {
      const float width = _chance.Between(0.36f, 0.47f), depth = _chance.Between(0.34f, 0.45f);
      const float west = i % LOTS ? 1 - width : 0, south = i / LOTS ? 1 - depth : 0;
      _models.AddTower(plot.Part(west, south, west + width, south + depth),
                       5.2f * int(_chance.Between(1.5f, 3.99f)), _ground);
    }
    for (int i = 0; i < 5; i++)
      _models.AddTree(plot.At(i < 3 ? 0.5f : 0.3f + 0.4f * (i - 3), i < 3 ? 0.25f * (i + 1) : -0.08f), 3.4f);
  }

  // A fountain and a market, with a church or houses behind them.
  void AddSquare(const Plot& plot) {
    _models.AddFountain(plot.At(0.42f, 0.34f), 5.5f);
    for (int i = 0; i < 3; i++)
      _models.AddStall(plot.Part(0.82f, 0.08f + 0.18f * i, 0.95f, 0.2f + 0.18f * i));
    for (int i = 0; i < 4; i++) _models.AddTree(plot.At(0.06f, 0.06f + 0.17f * i), 3.2f);
    if (_chance.Is(0.5f)) return _models.AddChurch(plot.Part(0.1f, 0.62f, 0.9f, 1), _ground);
    for (int i = 0; i < 3; i++)
      _models.AddCottage(plot.Part(0.34f * i, 0.68f, 0.34f * i + 0.28f, 0.98f), _ground);
  }

  void AddPark(const Plot& lawn) {
    // Two paths cross.
    const Colour path = Lerp(_colours.Park, _colours.Street, 0.6f);
    const float east = _chance.Between(0.3f, 0.7f), north = _chance.Between(0.3f, 0.7f);
    _models.AddGround(Band(lawn.At(0, 1 - north), lawn.At(1, north), 3.4f, 0.45f), 0, path);
    _models.AddGround(Band(lawn.At(1 - east, 0), lawn.At(east, 1), 3.4f, 0.45f), 0, path);
    for (int i = 0; i < 18; i++) {
      const float x = _chance.Between(0.04f, 0.96f), z = _chance.Between(0.04f, 0.96f);
      if (i % 3 == 2) {
        AddFlowers(lawn.At(x, z));
      } else {
        _models.AddTree(lawn.At(x, z), _chance.Between(3.5f, 6.5f));
      }
    }
  }

  void AddFlowers(Vector3 middle) {
    const Colour petals = Lerp(_chance.Is(0.5f) ? _colours.Roof : _colours.MainStreet, _colours.Wall, 0.3f);
    const float radius = _chance.Between(2, 3.5f);
    if (_colours.Snow.A > 0) return;
    _builder.AddDisc(middle + Vector3(0, 0.5f, 0), radius, petals, Lerp(petals, _colours.Park, 0.5f), 7);
  }

  void AddPond(const Plot& block) {
    constexpr int CORNERS = 14;
    const Vector3 middle = block.At(0.5f, 0.5f);
    std::vector<Vector3> shore{middle + Vector3(0, 0.5f, 0)}, bank, sand;
    for (int i = 0; i <= CORNERS; i++) {
      const float angle = float(i % CORNERS) * 2 * std::numbers::pi_v<float> / CORNERS;
      const float radius = _side * (i == CORNERS ? 0 : _chance.Between(0.28f, 0.36f));
      const Vector3 way =
          i == CORNERS ? shore[1] - shore[0] : Vector3(std::cos(angle) * radius, 0, std::sin(angle) * radius);
      shore.push_back(shore[0] + way);
      bank.push_back(middle + way * 1.22f + Vector3(0, 0.35f, 0));
      sand.push_back(middle + way * 1.08f + Vector3(0, 0.42f, 0));
    }
    _builder.AddPlate(sand, Lerp(_colours.MainStreet, _colours.Park, 0.25f));
    _builder.AddPlate(shore, Lerp(_colours.Water, _colours.Sky, 0.35f),
                      Lerp(_colours.Water, {1, 1, 1, 1}, 0.22f));
    AddGrain(block.Part(0.34f, 0.34f, 0.66f, 0.66f), 0.54f, Lerp(_colours.Water, {1, 1, 1, 1}, 0.2f), 14);
    for (int i = 0; i < 4; i++) {
      const Vector3 edge = shore[size_t(1 + _chance() * CORNERS)],
                    leaf = Lerp(middle, edge, _chance.Between(0.55f, 0.85f)) + Vector3(0, 0.6f, 0);
      _builder.AddDisc(leaf, _chance.Between(1.4f, 2.6f), _colours.Tree, _colours.Park, 6);
    }
    for (int i = 0; i < 5; i++) _models.AddTree(bank[size_t(_chance() * CORNERS)], _chance.Between(2.6f, 4));
  }

  const MapTile _tile;
  const float _side;
  const TownColours& _colours;
  TownChance _chance;
  Colour _ground;
  Engine::MeshBuilder _builder;
  TownModels _models;
};

}  // namespace

const TownColours TownColours::DAWN{.Ground = Hex(0xB4CFA0),
                                    .Street = Hex(0xF8E6DC),
                                    .MainStreet = Hex(0xFFD2B4),
                                    .Kerb = Hex(0xCDB3A6),
                                    .Park = Hex(0x8CBF86),
                                    .Water = Hex(0x86B9E6),
                                    .Wall = {1.2f, 1.06f, 1, 1},
                                    .Roof = Hex(0xE88F86),
                                    .Tree = Hex(0x5E9E72),
                                    .Sky = Hex(0x8FB6EA),
                                    .Haze = Hex(0xFFD9CF),
                                    .Window = Hex(0x8C9CC0),
                                    .Light = Hex(0xFFE3A6),
                                    .Glow = Hex(0xFFE3A6, 0),
                                    .Snow = Hex(0xF6EFF8, 0)};
const TownColours TownColours::DAY{.Ground = Hex(0xA4D67C),
                                   .Street = Hex(0xF7EEDA),
                                   .MainStreet = Hex(0xFFD88C),
                                   .Kerb = Hex(0xCBBB92),
                                   .Park = Hex(0x74C058),
                                   .Water = Hex(0x4FBDF0),
                                   .Wall = {1.22f, 1.14f, 1.02f, 1},
                                   .Roof = Hex(0xF0825E),
                                   .Tree = Hex(0x46A04A),
                                   .Sky = Hex(0x4FA8E8),
                                   .Haze = Hex(0xCDEBFA),
                                   .Window = Hex(0x7FA8C4),
                                   .Light = Hex(0x9CC6DC),
                                   .Glow = Hex(0xFFE3A6, 0),
                                   .Snow = Hex(0xFFFFFF, 0)};
const TownColours TownColours::DUSK{.Ground = Hex(0xA3AA70),
                                    .Street = Hex(0xF2CDB0),
                                    .MainStreet = Hex(0xFFBE85),
                                    .Kerb = Hex(0x9C7F70),
                                    .Park = Hex(0x7C9F5C),
                                    .Water = Hex(0x7A83D6),
                                    .Wall = {1.15f, 0.9f, 0.78f, 1},
                                    .Roof = Hex(0xCC6660),
                                    .Tree = Hex(0x5A7D48),
                                    .Sky = Hex(0x4A4590),
                                    .Haze = Hex(0xFBAF88),
                                    .Window = Hex(0x6A5A78),
                                    .Light = {1.95f, 1.38f, 0.62f, 1},
                                    .Glow = Hex(0xFFC46A, 0.35f),
                                    .Snow = Hex(0xD9BCCB, 0)};
const TownColours TownColours::NIGHT{.Ground = Hex(0x2B5A5E),
                                     .Street = Hex(0x6C83B4),
                                     .MainStreet = Hex(0x8C86BE),
                                     .Kerb = Hex(0x2A3F5C),
                                     .Park = Hex(0x2A6E5C),
                                     .Water = Hex(0x2F62C0),
                                     .Wall = Hex(0x6E7CB0),
                                     .Roof = Hex(0x5A4C8E),
                                     .Tree = Hex(0x2C7560),
                                     .Sky = Hex(0x0E1440),
                                     .Haze = Hex(0x2E3F82),
                                     .Window = Hex(0x35406E),
                                     .Light = {2.1f, 1.45f, 0.62f, 1},
                                     .Glow = Hex(0xFFC86E, 0.62f),
                                     .Snow = Hex(0x8095CF, 0)};

const std::array<TownColours::Layer, 13> TownColours::LAYERS = {{{"ground", &TownColours::Ground},
                                                                 {"street", &TownColours::Street},
                                                                 {"main street", &TownColours::MainStreet},
                                                                 {"kerb", &TownColours::Kerb},
                                                                 {"park", &TownColours::Park},
                                                                 {"water", &TownColours::Water},
                                                                 {"wall", &TownColours::Wall},
                                                                 {"roof", &TownColours::Roof},
                                                                 {"forest", &TownColours::Tree},
                                                                 {"window", &TownColours::Window},
                                                                 {"light", &TownColours::Light},
                                                                 {"glow", &TownColours::Glow},
                                                                 {"snow", &TownColours::Snow}}};

TownBlock Town::KindOf(const MapTile& tile) {
  const float chance = Chance(tile.X, tile.Y, 3);
  return chance < 0.16f ? TownBlock::Park : chance < 0.22f ? TownBlock::Pond : TownBlock::Houses;
}

Engine::Vector3 Town::PointIn(const MapTile& tile, float east, float north) {
  return Lerp(Lerp(CrossingOf(tile, 0, 0), CrossingOf(tile, 1, 0), east),
              Lerp(CrossingOf(tile, 0, 1), CrossingOf(tile, 1, 1), east), north);
}

Engine::Ptr<Engine::Mesh> Town::Build(const MapTile& tile, float side, const TownColours& colours,
                                      const Clearing& clearing) {
  return BlockBuilder(tile, side, colours, clearing).Build();
}

Engine::Ptr<Engine::Mesh> Town::BuildApart(const MapTile& tile, float side, const TownColours& colours,
                                           std::vector<TownThing>& things) {
  return BlockBuilder(tile, side, colours, {}, &things).Build();
}

bool Clearing::Holds(Vector3 place, float margin) const {
  if (Radius <= 0) return false;
  const auto flat = [](Vector3 way) { return Vector3(way.X, 0, way.Z); };
  const Vector3 way = flat(Eye - Target), toPlace = flat(place - Target);
  const float along = Engine::Clamp01(toPlace.Dot(way) / std::max(way.Dot(way), 1.0f));
  return (toPlace - way * along).Length() < Radius + margin;
}

}  // namespace Zal
