// Hangs its object before the eye that sees the scene: for what strikes the lens.
#pragma once
#include "engine/rendering/camera.h"

namespace Zal {

class VfxParentToCamera : public Engine::Component {
 private:
  void OnFirstFrame() override {
    const auto camera = Engine::Camera::Main(GetWorld());
    if (!camera) return;
    Owner().SetParent(&camera->Owner(), Engine::KeepPlace::Local);
    Owner().LocalPosition = {};
    Owner().LocalRotation = {};
  }
};

}  // namespace Zal
