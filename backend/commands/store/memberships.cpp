// Sells memberships, and what only members or only others may buy. The first one is welcomed with a mail.
#include "backend/area.h"
#include "backend/player/beginning.h"
#include "backend/player/mailbox.h"
#include "backend/player/membership.h"
#include "backend/player/status.h"
#include "backend/player/store.h"
#include "backend/refused.h"

namespace Backend {

using namespace Zal;

namespace {

bool IsMembership(const StoreItemObject& item) {
  return item.ItemProduct && item.ItemProduct->SubscriptionProduct;
}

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
      if (player.Get<Status>().NbTimesSubscribed == 0) return;
      break;
  }
  throw Refused(CommandResults::INVALID);
}

void Welcome(Account& player, const ItemSold& sold) {
  if (!IsMembership(sold.Item)) return;
  BeginMembership(player);
  Status& status = player.Get<Status>();
  if (std::exchange(status.IsSubscriptionRewardsGiven, true)) return;
  SendMail(player, {{"type", 81},
                    {"uid", "FirstSubscriptionReward"},
                    {"title", "IDS_VIP_WELCOME_TITLE"},
                    {"message", "IDS_VIP_WELCOME_TEXT"},
                    {"id", "incubator_rare_chest"},
                    {"a", 1}});
}

}  // namespace

const Area MEMBERSHIPS([](Deeds& deeds) {
  deeds.On<ItemAsked>(&RequireVisible);
  deeds.On<ItemSold>(&Welcome);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Membership>(); });
});

}  // namespace Backend
