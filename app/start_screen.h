// What the player sees before the game has begun: its name, and how long the client has been running.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"

namespace Zal {

class StartScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

 protected:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

 private:
  void Quit();

  Engine::Ref<Engine::Canvas> _canvas;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Text> _runningTime;
  Engine::Ref<Engine::Button> _quitButton;
  Engine::Listeners _listeners;
};

}  // namespace Zal
