// How the player moves the device in his hands. The application reports it; whoever looks through the device's camera
// follows it. world.Get<DeviceMotion>() gives the device's.
#pragma once
#include "engine/math/vector.h"

namespace Engine {

struct DeviceMotion {
  // Set while somebody looks through the camera: until then, nobody turns the device or walks about with it.
  bool IsFollowed = false;
  // Degrees to the right and up since they were last taken.
  Vector2 Turned;
  // Where he walks now: to the right and ahead, each from -1 to 1.
  Vector2 Way;
};

}  // namespace Engine
