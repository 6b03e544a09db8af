#include "features/sanctuaries/scene/dino_point_bucket.h"

#include <algorithm>

#include "engine/core/contains.h"

namespace Zal {

void DinoPointBucket::CleanBucket() {
  std::erase_if(_dinoPointControllers, [](const Point& point) { return !point || point->IsFree(); });
}

bool DinoPointBucket::HasCreaturesInBucket() {
  CleanBucket();
  return !_dinoPointControllers.empty();
}

bool DinoPointBucket::ContainsCreature(const Point& point) {
  CleanBucket();
  return Engine::Contains(_dinoPointControllers, point);
}

bool DinoPointBucket::TryPlaceInBucket(const Point& point) {
  if (IsFull() || IsReservedBucket) return false;
  if (!Engine::Contains(_dinoPointControllers, point)) _dinoPointControllers.push_back(point);
  RefreshDinoPointsOnAnchors();
  return true;
}

void DinoPointBucket::RefreshDinoPointsOnAnchors() {
  for (size_t i = 0; i < _dinoPointControllers.size(); i++) {
    Engine::SceneObject& object = _dinoPointControllers[i]->Owner();
    object.SetParent(&*DinoPointAnchors[i], Engine::KeepPlace::Local);
    object.LocalPosition = {};
  }
}

DinoPointBucket::Point DinoPointBucket::FocusedCreature() const {
  const bool isThere = _focusingDinoIndex >= 0 && static_cast<size_t>(_focusingDinoIndex) < Count();
  return isThere ? _dinoPointControllers[static_cast<size_t>(_focusingDinoIndex)] : nullptr;
}

void DinoPointBucket::CameraFocusOnOneCreature(bool focusingOnThisCam, const Point& point) {
  const auto named = std::ranges::find(_dinoPointControllers, point);
  if (point && named != _dinoPointControllers.end()) {
    _focusingDinoIndex = static_cast<int32_t>(named - _dinoPointControllers.begin());
  } else if (!_dinoPointControllers.empty() && focusingOnThisCam) {
    _focusingDinoIndex = (_focusingDinoIndex + 1) % static_cast<int32_t>(Count());
  }
  for (size_t i = 0; i < Count(); i++)
    _dinoPointControllers[i]->ShowDino(focusingOnThisCam && static_cast<int32_t>(i) == _focusingDinoIndex);
}

}  // namespace Zal
