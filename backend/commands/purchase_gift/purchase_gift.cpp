// Gifts for the first purchase in real money, and for one after a long while: rewards that open one after the other.
#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/live_events.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "backend/store/money_products.h"
#include "backend/store/store.h"
#include "base/values/units_of_time.h"
#include "commands/purchase_gift/purchase_gift_messages.h"

namespace Backend {

using namespace Zal;

namespace {

struct PurchaseGift : FtciSave {
  static constexpr const char* KIND = "purchase-gift";
};

// Opens what is due by now.
PurchaseGift& GiftOf(Account& player) {
  PurchaseGift& gift = player.Get<PurchaseGift>();
  const int64_t now = player.World.Clock.Time();
  // One that is yet to begin was paid for by a wrong clock.
  gift.LastRewardUnlockedTimestamp = std::min(gift.LastRewardUnlockedTimestamp, now);
  while (gift.Gift) {
    const FtciGiftRewards rewards = RewardsOf(gift);
    if (rewards.empty()) return gift.Gift.reset(), gift;  // the game no longer has it
    const auto next = std::ranges::find_if(rewards, &FtciGiftRewardModel::IsUnlockedNext);
    if (next == rewards.end() || next->IsUnlockedAtInMs > now) break;
    gift.Gift->GiftRewardStates[size_t(next->OriginalIndex)] = GiftRewardState::Unlocked;
    gift.LastRewardUnlockedTimestamp = next->IsUnlockedAtInMs;
  }
  return gift;
}

// The gift that a purchase brings at this moment; an empty link for none.
DataLink<FtciGiftData> NextGift(Account& player, bool isFirst) {
  const int64_t now = player.World.Clock.Time();
  const auto rules = FindGiftRules(EventsNow<FtciAbTestEvent>(player.World));
  if (!rules) return {};
  const int64_t away = now - player.Get<Status>().LastIapTimestamp;
  if (isFirst) return rules->FirstPurchaseGift;
  return away >= rules->LapsedPlayerDelayInDays * Orvex::MS_PER_DAY ? rules->ReturningPurchaseGift
                                                                    : DataLink<FtciGiftData>();
}

void Grant(Account& player, const ItemSold& sold) {
  if (sold.Paid != PaidWith::RealMoney) return;
  PurchaseGift& gift = GiftOf(player);
  if (gift.Gift) return;
  const bool isFirst = !gift.IsFirstPurchaseGiftClaimed && player.Get<Status>().TotalSpent == 0;
  const DataLink<FtciGiftData> next = NextGift(player, isFirst);
  const auto data = next.GetNoWarning();
  if (!data) return;
  gift.Gift = {.GiftDataGuid = next.Guid,
               .GiftRewardStates = std::vector(data->GiftRewards.size() + 1, GiftRewardState::Locked),
               .IsFirstPurchaseGift = isFirst};
  gift.LastRewardUnlockedTimestamp = player.World.Clock.Time();
  gift.LastGiftPurchasePriceInUsCents = PriceInCents(player.World, sold.Item);
}

void Collect(Session& session, const CollectFtciGiftReward_Request& request,
             CollectFtciGiftReward_Response& answer) {
  PurchaseGift& gift = GiftOf(*session.Player);
  if (!gift.Gift || gift.Gift->GiftDataGuid != request.GiftDataGuid) throw Refused(CommandResults::INVALID);
  const FtciGiftRewards rewards = RewardsOf(gift);
  const auto wanted =
      std::ranges::find(rewards, request.GiftRewardIndex, &FtciGiftRewardModel::OriginalIndex);
  if (wanted == rewards.end()) throw Refused(CommandResults::INVALID);
  if (wanted->State != GiftRewardState::Unlocked)
    throw Refused(wanted->State == GiftRewardState::Claimed ? CommandResults::REWARD_ALREADY_COLLECTED
                                                            : CommandResults::CANT_COLLECT);
  gift.Gift->GiftRewardStates[size_t(wanted->OriginalIndex)] = GiftRewardState::Claimed;
  Payout payout(*session.Player);
  for (const RewardItem& item : wanted->DelayedRewards->Rewards) payout.Give(item);
  if (std::ranges::count(RewardsOf(gift), GiftRewardState::Claimed, &FtciGiftRewardModel::State) ==
      std::ssize(rewards)) {
    gift.UnseenCompletedGiftDataGuid = gift.Gift->GiftDataGuid;
    gift.IsFirstPurchaseGiftClaimed |= gift.Gift->IsFirstPurchaseGift;
    gift.Gift.reset();
  }
  answer.Save = gift;
  payout.Tell(answer);
}

}  // namespace

const Area PURCHASE_GIFT([](CommandTable& commands) {
  commands.Add<GetFtciSave_Request>(
      [](Session& session, const GetFtciSave_Request&, GetFtciSave_Response& answer) {
        answer.Save = GiftOf(*session.Player);
      });
  commands.Add<CollectFtciGiftReward_Request>(&Collect);
  commands.Add<SetFtciCompletedGiftSeen_Request>(
      [](Session& session, const SetFtciCompletedGiftSeen_Request&, SetFtciCompletedGiftSeen_Response&) {
        session.Player->Get<PurchaseGift>().UnseenCompletedGiftDataGuid.clear();
      });
  commands.Add<SetFtciIntroPopupSeen_Request>(
      [](Session& session, const SetFtciIntroPopupSeen_Request&, SetFtciIntroPopupSeen_Response&) {
        session.Player->Get<PurchaseGift>().IntroPopupSeen = true;
      });
});
const Area PURCHASE_GIFT_DEEDS([](Deeds& deeds) {
  deeds.On<ItemSold>(&Grant);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<PurchaseGift>(); });
});

}  // namespace Backend
