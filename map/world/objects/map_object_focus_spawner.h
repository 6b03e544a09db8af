// Opens the close-up of an object on the map, and closes it.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class MapObjectFocusSpawner final : public Engine::Component {
 public:
  // The name of the template that is shown, which code has defined.
  std::string FocusView;

  // Below the parent, while the camera comes near.
  Engine::SceneObject& Spawn(Engine::SceneObject& parent);
  void Despawn();

 private:
  void OnDestroyed() override { Despawn(); }

  Engine::Ref<Engine::SceneObject> _instance, _camera;
};

}  // namespace Zal
