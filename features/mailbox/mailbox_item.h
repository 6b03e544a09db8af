// One mail as the mailbox shows it. The mailbox and its screen share the same objects. Times are milliseconds
// since 1970.
#pragma once
#include <optional>
#include <string>

#include "engine/core/object.h"
#include "engine/core/ptr.h"

namespace Zal {

// The server's numbers; those from 4000 on are mails that only the client knows.
enum class MailboxItemType : uint32_t {
  None = 0,
  NoAction = 50,
  GoToUrl = 51,
  GoToStore = 53,
  GoToAppStore = 54,
  Tapjoy = 59,  // a task of the offerwall
  GiveCurrency = 80,
  GiveReward = 81,
  FacebookConnectionReward = 82,
  GiveEmote = 83,
  GivePlayerBadge = 84,
  GivePlayerTitle = 85,
  GiveAEPResetToken = 86,
  ReferredFriendInternal = 87,
  GiveCreatureSkin = 89,
  SetBattlePassSave = 91,
  Facebook = 4000,
  Support = 4001,
  AdPlacement = 5000
};

// Forced ones want the player's attention each time, and those without notice never.
enum class MailboxItemStatus { NotSeen, Seen, NoNotif, ForceNotif, Consumed };

class MailboxItemData : public Engine::Object {
 public:
  MailboxItemType Type = MailboxItemType::None;
  std::string Title, Description;  // texts, or localisation keys
  int64_t ExpireDate = 0;
  MailboxItemStatus Status = MailboxItemStatus::NoNotif;
  int64_t MsgId = 0;

  // --- What single types hold
  std::string UrlForImg, UrlToOpen;
  bool AddsAccountId = false;  // to the address
  int32_t ResourceType = 0;
  std::string RewardId;  // the GUID of a RewardData
  int64_t Amount = 0;
  std::string TransactionId;  // of the purchase with real money that the mail belongs to
  std::optional<bool> HidesExpirationBanner;

  bool IsConsumed() const { return Status == MailboxItemStatus::Consumed; }
  // Whether the player is told how long the mail stays. Reset tokens say so unless the mail hides it, others only
  // when it shows it.
  bool ShouldShowExpirationBanner() const {
    return !HidesExpirationBanner.value_or(Type != MailboxItemType::GiveAEPResetToken);
  }
  // Whether it brings something to collect.
  bool HasCollectible() const;
  bool IsOpenedAsLink() const {
    return Type == MailboxItemType::GoToUrl || Type == MailboxItemType::GoToStore ||
           Type == MailboxItemType::GoToAppStore;
  }
};

// The order of the list: by what the mails are about.
struct MailboxItemComparer {
  static int32_t PriorityOf(MailboxItemType type);
  bool operator()(const Engine::Ptr<MailboxItemData>& a, const Engine::Ptr<MailboxItemData>& b) const {
    return PriorityOf(a->Type) < PriorityOf(b->Type);
  }
};

}  // namespace Zal
