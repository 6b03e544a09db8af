// What the player sees before the game has begun: its name, and how long the client has been running.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class StartScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override { _canvas->Canvas().SetSortingLayer("Menu"); }

 protected:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

 private:
  void Quit();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Text> _runningTime;
  Engine::Ref<Engine::Button> _quitButton;
  Engine::Listeners _listeners;
};

}  // namespace Zal
