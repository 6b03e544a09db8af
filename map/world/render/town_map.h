// The map kit: draws the town around a place, block by block, and tells of each block that it makes. It is slow to
// nobody: a few blocks are made in each frame, the nearest first.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "map/geo/map_projection.h"
#include "map/town/town.h"

namespace Zal {

class TownMap : public Engine::Component {
 public:
  static constexpr float SIGHT = 620;  // metres; what lies farther away isn't there

  // What is painted in one colour. Later modifiers count.
  struct Layer {
    std::string Name;
    Engine::Colour TownColours::* Colour;
    std::vector<Engine::Colour> Modifiers;
  };

  // Places the origin in the middle of the scene, and forgets what was drawn around another one.
  void Initialize(const OrvLatLng& origin, int32_t zoom);
  const MapProjection& Projection() const { return _projection; }
  // Draws everything within sight of a position of the scene.
  void LoadAround(Engine::Vector3 middle);
  bool IsComplete() const { return _missing.empty(); }

  // Blocks that are there are painted anew with the next load.
  std::vector<Layer>& Layers() { return _layers; }
  void MarkAsChanged() { _isPaintedAnew = true; }

  float Zoom = 15.7f;

  Engine::Event<> Initialized;
  Engine::Event<> LoadStarted, Loaded;
  Engine::Event<Engine::SceneObject&> BlockCreated;

 private:
  using Column = int32_t;
  using Row = int32_t;

  void OnFrame() override;
  void AddBlock(const MapTile& tile);
  void RemoveBlocks();
  void Clear(const Clearing& clearing);
  Engine::Ptr<Engine::Mesh> Build(const MapTile& tile) const;
  Engine::Vector3 PositionOf(const MapTile& tile) const;
  float SideOf(const MapTile& tile) const;  // in metres
  TownColours Colours() const;
  static std::vector<Layer> AllLayers();

  MapProjection _projection;
  std::map<std::pair<Column, Row>, Engine::Ref<Engine::SceneObject>> _blocks;
  std::vector<MapTile> _missing;  // the nearest last
  std::vector<Layer> _layers = AllLayers();
  bool _isPaintedAnew = false;
  Clearing _clearing;
};

}  // namespace Zal
