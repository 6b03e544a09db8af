// Virtual cameras: shots that the real camera can take, as plain state that scenes set and read.
#pragma once
#include <vector>

#include "engine/scene/component.h"

namespace Engine {

class VirtualCamera : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_fieldOfView", FieldOfView);
    fields("_followTarget", FollowTarget);
    fields("_distance", Distance);
  }
  float FieldOfView = 60;
  // What it keeps in view, and from how far.
  Ref<SceneObject> FollowTarget;
  float Distance = 10;
};

// The way that a camera rides along, through points given relative to its object. Places on it count points:
// 1.5 lies midway between the second and the third one.
class CameraPath : public Component {
 public:
  void Describe(Fields& fields) override { fields("_points", Points); }
  std::vector<Vector3> Points;

  // The place at a distance along the path, within its ends. Without two points, places are distances.
  float PlaceAtDistance(float distance) const;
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

// Takes the shot that belongs to the state of an animator.
class StateDrivenCamera : public Component {
 public:
  void Describe(Fields& fields) override { fields("_defaultBlendSeconds", DefaultBlendSeconds); }
  // From one shot to the next.
  float DefaultBlendSeconds = 0.5f;
};

}  // namespace Engine
