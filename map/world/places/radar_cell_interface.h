// What the manager of the map's places needs of a large map cell. The cell decides what stands at its places; it makes
// that, and takes it away.
#pragma once
#include <functional>

#include "features/forward.h"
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

// Makes a cell and fills it. Whoever has cells says how: world.Get<RadarCellMaker>().Make = ...
struct RadarCellMaker {
  std::function<Engine::Ptr<IRadarCell>(const IRadarCell::LocationMap& places, uint64_t cellId)> Make;
  // Cells want to hear what players left: without sanctuaries, nobody asks for it.
  bool HasSanctuaries = false;
};

}  // namespace Zal
