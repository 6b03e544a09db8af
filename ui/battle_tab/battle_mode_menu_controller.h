// The battle page of the main menu, with a page of its own for each kind of battle.
#pragma once
#include "ui/battle_tab/main_menu_battle_controller.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class BattleModeMenuController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<MainMenuBattleController> _pvpBattleRoot;
};

}  // namespace Zal
