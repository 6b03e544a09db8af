// What is seen behind the start-up: the game's mascot, which runs through an arena as far as the start-up has come.
#pragma once
#include "engine/animation/animator.h"
#include "engine/rendering/camera.h"

namespace Zal {

class StartUpLand : public Engine::Component {
 public:
  // Where its feet are to be on the screen, as shares of its size from the lower left corner. It runs there.
  void RunTo(Engine::Vector2 place) { _aim = place; }
  // Popups may have the mascot themselves.
  void ShowMascot(bool isShown);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void AddEye();

  Engine::Vector2 _aim, _place;
  Engine::Ref<Engine::Camera> _eye;
  Engine::Ref<Engine::SceneObject> _runner;
  Engine::Ref<Engine::Animator> _animator;
};

}  // namespace Zal
