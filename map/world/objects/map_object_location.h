// Which place of the map an object stands on, and what brought it there.
#pragma once
#include "engine/scene/component.h"
#include "map/world/places/playable_location_wrapper.h"

namespace Zal {

class RadarCell;

class MapObjectLocation final : public Engine::Component {
 public:
  // Its id is the one in all events and reports about the object.
  Engine::Ptr<PlayableLocationWrapper> LocationEntry;
  // The cell that made the object.
  Engine::Ptr<RadarCell> Cell;
  // The live event, by its tracking id; empty for what is always there.
  std::string EventId;

  std::string LocationId() const { return LocationEntry ? LocationEntry->Id() : ""; }
  void Copy(const MapObjectLocation& other) {
    LocationEntry = other.LocationEntry;
    Cell = other.Cell;
    EventId = other.EventId;
  }
};

}  // namespace Zal
