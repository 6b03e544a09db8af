// Shows the way to a creature that has left the view, and has the drone pulled back when it is far away.
#pragma once
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/component.h"

namespace Zal {

class CompassController : public Engine::Component {
 public:
  // The arrow is a part of the interface, which points up when it isn't turned.
  void Follow(const Engine::Ref<Engine::SceneObject>& creature, const Engine::Ref<Engine::Camera>& camera,
              const Engine::Ref<Engine::SceneObject>& arrow);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void ShowArrow(bool shows);
  Engine::Vector3 SeenBest() const;

  Engine::Ref<Engine::SceneObject> _creature, _arrow;
  Engine::Ref<Engine::SkinnedRenderer> _skin;  // the creature's
  Engine::Ref<Engine::Camera> _camera;
  Engine::Vector2 _offset;  // of the creature, at the start
  float _boundary = 100;    // metres
  bool _isOutOfBound = false, _isArrowDisabled = false;
};

}  // namespace Zal
