// A level plane in the scene, such as the floor, on which things can be set where the player looks.
#pragma once
#include <optional>

#include "engine/math/ray.h"
#include "engine/scene/ref.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class PlaneSelector {
 public:
  explicit PlaneSelector(float height) : _height(height) {}
  // Through this point from now on.
  void SetPosition(Engine::Vector3 point) { _height = point.Y; }

  // Where a ray meets the plane; none when it never does.
  std::optional<Engine::Vector3> PointOn(const Engine::Ray& ray) const;
  // Puts the object at the middle of the screen and turns it to the camera.
  void CenterOnScreen(const Engine::Ref<Engine::SceneObject>& object) const;

 private:
  float _height;
};

}  // namespace Zal
