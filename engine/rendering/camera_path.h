// A way that a camera rides along.
#pragma once
#include <vector>

#include "engine/scene/component.h"

namespace Engine {

// Leads through points given relative to its object. Places on it count points:
// 1.5 lies midway between the second and the third one.
class CameraPath : public Component {
 public:
  void Describe(Fields& fields) override { fields("_points", Points); }
  std::vector<Vector3> Points;

  // Where a place lies in the world; beyond the ends, the ends do. The object itself without points.
  Vector3 PointAt(float place) const;
};

// Keeps its object on a path, with what hangs below it: a camera, say.
class PathRider : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_path", Path);
    fields("_place", Place);
    fields("_zDamping", ZDamping);
  }
  Ref<CameraPath> Path;
  float Place = 0;
  // Seconds that the object takes to catch up along the path.
  float ZDamping = 1;
  // Leaves no way to catch up with.
  void JumpToPlace() { _seenPlace = Place; }

 private:
  void OnLateFrame() override;
  float _seenPlace = 0;
};

}  // namespace Engine
