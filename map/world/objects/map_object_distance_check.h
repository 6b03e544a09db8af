// Measures how far an object on the map is from the player, the less often the farther it is. Also works while the
// object is hidden, so that it can come back.
#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "map/world/objects/distance.h"

namespace Zal {

class MapObjectDistanceCheck : public Engine::Component {
 public:
  Distance::Value ObjectDistanceState = Distance::OutOfRange;
  Engine::Event<Distance::Value> RangeChanged;

  // In reach, near or far.
  bool IsInRange() const {
    return ObjectDistanceState == Distance::ShortRange || ObjectDistanceState == Distance::LongRange;
  }
  void RangeStatusChanged(Distance::Value newRangeState);
  // Measures, unless the object is far away and was measured lately.
  void Execute();
  // What a distance from the player means, in square metres.
  static Distance::Value RangeAt(float squaredDistance);

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void UpdateRange();
  float SquaredDistance() const;

  double _sleepUntilTime = 0;
};

}  // namespace Zal
