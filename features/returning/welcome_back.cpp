#include "features/returning/welcome_back.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/returning/returner_pass_messages.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/special_offer_object.h"
#include "events/mission_events.h"
#include "events/store_events.h"
#include "features/live_events/live_events.h"
#include "features/login_calendar/login_calendar_manager.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "store/purchases/purchase.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

const WelcomeBackSave& Save() { return PlayerSave::Instance().Get<WelcomeBackSave>(); }

bool IsHis(const Orvex::GlimraEvent& event, const char* feature) {
  return Save().Welcomes(feature, event.TrackingId);
}

}  // namespace

Ptr<WelcomeBackGiftEvent> WelcomeBackManager::Gift() {
  for (const auto& event : LiveEvents<WelcomeBackGiftEvent>::Running()) {
    const bool isTaken = RunningGame::Current().SpecialOfferPurchases(event->TrackingId) > 0;
    if (isTaken || !IsHis(*event, WelcomeBackSave::GIFT) || !event->RuntimeValidate()) continue;
    event->GiftItem->ItemGUID = event->TrackingId;
    return event;
  }
  return nullptr;
}

bool WelcomeBackManager::IsGiftAhead() {
  if (!MainMenuSequencer::IsUnderWay()) return false;
  return (RewardCollectController::IsValid() && RewardCollectController::Instance().IsUnderWay()) || Gift();
}

std::vector<Ptr<StoreItem>> WelcomeBackManager::Offers() {
  std::vector<Ptr<StoreItem>> offers;
  if (!IsValid()) return offers;
  for (const auto& offer : Instance()._offers) {
    if (IsHis(*offer->Event, WelcomeBackSave::OFFERS) && offer->PurchasesLeft() != 0)
      offers.push_back(StoreManager::MakeItem(offer->Offer->ItemToSell, offer));
  }
  return offers;
}

// Each is looked at once: a faulty one would fill the log.
void WelcomeBackManager::TakeOverOffers() {
  _offers.clear();
  for (const auto& event : LiveEvents<WelcomeBackOfferEvent>::Running()) {
    const auto offer = event->RuntimeValidate() ? SpecialOfferEventAdapter::From(event) : nullptr;
    if (offer) _offers.push_back(offer);
  }
  std::ranges::stable_sort(_offers, {}, [](const auto& offer) { return offer->Offer->Priority; });
  ShowBadges();
}

const WBReturnerPass* WelcomeBackManager::Pass() {
  const auto& pass = Save().ReturnerPass;
  const auto now = Orvex::DateTime::FromUnixMilliseconds(NetworkTimer::GetServerTime());
  return pass && !pass->IsOver(now) ? &*pass : nullptr;
}

Ptr<LoginCalendarEvent> WelcomeBackManager::Calendar() {
  for (const auto& calendar : LoginCalendarManager::VisibleCalendars())
    if (IsHis(*calendar, WelcomeBackSave::CALENDAR)) return calendar;
  return nullptr;
}

// That of his own event comes before the usual one.
Ptr<StoreItemObject> WelcomeBackManager::PaidTrack() {
  for (const auto& event : LiveEvents<WelcomeBackReturnerPassEvent>::Running()) {
    const auto& product = event->ReturnerPassProduct;
    if (!product || !IsHis(*event, WelcomeBackSave::RETURNER_PASS)) continue;
    product->ItemGUID = product->ItemId;
    return StoreManager::MakeItem(product)->Object;
  }
  const auto rules = GetConfiguration<ReturnerPassConfig>();
  const auto item = rules ? StoreManager::Instance().GetStoreItem(rules->PaidPassProduct.Guid) : nullptr;
  return item ? item->Object : nullptr;
}

std::optional<int32_t> WelcomeBackManager::FirstToCollect(const WBReturnerPass& pass) {
  for (int32_t step = 0; step < pass.CurrentStepIndex; step++) {
    if (pass.CanCollect(pass.FreeRewardTrackGuid, step) || pass.CanCollect(pass.PaidRewardTrackGuid, step))
      return step;
  }
  return std::nullopt;
}

// --- Staying up to date

// Missions bring him further, and so does what he buys.
void WelcomeBackManager::OnEnabled() {
  _listeners.Add(EventDelegate::MissionsV2Updated, &WelcomeBackManager::FetchPass);
  _listeners.Add(EventDelegate::MissionV2Claimed, [](const auto&, const auto&) { FetchPass(); });
  _listeners.Add(EventDelegate::MissionV2SaveRetrieved, [](const auto&) { FetchPass(); });
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent, [](const Ptr<Parameters>& purchase) {
    FetchPass();
    const auto paidTrack = Pass() ? PaidTrack() : nullptr;
    const bool isBought = purchase->getParam(PurchaseParameters::ERROR_CODE) == ErrorStore::None;
    if (isBought && paidTrack && purchase->getParam(PurchaseParameters::STORE_ITEM_ID) == paidTrack->ItemGUID)
      EventDelegate::FireBuyReturnerPassEvent(true);
  });
  _listeners.Add(EventDelegate::OnStoreRebuilt, &WelcomeBackManager::ShowBadges);
  _listeners.Add(EventDelegate::ReturnerPassUpdatedEvent, [](const auto&) { ShowBadges(); });
  LiveEvents<WelcomeBackOfferEvent>::Follow(_listeners, [this] { TakeOverOffers(); });
}

void WelcomeBackManager::FetchPass() {
  if (Pass()) Ask(GetWelcomeBackSave_Request()).Forget();
}

void WelcomeBackManager::ShowBadges() {
  using Badges = CallToActionHelper;
  const WBReturnerPass* const pass = Pass();
  if (!pass) Badges::ClearCategory(CallToActionId::WelcomeBackReturnerPass);
  for (int32_t step = 0; pass && step < pass->GetStepCount(); step++) {
    for (const std::string& track : {pass->FreeRewardTrackGuid, pass->PaidRewardTrackGuid}) {
      const std::string reward = track + std::to_string(step);
      if (pass->CanCollect(track, step)) {
        Badges::DispatchWelcomeBackReturnerPass(reward);
      } else {
        Badges::RemoveWelcomeBackReturnerPass(reward);
      }
    }
  }
  for (const auto& event : LiveEvents<WelcomeBackOfferEvent>::Running()) {
    const bool waits =
        event->IsFreeOffer() && event->HasPurchaseLeft() && IsHis(*event, WelcomeBackSave::OFFERS);
    if (waits) {
      Badges::DispatchWelcomeBackItemToCollect(event->TrackingId);
    } else {
      Badges::RemoveWelcomeBackItemToCollect(event->TrackingId);
    }
  }
}

}  // namespace Zal
