#include "map/town/extruder.h"

#include <algorithm>

namespace Zal {

using Engine::Vector3;

namespace {

// By how much a corner's point moves for each metre of width.
Vector3 MoveOutwards(Vector3 before, Vector3 corner, Vector3 after) {
  constexpr float NEARLY_STRAIGHT = 0.015f, SHARPEST = 2;
  const Vector3 back = (before - corner).Normalised(), ahead = (after - corner).Normalised();
  Vector3 bisector(ahead.Z, 0, -ahead.X);
  if ((back + ahead).Length() > NEARLY_STRAIGHT) {
    bisector = (back + ahead).Normalised();
    if (ahead.Z * back.X - back.Z * ahead.X < 0) bisector = -bisector;
  }
  const float share = bisector.Dot(Vector3(-back.Z, 0, back.X).Normalised());
  return bisector * (share > 1 / SHARPEST ? 1 / share : SHARPEST);
}

}  // namespace

Extruder::Outline Extruder::PadEdgeSequence(const Outline& outline) {
  if (outline.size() < 2) return {};
  const Vector3 first = outline.front(), last = outline.back(), second = outline[1],
                lastButOne = outline[outline.size() - 2];
  const bool isClosed = outline.size() > 2 && (first - last).Length() < 1e-5f;
  Outline padded = outline;
  padded.insert(padded.begin(), isClosed ? lastButOne : first - (second - first).Normalised());
  padded.push_back(isClosed ? second : last + (last - lastButOne).Normalised());
  return padded;
}

Extruder::Strip Extruder::AddBuildingBorder(const Outline& outline, float width) {
  const Outline path = PadEdgeSequence(outline);
  Strip strip;
  Vector3 outer;
  for (size_t i = 1; i + 1 < path.size(); i++) {
    const Vector3 next = path[i] + MoveOutwards(path[i - 1], path[i], path[i + 1]) * width;
    if (i > 1) strip.push_back({outer, next, path[i], path[i - 1]});
    outer = next;
  }
  return strip;
}

}  // namespace Zal
