#include "features/battle_incubators/incubator_discount_news.h"

#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "features/battle_incubators/pvp_incubator_cost_reduction_controller.h"
#include "features/live_events/live_events.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

void IncubatorDiscountNews::OnCreated() {
  LiveEvents<PvPIncubatorCostReductionEvent>::Follow(_listeners, [] {
    const auto event = PvpIncubatorCostReductionController::GetEvent();
    if (event && event->IsValid()) {
      CallToActionHelper::DispatchBottomBarPvpIncubCostReducBanner();
    } else {
      CallToActionHelper::RemoveBottomBarPvpIncubCostReducBanner();
    }
  });
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene page, bool, const std::string&) {
    if (page == MainMenuScene::Battle) CallToActionHelper::RemoveBottomBarPvpIncubCostReducBanner();
  });
}

}  // namespace Zal
