// Where the places of a map stand, and how the ways lead from one to another. Both are computed from how many there are, or
// from which leads to which, so that no map needs to be drawn; the same places with the same seed always give the same map. X
// leads to the right, Z ahead, in metres.
#pragma once
#include <string_view>
#include <vector>

#include "engine/math/vector.h"

namespace Zal {

struct NodeMapPlan {
  struct Way {
    size_t From, To;
  };
  std::vector<Engine::Vector3> Places;
  std::vector<Way> Ways;

  // One way that winds through all places.
  static NodeMapPlan MakeTrail(size_t places, std::string_view seed);
  // Ways that part and meet again: for each place, those to which it leads. The first one is the beginning, and no way leads
  // back.
  static NodeMapPlan MakeBranches(const std::vector<std::vector<size_t>>& next, std::string_view seed);

  // Ways leave and reach their places straight ahead; the share runs from 0 to 1.
  Engine::Vector3 PointOn(const Way& way, float share) const;
  // From a point to the nearest place or way.
  float DistanceTo(Engine::Vector3 point) const;
  struct Area {
    float Left, Right, Near, Far;
  };
  Area Bounds() const;
};

}  // namespace Zal
