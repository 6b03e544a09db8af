// What the player sees when he is in no part of the game: who he is, his level, and what he holds. It follows
// his state by the events that tell of changes. A good one to copy for a new screen.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class MainMenuScreen : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override { _canvas->Canvas().SetSortingLayer("Menu"); }

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }

  void ShowLevel();
  void ShowResources();
  void Quit();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Text> _playerName;
  Engine::Ref<Engine::Text> _level;
  Engine::Ref<Engine::Text> _coins;
  Engine::Ref<Engine::Text> _gems;
  Engine::Ref<Engine::Button> _quitButton;
  Engine::Listeners _listeners;
};

}  // namespace Zal
