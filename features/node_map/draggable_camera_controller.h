// The camera of a map with one trail: it rides along the trail, and a finger drags the land under it. Places on the trail are
// the numbers of its nodes; 1.5 lies midway between the second and the third.
#pragma once
#include <functional>

#include "engine/rendering/camera.h"
#include "engine/rendering/camera_path.h"
#include "features/node_map/land_drag.h"
#include "features/node_map/node_map_plan.h"

namespace Zal {

class DraggableCameraController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // While the map isn't interactive, drags don't move it.
  void Init(const NodeMapPlan& trail, std::function<bool()> isInteractive);
  // It glides there, or is there at once. Beyond the ends of the trail, it stays at them.
  enum class Move { Glide, Jump };
  void MoveCameraToPosition(float place, Move how = Move::Glide);
  float Position() const { return _rider->Place; }
  float MaxScrollingDistance() const;

 private:
  void OnFrame() override;

  Engine::Ref<Engine::CameraPath> _path;
  Engine::Ref<Engine::PathRider> _rider;
  Engine::Ref<Engine::Camera> _camera;
  std::function<bool()> _isInteractive;
  float _scrollingSpeed = 1;  // of the land, compared with the finger
  LandDrag _drag;
};

}  // namespace Zal
