// The battle page of the main menu, with a page of its own for each kind of battle. Which one opens is kept in
// Navigation_Persistent_Datas. Pages with a map lie over a game state of their own, in which the player is as long as he looks
// at them.
#pragma once
#include "events/game_state.h"
#include "features/node_map/loading_gate.h"
#include "features/tours/tour_tab_controller.h"
#include "ui/battle_tab/campaign_page.h"
#include "ui/battle_tab/main_menu_battle_controller.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/badges/call_to_action_selector.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

class BattleModeMenuController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnSceneSelected(const std::string& entryPoint);
  void GoBack();
  Engine::Routine DescribeTabs();
  // Nobody stays with a tour that has ended.
  void LeaveEndedTour();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<MainMenuBattleController> _pvpBattleRoot;
  Engine::Ref<CampaignPage> _campaignRoot;
  Engine::Ref<TourTabController> _tourRoot;
  Engine::Ref<Engine::Toggle> _pvpTab, _campaignTab, _tourTab;
  // New missions are counted; those who haven't played it for days only see a mark.
  Engine::Ref<CallToActionNotification> _campaignBadge, _campaignReminderBadge;
  Engine::Ref<CallToActionSelector> _campaignBadges;
  Engine::Ref<TabGroup<GameModeSubMenu>> _tabs;
  Engine::Ref<LoadingGate> _loadingGate;
  Engine::RoutineHandle _description;
};

}  // namespace Zal
