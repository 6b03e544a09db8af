// A part of an enclosure that one camera watches, with the creatures there. The camera shows one of them at a time, and
// the next one whenever it comes back.
#pragma once
#include "features/sanctuaries/scene/sanctuary_dino_point_controller.h"

namespace Zal {

class DinoPointBucket {
 public:
  using Point = Engine::Ref<SanctuaryDinoPointController>;

  bool IsReservedBucket = false;  // never gets a creature
  std::vector<Engine::Ref<Engine::SceneObject>> DinoPointAnchors;
  Engine::Ref<Engine::SceneObject> BucketCamera;

  // Gives back the places of creatures that have gone.
  void CleanBucket();
  bool HasCreaturesInBucket();
  bool ContainsCreature(const Point& point);
  size_t Count() const { return _dinoPointControllers.size(); }
  bool IsFull() const { return Count() >= DinoPointAnchors.size(); }
  bool TryPlaceInBucket(const Point& point);
  // None goes on to the next one; a creature that is named is shown.
  void CameraFocusOnOneCreature(bool focusingOnThisCam, const Point& point = nullptr);
  // The one under the camera; none without creatures.
  Point FocusedCreature() const;

 private:
  void RefreshDinoPointsOnAnchors();

  std::vector<Point> _dinoPointControllers;  // in the order in which they came
  int32_t _focusingDinoIndex = -1;
};

}  // namespace Zal
