// The model of the room in which players without a phone see their creatures: floor, walls, a window that lights it, and some
// furniture. Its light is painted on, so that it stays as it is whatever lights the scene. One unit is a metre.
#pragma once
#include <vector>

#include "engine/core/ptr.h"
#include "engine/math/vector.h"
#include "engine/rendering/mesh.h"
#include "platform/ar/ar_service.h"

namespace Zal {

struct RoomShape {
  // Half of the width, the ends in front and behind, and the height.
  static constexpr float SIDE = 3.4f, FRONT = 5.2f, BACK = -3.6f, HEIGHT = 2.75f;
  // Towards the sun, which shines in by the window.
  static constexpr Engine::Vector3 LIGHT{-0.72f, 0.62f, -0.3f};

  static Engine::Ptr<Engine::Mesh> Make();
  // Whether somebody can stand there.
  static bool IsFree(float x, float z);
  // Points on the floor, where nothing stands, as a camera would recognise them.
  static std::vector<Engine::Vector3> Features();
  // The floor, and what one could put things on.
  static std::vector<ArPlane> Planes();
};

}  // namespace Zal
