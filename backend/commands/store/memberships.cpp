// Sells memberships, and what only members or only others may buy. The first one is welcomed with a mail.
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/login.h"
#include "backend/framework/refused.h"
#include "backend/player/mailbox.h"
#include "backend/player/membership.h"
#include "backend/player/status.h"
#include "backend/store/store.h"
#include "base/values/units_of_time.h"
#include "commands/store/first_membership.h"

namespace Backend {

using namespace Zal;

namespace {

bool IsMembership(const StoreItemObject& item) {
  return item.ItemProduct && item.ItemProduct->SubscriptionProduct;
}

// Allowed cases return, the others break and end at the throw. A visibility without a case here is
// refused too.
void RequireVisible(Account& player, const ItemAsked& asked) {
  const bool isMember = IsMember(player);
  switch (asked.Item.Visibility) {
    case StoreItemVisibility::Everyone:
      return;
    case StoreItemVisibility::NonVIP:
      if (!isMember) return;
      break;
    case StoreItemVisibility::VIPOnly:
      if (isMember) return;
      break;
    case StoreItemVisibility::NeverBeenVIP:
      // Looks at how often he subscribed, not at whether he is a member now: one whose membership
      // has run out is still refused.
      if (player.Get<Status>().NbTimesSubscribed == 0) return;
      break;
  }
  throw Refused(CommandResults::INVALID);
}

void Welcome(Account& player, const ItemSold& sold) {
  if (!IsMembership(sold.Item)) return;
  // Stands before the test for the welcome, because later memberships must begin as well, though
  // they bring no mail.
  BeginMembership(player);
  Status& status = player.Get<Status>();
  // Sets the mark and reads its old value in one step, so a second sale leaves here.
  if (std::exchange(status.IsSubscriptionRewardsGiven, true)) return;
  sold.Answer.IsWelcomed = true;
  SendMail(player, {{"type", 81},
                    {"uid", "FirstSubscriptionReward"},
                    {"title", "IDS_VIP_WELCOME_TITLE"},
                    {"message", "IDS_VIP_WELCOME_TEXT"},
                    {"id", FIRST_MEMBERSHIP_REWARD},
                    {"a", 1}});
}

// The end for which he has been told that it is near.
struct MembershipNotice {
  static constexpr const char* KIND = "membership notice";
  void Describe(Engine::Fields& fields) { fields("end", End); }
  // 0 until he has been told for the first time.
  int64_t End = 0;
};

// It isn't renewed by itself: whoever wants to stay a member hears in time.
void TellOfEnd(Account& player, const PlayerCame&) {
  constexpr int64_t DAYS = 3 * Orvex::MS_PER_DAY;
  const int64_t end = player.Get<Membership>().End, left = end - player.World.Clock.Time();
  // For someone whose membership is over, left is negative and would pass as near, hence the test
  // for members.
  if (!IsMember(player) || left > DAYS) return;
  // Remembers the end and not just that he was told. With an end on day 30 he hears on day 28 and
  // not again on day 29; if it moves to day 60, he hears anew on day 58.
  if (std::exchange(player.Get<MembershipNotice>().End, end) == end) return;
  SendMail(player,
           {{"type", 50}, {"title", "IDS_VIP_ENDS_SOON_TITLE"}, {"message", "IDS_VIP_ENDS_SOON_TEXT"}},
           Orvex::TimeSpan::FromMilliseconds(left));
}

}  // namespace

const Area MEMBERSHIPS([](Deeds& deeds) {
  deeds.On<ItemAsked>(&RequireVisible);
  deeds.On<ItemSold>(&Welcome);
  deeds.On<PlayerCame>(&TellOfEnd);
  // Both go together, so that no old notice outlives the membership it was about.
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) {
    player.Forget<Membership>(), player.Forget<MembershipNotice>();
  });
});

}  // namespace Backend
