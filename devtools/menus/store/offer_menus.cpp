#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/offers/offer_messages.h"
#include "commands/purchase_gift/purchase_gift_messages.h"
#include "data/manager/data_manager.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/framework/record_options.h"
#include "devtools/menus/store/store_menus.h"
#include "events/cheat_events.h"
#include "events/debug_menu_events.h"
#include "features/purchase_gift/purchase_gifts.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "store/offers/contextual_offer_manager.h"

namespace Zal {

namespace {

std::string TimeUntil(int64_t time) {
  const int64_t minutes = std::max<int64_t>(time - NetworkTimer::GetServerTime(), 0) / Orvex::MS_PER_MINUTE;
  const std::string rest = std::to_string(minutes % 60);
  return std::to_string(minutes / 60) + "h" + (rest.size() < 2 ? "0" : "") + rest;
}

// --- Offers that fit what the player does

std::vector<DebugOption> ContextualOffers() {
  std::vector<DebugOption> offers;
  for (const auto& [guid, offer] : DataManager::Instance().Data.ContextualOfferDataDB.Dictionary())
    offers.push_back({(offer->IsValid(guid) ? "" : "[invalid] ") + offer->DebugName, guid});
  return offers;
}

void Preview(const std::string& guid) {
  if (ContextualOfferManager::Preview(guid)) return EventDelegate::FireClickCloseDebugMenu();
  DebugFactory::Tell("Nothing of it can be bought");
}

void ResetOffers(bool globalCooldown, bool allOffers) {
  CheatContextualOffers_Request request;
  request.ResetGlobalCooldown = globalCooldown;
  request.ResetAllOffers = allOffers;
  SendCheat(request).Forget();
}

void TakeOver(const CheatContextualOffers_Request& request, const CheatContextualOffers_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
  EventDelegate::FireContextualOfferReset(request.ResetGlobalCooldown, request.ResetAllOffers);
}

// --- The gift for a purchase

void Claim(const std::string& gift, int32_t reward) {
  CollectFtciGiftReward_Request request;
  request.GiftDataGuid = gift;
  request.GiftRewardIndex = reward;
  EventDelegate::FireClickCloseDebugMenu();
  Ask(request).Forget();
}

std::string TextOf(const FtciGiftRewardModel& reward) {
  constexpr const char* STATES[] = {"Locked", "Unlocked", "Claimed"};
  std::string text = STATES[size_t(reward.State)];
  text += ", delay " + std::to_string(reward.DelayedRewards->DelayInHours) + "h";
  if (reward.IsUnlockedNext) text += ", unlocks in " + TimeUntil(reward.IsUnlockedAtInMs);
  return text;
}

}  // namespace

void ShowContextualOffersMenu(DebugMenu& menu) {
  const auto& save = PlayerSave::Instance().Get<ContextualOffersSave>();
  menu.Choice("Show offer", "Choose", &ContextualOffers, &Preview);
  menu.Value("Next one in", TimeUntil(save.GlobalCooldown));
  menu.Button("Reset global cooldown", [] { ResetOffers(true, false); });
  menu.Value("Seen already", std::to_string(save.OfferStates.size()));
  menu.Button("Reset all offers", [] { ResetOffers(false, true); });
}

void DefineContextualOfferCheats(Engine::World& world) {
  DefineCheat<CheatContextualOffers_Request>(world, &TakeOver);
}

void ShowPurchaseGiftMenu(DebugMenu& menu) {
  const auto gift = PurchaseGifts::Current();
  if (!gift) return menu.Value("Gift", "none");
  const bool isCollecting = gift->IsGranted && !gift->IsCompleted;
  menu.Value("Gift", gift->GiftDataGuid + (gift->IsCompleted ? "\ncompleted"
                                           : gift->IsGranted ? "\ngranted"
                                                             : "\noffered"));
  for (const FtciGiftRewardModel& reward : gift->Rewards) {
    menu.Value(reward.IsMainReward() ? "Main reward" : "Reward " + std::to_string(reward.OriginalIndex),
               TextOf(reward));
    if (isCollecting && reward.State == GiftRewardState::Unlocked)
      menu.Button("Claim", [id = gift->GiftDataGuid, index = reward.OriginalIndex] { Claim(id, index); });
  }
  menu.Button("Show popup", [] {
    EventDelegate::FireClickCloseDebugMenu();
    PurchaseGifts::Open();
  });
}

}  // namespace Zal
