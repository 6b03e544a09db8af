#include "map/world/render/town_map.h"

#include <algorithm>

#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "map/geo/geoloc_utils.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr int BLOCKS_PER_FRAME = 6;
constexpr int32_t TILES = 1 << Town::ZOOM;

}  // namespace

void TownMap::Initialize(const OrvLatLng& origin, int32_t zoom) {
  RemoveBlocks();
  _missing.clear();
  _projection = MapProjection(origin);
  Zoom = static_cast<float>(zoom);
  Initialized.Raise();
}

void TownMap::RemoveBlocks() {
  for (const auto& [key, block] : _blocks) {
    if (block) GetWorld().Destroy(*block);
  }
  _blocks.clear();
}

Vector3 TownMap::PositionOf(const MapTile& tile) const {
  return _projection.ToScene(GeolocUtils::CornerOfTile({tile.X, tile.Y + 1, tile.Zoom}));
}

float TownMap::SideOf(const MapTile& tile) const {
  return PositionOf({tile.X, tile.Y - 1, tile.Zoom}).Z - PositionOf(tile).Z;
}

void TownMap::LoadAround(Vector3 middle) {
  LoadStarted.Raise();
  if (std::exchange(_isPaintedAnew, false)) RemoveBlocks();
  const OrvLatLng place = _projection.ToPlace(middle);
  const MapTile here = MapTile::At(place.Lat, place.Lng, Town::ZOOM);
  const float side = (PositionOf({here.X, here.Y - 1, here.Zoom}) - PositionOf(here)).Length();
  const auto distance = [&](const MapTile& tile) {
    return (PositionOf(tile) + Vector3(side / 2, 0, side / 2) - middle).Length();
  };
  std::erase_if(_blocks, [&](const auto& entry) {
    const bool isFar = distance({entry.first.first, entry.first.second, Town::ZOOM}) > SIGHT + 2 * side;
    if (isFar && entry.second) GetWorld().Destroy(*entry.second);
    return isFar;
  });
  const int reach = static_cast<int>(SIGHT / side) + 1;
  std::vector<std::pair<float, MapTile>> missing;
  for (int east = -reach; east <= reach; east++) {
    for (int south = -reach; south <= reach; south++) {
      const MapTile tile{(here.X + east + TILES) % TILES, here.Y + south, Town::ZOOM};
      if (tile.Y < 0 || tile.Y >= TILES || _blocks.contains({tile.X, tile.Y})) continue;
      if (const float way = distance(tile); way < SIGHT + side) missing.emplace_back(way, tile);
    }
  }
  std::ranges::sort(missing, [](const auto& a, const auto& b) { return a.first > b.first; });
  _missing.clear();
  for (const auto& [way, tile] : missing) _missing.push_back(tile);
  if (_missing.empty()) Loaded.Raise();
}

// Blocks that it touches, or that the former one did, are built anew.
void TownMap::Clear(const Clearing& clearing) {
  const Clearing former = std::exchange(_clearing, clearing);
  for (const auto& [place, block] : _blocks) {
    const MapTile tile{place.first, place.second, Town::ZOOM};
    const Vector3 corner = PositionOf(tile);
    const float side = SideOf(tile);
    const Vector3 middle = corner + Vector3(side / 2, 0, side / 2);
    if (block && (former.Holds(middle, side) || clearing.Holds(middle, side)))
      block->Get<Engine::MeshRenderer>()->Mesh = Build(tile);
  }
}

void TownMap::OnFrame() {
  if (const Clearing& wanted = GetWorld().Get<Clearing>(); wanted != _clearing) Clear(wanted);
  if (_missing.empty()) return;
  for (int i = 0; i < BLOCKS_PER_FRAME && !_missing.empty(); i++) {
    AddBlock(_missing.back());
    _missing.pop_back();
  }
  if (_missing.empty()) Loaded.Raise();
}

void TownMap::AddBlock(const MapTile& tile) {
  SceneObject& block = Owner().AddChild("Block");
  block.LocalPosition = PositionOf(tile);
  block.Add<Engine::MeshRenderer>().Mesh = Build(tile);
  _blocks[{tile.X, tile.Y}] = block;
  BlockCreated.Raise(block);
}

Engine::Ptr<Engine::Mesh> TownMap::Build(const MapTile& tile) const {
  return Town::Build(tile, SideOf(tile), Colours(), _clearing.MovedBy(-PositionOf(tile)));
}

std::vector<TownMap::Layer> TownMap::AllLayers() {
  std::vector<Layer> layers;
  for (const auto& [name, colour] : TownColours::LAYERS) layers.push_back({std::string(name), colour, {}});
  return layers;
}

TownColours TownMap::Colours() const {
  TownColours colours = TownColours::DAY;
  for (const Layer& layer : _layers) {
    if (!layer.Modifiers.empty()) colours.*layer.Colour = layer.Modifiers.back();
  }
  return colours;
}

}  // namespace Zal
