// The battle page of the main menu, with a page of its own for each kind of battle. Which one opens is kept in
// Navigation_Persistent_Datas.
#pragma once
#include "ui/battle_tab/campaign_page.h"
#include "ui/battle_tab/main_menu_battle_controller.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

class BattleModeMenuController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void OnSceneSelected(const std::string& entryPoint);

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<MainMenuBattleController> _pvpBattleRoot;
  Engine::Ref<CampaignPage> _campaignRoot;
  Engine::Ref<Engine::Toggle> _pvpTab, _campaignTab;
  Engine::Ref<CallToActionNotification> _campaignBadge;  // for those who haven't played it for days
  Engine::Ref<TabGroup<GameModeSubMenu>> _tabs;
  Engine::Listeners _listeners;
};

}  // namespace Zal
