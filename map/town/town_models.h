// What stands in the town: houses, trees, lamps. Each is put together from few pieces, since there are thousands.
#pragma once
#include <array>

#include "engine/rendering/mesh_builder.h"
#include "map/town/town.h"

namespace Zal {

// Numbers from 0 to 1, the same for a block each time.
class TownChance {
 public:
  explicit TownChance(const MapTile& tile)
      : _state(uint32_t(tile.X) * 73856093u ^ uint32_t(tile.Y) * 19349663u) {}
  float operator()();
  float Between(float low, float high) { return low + (high - low) * (*this)(); }
  bool Is(float share) { return (*this)() < share; }

 private:
  uint32_t _state;
};

// A piece of ground between four corners: south-west, south-east, north-east, north-west.
struct Plot {
  std::array<Engine::Vector3, 4> Corners;

  Engine::Vector3 At(float east, float north) const;
  Plot Part(float west, float south, float east, float north) const {
    return {{At(west, south), At(east, south), At(east, north), At(west, north)}};
  }
  Plot Raised(float height) const;
  std::vector<Engine::Vector3> Outline() const { return {Corners.begin(), Corners.end()}; }
};

class TownModels {
 public:
  // Houses, trees, stalls and lamps within the clearing are left out, and all else is as it would be. Who gives a list
  // for things gets them there.
  TownModels(Engine::MeshBuilder& builder, const TownColours& colours, TownChance& chance,
             const Clearing& clearing, std::vector<TownThing>* things = nullptr)
      : _builder(&builder), _colours(colours), _chance(chance), _clearing(clearing), _things(things) {}

  void AddGround(const Plot& plot, float height, const Engine::Colour& colour) {
    _builder->AddPlate(plot.Raised(height).Outline(), colour);
  }
  // With a pitched roof. The shadow falls on ground of this colour.
  void AddCottage(const Plot& plot, const Engine::Colour& ground);
  // With something on its flat roof.
  void AddTower(const Plot& plot, float height, const Engine::Colour& ground);
  void AddChurch(const Plot& plot, const Engine::Colour& ground);
  void AddTree(Engine::Vector3 foot, float size);
  void AddHedge(const Plot& plot);
  void AddFountain(Engine::Vector3 middle, float radius);
  void AddStall(const Plot& plot);
  void AddLamp(Engine::Vector3 foot);

 private:
  // They draw on chance also where nobody sees them.
  template <class Add>
  void PutAt(Engine::Vector3 place, Add add) {
    Engine::MeshBuilder apart;
    Engine::MeshBuilder* const builder = _builder;
    const bool isUnseen = _clearing.Holds(place), isThing = _things && builder == _ground;
    if (isUnseen || isThing) _builder = &apart;
    add();
    _builder = builder;
    if (isThing && !isUnseen) KeepThing(place, apart);
  }
  void KeepThing(Engine::Vector3 foot, Engine::MeshBuilder& model);
  void AddShadow(const Plot& plot, float height, const Engine::Colour& ground);
  void AddWalls(const Plot& plot, float height, const Engine::Colour& wall, const Engine::Colour& top);
  void AddWindows(Engine::Vector3 from, Engine::Vector3 to, float height);
  // A garden, a pool, solar panels, or where the lift ends.
  void AddRoofTop(const Plot& roof, const Engine::Colour& wall);
  // Slopes to a ridge along the longer side.
  void AddPitchedRoof(const Plot& eaves, float height, const Engine::Colour& colour);
  Engine::Colour AnyRoof();
  // What lies open to the sky, with the snow on it.
  Engine::Colour Snowy(const Engine::Colour& colour) const {
    return Lerp(colour, _colours.Snow.WithAlpha(colour.A), 0.9f * _colours.Snow.A);
  }
  void AddBareTree(Engine::Vector3 foot, float size);

  Engine::MeshBuilder* _builder;
  const TownColours& _colours;
  TownChance& _chance;
  const Clearing _clearing;
  std::vector<TownThing>* _things;
  Engine::MeshBuilder* const _ground = _builder;  // trees on a roof go with their house
};

}  // namespace Zal
