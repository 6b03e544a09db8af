#include "store/screens/free_item_notifier.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "events/reward_events.h"
#include "events/store_events.h"
#include "features/notifications/popup_accept_push_notifications.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/purchase.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

bool CanBeCollected(const Ptr<StoreItem>& item) { return item->IsGivenAway() && item->Countdown().IsDone(); }

bool IsSomethingFree() {
  return std::ranges::any_of(
      StoreManager::Instance().GetStoreSections(StoreFront::Base),
      [](const StoreSection& section) { return std::ranges::any_of(section.Items, &CanBeCollected); });
}

}  // namespace

void FreeItemNotifier::OnEnabled() {
  _listeners.Add(EventDelegate::OnStoreRebuilt, [this] { _nextLook = 0; });
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent, [this](const Ptr<Parameters>& purchase) {
    if (purchase->getParam(PurchaseParameters::ERROR_CODE) != ErrorStore::None) return;
    const auto guid = purchase->getParam(PurchaseParameters::STORE_ITEM_ID);
    const auto item = StoreManager::Instance().GetStoreItem(guid);
    _hasTakenTimedItem = item && item->IsTimed() && item->IsForFree();
  });
  _listeners.Add(EventDelegate::RewardCollectFinished, [this] {
    if (std::exchange(_hasTakenTimedItem, false)) PopupAcceptPushNotifications::AskAgain();
  });
}

void FreeItemNotifier::OnFrame() {
  constexpr double SECONDS = 10;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _nextLook || !GameStateController::IsValid() || !StoreManager::IsValid() ||
      !IsAt(GameState::MainMenu) || !NetworkTimer::IsServerTimeAvailable() ||
      !RunningGame::Current().IsTutorialComplete())
    return;
  _nextLook = now + SECONDS;
  CallToActionHelper::ShowFreeStoreItem(IsSomethingFree());
}

}  // namespace Zal
