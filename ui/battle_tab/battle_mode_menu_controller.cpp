#include "ui/battle_tab/battle_mode_menu_controller.h"

#include "engine/interface/automatic_layout.h"

namespace Zal {

void BattleModeMenuController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_pvpBattleRoot", _pvpBattleRoot);
}

void BattleModeMenuController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  Engine::RectTransform& page = Engine::RectOf(*_pvpBattleRoot);
  page.SetAnchors({0, Engine::BOTTOM_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
  page.SetOffsetMin({0, 0});
  page.SetOffsetMax({0, 0});
}

}  // namespace Zal
