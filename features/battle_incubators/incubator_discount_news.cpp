#include "features/battle_incubators/incubator_discount_news.h"

#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "features/battle_incubators/pvp_incubator_cost_reduction_controller.h"
#include "features/live_events/live_events.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

bool IsOffered() {
  const auto event = PvpIncubatorCostReductionController::GetEvent();
  return event && event->IsValid();
}

}  // namespace

void IncubatorDiscountNews::OnCreated() {
  LiveEvents<PvPIncubatorCostReductionEvent>::Follow(_listeners, [this] {
    if (IsOffered() && !_isSeen) {
      CallToActionHelper::DispatchBottomBarPvpIncubCostReducBanner();
    } else {
      CallToActionHelper::RemoveBottomBarPvpIncubCostReducBanner();
    }
  });
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    if (page != MainMenuScene::Battle || !IsOffered()) return;
    _isSeen = true;
    CallToActionHelper::RemoveBottomBarPvpIncubCostReducBanner();
  });
}

}  // namespace Zal
