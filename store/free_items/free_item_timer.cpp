#include "store/free_items/free_item_timer.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "store/catalogue/store_manager.h"

namespace Zal {

namespace {

struct FreeItems {
  bool IsOneThere = false;
  std::optional<int64_t> SecondsUntilNext;
};

FreeItems LookForFreeItems() {
  FreeItems found;
  for (const StoreSection& section : StoreManager::Instance().GetStoreSections(StoreFront::Base)) {
    for (const Ptr<StoreItem>& item : section.Items) {
      const auto left = item->Countdown().GetTimeRemaining(TimeUnit::Second);
      if (item->IsTimed()) EventDelegate::OnUpdateTimedStoreItem(item->Guid(), left);
      if (!item->IsGivenAway()) continue;
      if (left > 0) found.SecondsUntilNext = std::min(left, found.SecondsUntilNext.value_or(left));
      found.IsOneThere |= left < 1;
    }
  }
  return found;
}

}  // namespace

std::optional<int64_t> FreeItemTimer::SecondsUntilNext() { return LookForFreeItems().SecondsUntilNext; }

// On some days, the gift stands above the free clutch, on others below: from the first one on, both are seen.
void FreeItemTimer::OnPointerClick(const Engine::PointerEvent&) {
  const auto isFree = [](const Ptr<StoreItem>& item) { return item->IsGivenAway(); };
  for (const StoreSection& section : StoreManager::Instance().GetStoreSections(StoreFront::Base))
    if (std::ranges::any_of(section.Items, isFree))
      return EventDelegate::OnScrollShop(section.Data->RedirectCategory);
}

void FreeItemTimer::OnEnabled() {
  _listeners.Add(EventDelegate::OnStoreRebuilt, [this] { _nextLook = 0; });
}

std::optional<int64_t> FreeItemTimer::SecondsLeft() {
  constexpr double SECONDS = 5;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now >= _nextLook && StoreManager::IsValid() && RunningGame::Current().IsTutorialComplete()) {
    _nextLook = now + SECONDS;
    const FreeItems items = LookForFreeItems();
    const auto wait = items.IsOneThere ? 0 : items.SecondsUntilNext;
    _next = wait ? std::optional(NetworkTimer::CreateTimerEndIn(*wait, TimeUnit::Second)) : std::nullopt;
  }
  return _next ? std::optional(_next->GetTimeRemaining(TimeUnit::Second)) : std::nullopt;
}

}  // namespace Zal
