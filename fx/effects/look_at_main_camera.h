// Turns its object towards whoever watches, each frame: for what is flat.
#pragma once
#include "engine/rendering/camera.h"

namespace Zal {

class LookAtMainCamera : public Engine::Component {
 private:
  void OnFirstFrame() override { _camera = Engine::Camera::Main(GetWorld()); }
  void OnLateFrame() override {
    if (!_camera) return;
    const Engine::Vector3 way = _camera->Owner().Position() - Owner().Position();
    Owner().SetRotation(Engine::Quaternion::LookRotation(way));
  }

  Engine::Ref<Engine::Camera> _camera;
};

}  // namespace Zal
