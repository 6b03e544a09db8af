// What the manager of the map's places needs of a large map cell. The cell decides what stands at its places; it makes
// that, and takes it away.
#pragma once
#include <functional>
#include <set>

#include "features/forward.h"
#include "map/geo/orv_lat_lng.h"
#include "map/world/places/playable_location_wrapper.h"

namespace Zal {

class IRadarCell : public Engine::Object {
 public:
  using LocationMap = PlayableLocationCollectionWrapper::LocationMap;

  virtual const LocationMap& CellPointCollection() const = 0;

  // What stands in the small cells is there only while the player is near.
  virtual void CreateShortRangeCell() = 0;
  virtual void ClearShortRangeCell() = 0;
  // Takes everything away, for good or to begin anew.
  virtual void ClearCell() = 0;
  virtual void ClearAndReloadCell() = 0;

  virtual void VipStatusChanged() = 0;
  virtual void PointOfInterestEventStarted(const Engine::Ptr<IPointOfInterestEvent>& event) = 0;
  virtual void PointOfInterestEventEnd(const Engine::Ptr<IPointOfInterestEvent>& event) = 0;
  // What players left in the cell.
  virtual void SetStorage(const std::vector<OrvexNet::Geoloc::StorageEntry>& storages) = 0;
};

// What players leave in a large cell: its sanctuaries. They stay when the cell is filled anew.
class ICellSanctuaries : public Engine::Object {
 public:
  virtual void SetStorage(const std::vector<OrvexNet::Geoloc::StorageEntry>& storages) = 0;
  virtual void Clear() = 0;
};

// Makes a cell and fills it. Whoever has cells says how: world.Get<RadarCellMaker>().Make = ...
struct RadarCellMaker {
  std::function<Engine::Ptr<IRadarCell>(const IRadarCell::LocationMap& places, uint64_t cellId)> Make;
  // The same for a cell's sanctuaries. Without them, nobody asks what players left.
  std::function<Engine::Ptr<ICellSanctuaries>(const Engine::Ptr<IRadarCell>& cell, uint64_t cellId)>
      MakeSanctuaries;
  // At which of a large cell's places they stand, by the points' ids. Nothing else large stands there.
  std::function<std::set<uint64_t>(const IRadarCell::LocationMap& places, uint64_t cellId)> FindSanctuaries =
      [](const IRadarCell::LocationMap&, uint64_t) { return std::set<uint64_t>(); };
  // Where they stand around a place, as positions of the map. Known before it has any cells.
  std::function<std::vector<Engine::Vector3>(const OrvLatLng& place)> SanctuariesAround =
      [](const OrvLatLng&) { return std::vector<Engine::Vector3>(); };
  // Where supply drops stand in the cell around a place while no live event changes them. Known before there is a map.
  std::function<std::vector<OrvLatLng>(const OrvLatLng& place)> SupplyDropsOfTown = [](const OrvLatLng&) {
    return std::vector<OrvLatLng>();
  };
};

}  // namespace Zal
