#include "engine/rendering/virtual_camera.h"

#include "engine/scene/world.h"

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

Vector3 CameraPath::PointAt(float place) const {
  if (Points.empty()) return Owner().Position();
  const float inside = Clamp(place, 0, float(Points.size() - 1));
  const auto before = static_cast<size_t>(inside);
  const size_t after = std::min(before + 1, Points.size() - 1);
  return Owner().ToWorld(Lerp(Points[before], Points[after], inside - float(before)));
}

void PathRider::OnLateFrame() {
  if (!Path) return;
  constexpr float ALMOST_THERE = 0.01f;  // the share of the way that is left after these seconds
  const float left = ZDamping > 0 ? std::pow(ALMOST_THERE, GetWorld().Clock.Delta() / ZDamping) : 0;
  _seenPlace = Place + (_seenPlace - Place) * left;
  Owner().SetPosition(Path->PointAt(_seenPlace));
}

}  // namespace Engine
