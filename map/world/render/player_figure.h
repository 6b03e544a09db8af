// The player as others would see him: a ranger with a backpack, who walks when he is told to. He looks along Z.
#pragma once
#include "engine/rendering/material.h"
#include "engine/rendering/mesh.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class PlayerFigure : public Engine::Component {
 public:
  bool IsWalking = false;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void Put(Engine::SceneObject& part, Engine::Ptr<Engine::Mesh> mesh);

  Engine::Ptr<Engine::Material> _material = Engine::New<Engine::Material>("Player");
  Engine::Ref<Engine::SceneObject> _body, _limbs[4];
  float _stride = 0;  // how far the limbs swing, from 0 to 1
};

}  // namespace Zal
