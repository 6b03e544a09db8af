#include "features/purchase_gift/ftci_manager.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/purchase_gift/purchase_gift_messages.h"
#include "events/reward_events.h"
#include "events/store_events.h"
#include "features/purchase_gift/purchase_gifts.h"
#include "session/states/current_state.h"
#include "session/time/network_timer.h"
#include "store/offers/offer_moments.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

std::optional<int64_t> FtciManager::SecondsUntilNextReward() {
  const FtciGiftRewards rewards = RewardsOf(PurchaseGifts::Save());
  const auto next = std::ranges::find_if(rewards, &FtciGiftRewardModel::IsUnlockedNext);
  if (next == rewards.end()) return std::nullopt;
  return std::max<int64_t>(0, next->IsUnlockedAtInMs - NetworkTimer::GetServerTime() + 999) / 1000;
}

void FtciManager::OnEnabled() {
  _listeners.Add(EventDelegate::FtciSaveRetrievedEvent, this, &FtciManager::OnSaveRetrieved);
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent, [this](const auto&) {
    if (!PurchaseGifts::Save().Gift && !std::exchange(_isWaiting, true)) Start(LookForNewGift());
  });
  _listeners.Add(EventDelegate::PopupFtciOfferDoneEvent, [this] { _isWaiting = false; });
}

Engine::Routine FtciManager::LookForNewGift() {
  const auto answer = co_await Ask(GetFtciSave_Request());
  if (!HasSucceeded(answer) || !answer->Save.Gift) EventDelegate::FirePopupFtciOfferDoneEvent();
}

void FtciManager::OnSaveRetrieved() {
  _hasNews = PurchaseGifts::HasNews();
  const auto gift = PurchaseGifts::Current();
  CallToActionHelper::ShowPurchaseGift(gift && gift->IsGranted && gift->Find(GiftRewardState::Unlocked));
}

void FtciManager::OnFrame() {
  constexpr double INTERVAL = 0.5;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _nextLook) return;
  _nextLook = now + INTERVAL;
  AskWhenDue(now);
  if (!_hasNews || !OfferMoments::IsPlayerFree()) return;
  _hasNews = false;
  if (PurchaseGifts::HasNews()) PurchaseGifts::Open();
}

void FtciManager::AskWhenDue(double now) {
  constexpr double BETWEEN_REQUESTS = 30;
  // While the game starts, its data may not be there yet.
  const bool isStarting = IsAt(GameState::Bootstrap);
  if (now < _nextRequest || isStarting || !NetworkTimer::IsServerTimeAvailable() ||
      SecondsUntilNextReward() != 0)
    return;
  _nextRequest = now + BETWEEN_REQUESTS;
  Ask(GetFtciSave_Request()).Forget();
}

}  // namespace Zal
