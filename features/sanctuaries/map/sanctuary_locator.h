// Decides where sanctuaries stand in a large cell of the map: near the middle of each part of it, the same for all
// players. Whoever opened one, and what he left there, comes from the server.
#pragma once
#include "base/values/dictionary.h"
#include "features/sanctuaries/map/sanctuary_controller.h"
#include "map/world/spawns/radar_cell.h"

namespace Zal {

// One sanctuary and its building, whose model comes a moment later.
class SanctuaryBuilding : public Engine::Object {
 public:
  SanctuaryBuilding(Ptr<RadarCell> cell, Ptr<PlayableLocationWrapper> playableLocation,
                    Ptr<SanctuaryObject> data);
  // Begins to load the model.
  static Ptr<SanctuaryBuilding> Create(const Ptr<RadarCell>& cell,
                                       const Ptr<PlayableLocationWrapper>& playableLocation,
                                       const Ptr<SanctuaryObject>& data);
  void SetData(const Ptr<SanctuaryObject>& data);
  const Ptr<PlayableLocationWrapper>& Place() const { return _playableLocation; }
  void Destroy();

 private:
  static std::optional<AssetIdentifier> Model();
  void OnModelLoaded(const Engine::Ref<Engine::SceneObject>& model);

  Ptr<RadarCell> _cell;  // none once it is destroyed
  Ptr<PlayableLocationWrapper> _playableLocation;
  Ptr<SanctuaryObject> _sanctuaryObject;
  Engine::Ref<SanctuaryController> _controller;
};

struct SanctuaryLocator {
  using Places = RadarCell::Places;
  using Buildings = Orvex::Dictionary<uint64_t, Ptr<SanctuaryBuilding>>;  // by the ids of their points

  // Adds a closed sanctuary wherever one belongs and none is.
  static void CreateSanctuaries(uint64_t parentCellId, const Places& cellPlayableLocationList,
                                Buildings& sanctuaries, const Ptr<RadarCell>& radarCell);
  // The points of the places at which they belong.
  static std::set<uint64_t> FindPoints(const Places& cellPlayableLocationList, uint64_t parentCellId);
  // In the large cell around a place of the town and in those beside it, as positions of the map.
  static std::vector<Engine::Vector3> FindAround(const OrvLatLng& place);
  // The one next to the middle of a cell, if there is one in the same small cell.
  static Ptr<PlayableLocationWrapper> FindClosestLocation(const OrvLatLng& cellCenter,
                                                          const Places& cellPlayableLocationList);
  static void CreateSanctuaryAt(const Ptr<PlayableLocationWrapper>& closestLoc,
                                const Ptr<RadarCell>& radarCell, Buildings& existingSanctuaries);
};

// All sanctuaries of a large cell.
class CellSanctuaries : public ICellSanctuaries {
 public:
  CellSanctuaries(const Ptr<RadarCell>& cell, uint64_t cellId) : _cell(cell), _cellId(cellId) {}
  void SetStorage(const std::vector<OrvexNet::Geoloc::StorageEntry>& storages) override;
  void Clear() override;

 private:
  Ptr<PlayableLocationWrapper> FindFreePlace(const RadarCell& cell) const;

  Engine::WeakPtr<RadarCell> _cell;
  uint64_t _cellId;
  SanctuaryLocator::Buildings _buildings;
};

}  // namespace Zal
