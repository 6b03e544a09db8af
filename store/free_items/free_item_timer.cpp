#include "store/free_items/free_item_timer.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "events/store_events.h"
#include "store/catalogue/store_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

std::optional<int64_t> FreeItemTimer::SecondsUntilNext() {
  std::optional<int64_t> soonest;
  for (const StoreSection& section : StoreManager::Instance().GetStoreSections(StoreFront::Base)) {
    for (const Ptr<StoreItem>& item : section.Items) {
      if (!item->IsTimed()) continue;
      const auto left = item->Countdown().GetTimeRemaining(TimeUnit::Second);
      EventDelegate::OnUpdateTimedStoreItem(item->Guid(), left);
      if (!item->IsForFree() || item->PurchasesLeft() == 0) continue;
      if (left > 0) soonest = std::min(left, soonest.value_or(left));
    }
  }
  return soonest;
}

std::optional<int64_t> FreeItemTimer::SecondsLeft() {
  constexpr double SECONDS = 5;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now >= _nextLook && StoreManager::IsValid() && RunningGame::Current().IsTutorialComplete()) {
    _nextLook = now + SECONDS;
    _next = NetworkTimer::CreateTimerEndIn(SecondsUntilNext().value_or(0), TimeUnit::Second);
  }
  if (_next.IsDone() || CallToActionHelper::HasUnread(Category())) return std::nullopt;
  return _next.GetTimeRemaining(TimeUnit::Second);
}

}  // namespace Zal
