// Brings the creatures and the raids of running live events to the map. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/events/radar_events.h"
#include "data/records/map/radar_bucket.h"

namespace Zal {

class EventSpawns : public ComponentSingleton<EventSpawns> {
 public:
  // The bucket of this name, made of the events that add a creature to it; none when there is none.
  static Ptr<IRadarBucket> convertGlimraEventToRadarBucket(const std::vector<Ptr<RadarBucketEvent>>& events,
                                                           const std::string& bucketName,
                                                           Continent continent);

 private:
  void OnCreated() override;
  static void Update();
};

}  // namespace Zal
