#include "features/mailbox/mailbox_item.h"

namespace Zal {

bool MailboxItemData::HasCollectible() const {
  switch (Type) {
    using enum MailboxItemType;
    case GiveCurrency:
    case GiveReward:
    case FacebookConnectionReward:
    case GiveEmote:
    case GivePlayerBadge:
    case GivePlayerTitle:
    case GiveAEPResetToken:
    case GiveCreatureSkin:
    case SetBattlePassSave:
      return true;
    default:
      return false;
  }
}

int32_t MailboxItemComparer::PriorityOf(MailboxItemType type) {
  switch (type) {
    using enum MailboxItemType;
    case Facebook:
      return 1;
    case FacebookConnectionReward:
      return 2;
    case GoToStore:
      return 3;
    case GiveCurrency:
    case GiveAEPResetToken:
      return 4;
    case GiveReward:
    case GiveEmote:
    case GivePlayerBadge:
    case GivePlayerTitle:
    case GiveCreatureSkin:
    case SetBattlePassSave:
      return 6;
    case GoToAppStore:
      return 7;
    case GoToUrl:
      return 8;
    case NoAction:
    case ReferredFriendInternal:
      return 9;
    case Tapjoy:
      return 10;
    default:
      return 11;
  }
}

}  // namespace Zal
