// The camera of a map whose places lie in all directions: a finger drags the land under it, and a button brings it nearer or
// farther away. It is the scene's main camera.
#pragma once
#include <functional>

#include "engine/rendering/camera.h"
#include "features/node_map/land_drag.h"
#include "features/node_map/node_map_plan.h"

namespace Zal {

class DraggableCameraController2d : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // While the map isn't interactive, drags don't move it.
  void Init(std::function<bool()> isInteractive, const NodeMapPlan::Area& boundaries,
            Engine::Vector3 initialTarget);
  // Brings a point of the land to the middle, also one beyond the boundaries.
  void MoveCameraToPosition(Engine::Vector3 position);
  // The same, but the player sees the way there. A drag ends it.
  void GlideToPosition(Engine::Vector3 position);

  struct ZoomLevel {
    float Distance;  // metres from what it looks at
    std::function<void()> WhenChosen = nullptr;
  };
  // The first one is chosen.
  void SetZoomLevels(std::vector<ZoomLevel> zoomLevels);
  void SwitchCameraZoomDistance();
  // How far a drag moves the land, compared with the finger. For developers.
  float DragMultiplier = 1;

 private:
  void OnFrame() override;
  void OnLateFrame() override;

  Engine::Ref<Engine::Camera> _camera;
  std::function<bool()> _isInteractive;
  NodeMapPlan::Area _boundaries{};
  Engine::Vector3 _target;  // what it looks at
  Engine::Vector3 _goal;    // to which it glides
  std::vector<ZoomLevel> _zoomLevels;
  size_t _currentZoomLevel = 0;
  float _distance = 50;  // glides to that of the zoom level
  LandDrag _drag;
};

}  // namespace Zal
