#include "features/purchase_gift/purchase_gifts.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/live_events/live_events.h"
#include "features/purchase_gift/ftci_cache.h"
#include "features/purchase_gift/popup_ftci_offer.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "session/services/kill_switch_manager.h"
#include "session/time/network_timer.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

bool IsSwitchedOff(bool isFirstPurchase) {
  if (!KillSwitchManager::IsValid()) return false;
  const KillSwitchConfig& config = KillSwitchManager::Instance().GetConfig();
  return isFirstPurchase ? config.FtciFirstPurchaseGift : config.FtciReturningPurchaseGift;
}

Ptr<FtciConfigData> Rules() { return FindGiftRules(LiveEvents<FtciAbTestEvent>::Running()); }

// None when nobody knows.
std::optional<bool> HasNeverPaid() {
  const FtciSave& save = PurchaseGifts::Save();
  if (save.IsFirstPurchaseGiftClaimed || save.Gift) return false;
  if (!OrvexNetWrapper::IsUsable()) return std::nullopt;
  return OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->TotalSpent() == 0;
}

bool HasPaidLongAgo(const FtciConfigData& rules) {
  const int64_t away = NetworkTimer::GetServerTime() - PlayerSave::Instance().PlayerStatus->LastIapTimestamp;
  return away >= rules.LapsedPlayerDelayInDays * Orvex::MS_PER_DAY;
}

// What the next purchase would bring.
std::optional<FtciGiftModel> Offered() {
  const auto rules = Rules();
  const std::optional<bool> isFirst = HasNeverPaid();
  if (!rules || !isFirst || IsSwitchedOff(*isFirst) || (!*isFirst && !HasPaidLongAgo(*rules)))
    return std::nullopt;
  const std::string guid = *isFirst ? rules->FirstPurchaseGift.Guid : rules->ReturningPurchaseGift.Guid;
  if (guid.empty()) return std::nullopt;
  return FtciGiftModel{.GiftDataGuid = guid,
                       .IsFirstPurchaseGift = *isFirst,
                       .Rewards = RewardsOf(guid, GiftRewardState::Locked)};
}

}  // namespace

// --- Which there is

FtciSave& PurchaseGifts::Save() { return PlayerSave::Instance().Get<FtciSave>(); }

void PurchaseGifts::Replace(const FtciSave& save) {
  PlayerSave::Instance().Set(save);
  if (!save.Gift) {
    FtciCache cache = FtciCache::Load();
    cache.PopupSeenAfterGiftGranted = false;
    cache.UnlockedRewardSeen.clear();
    cache.Save();
  }
  EventDelegate::FireFtciSaveRetrievedEvent();
}

std::optional<FtciGiftModel> PurchaseGifts::Current() {
  const FtciSave& save = Save();
  if (const std::string& completed = save.UnseenCompletedGiftDataGuid; !completed.empty()) {
    return FtciGiftModel{.GiftDataGuid = completed,
                         .IsGranted = true,
                         .IsCompleted = true,
                         .Rewards = RewardsOf(completed, GiftRewardState::Claimed)};
  }
  if (!save.Gift) return Offered();
  if (IsSwitchedOff(save.Gift->IsFirstPurchaseGift)) return std::nullopt;
  return FtciGiftModel{.GiftDataGuid = save.Gift->GiftDataGuid,
                       .IsFirstPurchaseGift = save.Gift->IsFirstPurchaseGift,
                       .IsGranted = true,
                       .Rewards = RewardsOf(save)};
}

bool PurchaseGifts::IsShown() {
  if (!RunningGame::Current().IsTutorialComplete() || !Save().IntroPopupSeen) return false;
  const auto gift = Current();
  return gift && (gift->IsCompleted || gift->NextReward());
}

// --- When it opens by itself

bool PurchaseGifts::HasNews() {
  const auto gift = Current();
  if (!gift || !gift->IsGranted) return false;
  if (gift->IsCompleted) return true;
  const FtciCache cache = FtciCache::Load();
  if (!cache.PopupSeenAfterGiftGranted) return true;
  const auto rules = Rules();
  return rules && rules->ShowPopupIfCollectable &&
         std::ranges::any_of(gift->Rewards, [&cache](const FtciGiftRewardModel& reward) {
           return reward.State == GiftRewardState::Unlocked &&
                  !Engine::Contains(cache.UnlockedRewardSeen, reward.OriginalIndex);
         });
}

bool PurchaseGifts::IsTimeToOffer() {
  const auto rules = Rules();
  const auto gift = Current();
  if (!rules || !gift || gift->IsGranted) return false;
  if (!Save().IntroPopupSeen) return true;
  const int64_t interval = rules->PopupDisplayIntervalInDays * Orvex::MS_PER_DAY;
  return interval > 0 && NetworkTimer::GetServerTime() - FtciCache::Load().LastSeenPopupTimestamp >= interval;
}

bool PurchaseGifts::Open() {
  if (Current()) {
    PopupManager::Instance().Show(PopupFtciOffer::POPUP_ID);
    return true;
  }
  EventDelegate::TellFailure();
  return false;
}

}  // namespace Zal
