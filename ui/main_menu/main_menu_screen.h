// The frame of the main menu: the bar with what the player has, the bar with the tabs, and between them the
// pages, which MainMenuSceneManager loads.
#pragma once
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/main_menu/top_bar_buttons.h"

namespace Zal {

// On the scene's root.
class MainMenuScreen : public Engine::Component {
 public:
  static void BuildScene(Engine::Scene& scene);
};

class TopHudBar : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("TopBarTranslator", _bar); }
  void ArrangeTemplate() override { Engine::RectOf(*this).Stretch(); }

 private:
  Engine::Ref<TopBarButtons> _bar;
};

class TopCanvas : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override { _canvas->Canvas().SetSortingLayer("TopBar"); }

 private:
  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<TopHudBar> _bar;
};

class BottomCanvas : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override { _canvas->Canvas().SetSortingLayer("BottomBar"); }

 private:
  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<BottomBarController> _bar;
};

}  // namespace Zal
