// A finger that drags the level ground of a map, which stays under it. The same drag always moves the land as far, however many
// frames it takes.
//
//   _target = _target - _drag.Follow(*_camera, IsInteractive());    // in each frame
#pragma once
#include "engine/rendering/camera.h"

namespace Zal {

class LandDrag {
 public:
  // How far it has moved the land since the last frame. While the map isn't free, that is nothing, and no drag begins.
  Engine::Vector3 Follow(const Engine::Camera& camera, bool isFree);

 private:
  bool _isHeld = false, _isDragging = false;
  Engine::Vector2 _finger;
};

}  // namespace Zal
