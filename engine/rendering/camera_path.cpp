#include "engine/rendering/camera_path.h"

#include "engine/scene/world.h"

namespace Engine {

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
