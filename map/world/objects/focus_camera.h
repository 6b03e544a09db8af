// Takes the main camera close to what it stands before, as long as its object is active, and then gives it back. What it
// looks at may turn meanwhile, and houses between them make room.
#pragma once
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"

namespace Zal {

class FocusCamera : public Engine::Component {
 public:
  // From the object's origin, at which it looks a little above the ground.
  Engine::Vector3 LookAt{0, 16, 0};

 private:
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override;

  Engine::Ref<Engine::Camera> _camera;
  Engine::Vector3 _place;        // where its object was when it became active
  Engine::Vector3 _oldPosition;  // within its parent
  Engine::Quaternion _oldRotation;
  float _way = 0;  // that it has covered, from 0 to 1
};

}  // namespace Zal
