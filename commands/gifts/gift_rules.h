// What may be done about a member's request for DNA, and what it brings. Client and server go by the same rules, each about
// the player whom RunningGame tells of.
#pragma once
#include "commands/gifts/donation_save.h"
#include "net/services/guild_gifts.h"

namespace Zal {

// Why the player can't give.
enum class DonationStatus {
  Ok,
  Expired,
  Completed,
  ResourceInvalid,
  NotEnoughResource,
  DonationRewardLimitReached,
  WeeklyDonationRewardLimitReached,
  CantMakeMoreDonation
};
// Why he can't ask.
enum class RequestStatus { Ok, Cooldown, DailyLimit, WeeklyLimit, NotInTimeFrame, ResourceInvalid };

struct GiftRules {
  using Gift = OrvexNet::GuildGift;

  static bool IsExpired(const Gift& gift);
  static bool IsCompleted(const Gift& gift) { return gift.Donated >= gift.Requested; }
  // Both for the player's own.
  static bool IsCollectable(const Gift& gift) {
    return IsCompleted(gift) || (gift.Donated > 0 && IsExpired(gift));
  }
  static bool IsDiscardable(const Gift& gift) { return gift.Donated < 1 && IsExpired(gift); }

  static SocialGiftType TypeOf(int64_t resourceId);
  // How much one donation gives: never more than what is missing.
  static int64_t DonationAmountOf(const Gift& gift);
  // What the giver gets for that.
  static TypeAmount RewardFor(const Gift& gift);
  // How much of that he may get in the day or the week; none without a limit.
  static std::optional<int64_t> RewardLimitOf(const Gift& gift);
  static DonationStatus CanDonate(const Gift& gift, const DonationSave& save);

  static RequestStatus CanRequest(int64_t resourceId, const DonationSave& save);
};

}  // namespace Zal
