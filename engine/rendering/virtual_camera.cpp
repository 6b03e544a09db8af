#include "engine/rendering/virtual_camera.h"

namespace Engine {

float CameraPath::PlaceAtDistance(float distance) const {
  if (Points.size() < 2) return distance;
  for (size_t i = 1; i < Points.size(); i++) {
    const float length = (Points[i] - Points[i - 1]).Length();
    if (distance < length) return float(i - 1) + std::max(distance, 0.0f) / length;
    distance -= length;
  }
  return float(Points.size() - 1);
}

}  // namespace Engine
