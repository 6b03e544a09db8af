// An eye of the scene, which looks along its object's forward direction. It knows where on the screen a point
// of the world is seen, and the other way round.
//
// Points of the view run from (0, 0) at its lower left corner to (1, 1); points of the screen are the same in
// pixels. Their Z is the distance in front of the camera, negative behind it.
#pragma once
#include "engine/math/ray.h"
#include "engine/rendering/forward.h"
#include "engine/scene/component.h"

namespace Engine {

class Camera final : public Component {
 public:
  void Describe(Fields& fields) override;

  // The world's main camera, tagged MAIN_TAG, or none.
  static constexpr std::string_view MAIN_TAG = "MainCamera";
  static Ref<Camera> Main(const World& world);

  float FieldOfView = 60;  // degrees, from the lower to the upper edge
  float NearPlane = 0.3f;
  // Sees without perspective, half of this many units up and half down. The painter keeps the perspective.
  bool IsOrthographic = false;
  float OrthographicHeight = 10;
  // The layers of scene objects that it shows, a bit each.
  uint32_t CullingMask = ~0u;
  // Its size counts in place of the screen's. Nothing is drawn into it.
  Ptr<Texture> Target;

  // Width by height of the target, or else of the screen.
  float Aspect() const;

  Vector3 WorldToView(Vector3 point) const;
  Vector3 ViewToWorld(Vector3 point) const;
  Vector3 WorldToScreen(Vector3 point) const;
  Vector3 ScreenToWorld(Vector3 point) const;
  // From the camera through a point of the view or the screen.
  Ray ViewRay(Vector2 point) const;
  Ray ScreenRay(Vector2 point) const;

 private:
  Vector2 Size() const;
  // Half the width and height that it sees at a distance.
  Vector2 HalfViewAt(float distance) const;
};

}  // namespace Engine
