#include "features/mailbox/mail_data_manager.h"

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/link.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/social/emote_data.h"
#include "data/records/store/ads_configuration.h"
#include "platform/ads/advertisements.h"
#include "platform/support/support_desk.h"
#include "session/services/facebook_connectivity_manager.h"
#include "session/time/time_util.h"
#include "store/free_items/free_item.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using OrvexNet::GameServerMap;
using OrvexNet::InGameMessage;

Ptr<StoreItemObject> MailAdvertisement::Find() {
  return StoreItemObject::Find(StoreItemData::FindGuid("MailAdStoreItem"));
}

int32_t MailAdvertisement::AmountOf(const StoreItemObject& item) {
  const auto& product = item.AdStoreObject ? item.AdStoreObject->AdPlacementBonusReward : nullptr;
  return product && product->ResourceProduct ? product->ResourceProduct->Amount : 0;
}

namespace {

constexpr const char* MAIL_CONSUMED = "c";
constexpr const char* MAIL_SEEN = "r";
constexpr const char* MAIL_NOT_SEEN = "ur";

MailboxItemStatus StatusOf(const std::string& status) {
  if (status == MAIL_CONSUMED) return MailboxItemStatus::Consumed;
  if (status == MAIL_SEEN) return MailboxItemStatus::Seen;
  return status == MAIL_NOT_SEEN ? MailboxItemStatus::NotSeen : MailboxItemStatus::NoNotif;
}

template <class Kind>
bool GivesCollectible(const MailboxItemData& item) {
  const auto reward = DataLink<RewardCollectibleData>(item.RewardId).GetNoWarning();
  return reward && DataLink<Kind>(reward->CollectibleData.Guid).GetNoWarning();
}

// Whether it holds what its type needs.
bool IsUsable(const MailboxItemData& item) {
  switch (item.Type) {
    using enum MailboxItemType;
    case NoAction:
    case ReferredFriendInternal:
    case SetBattlePassSave:
      return true;
    case GoToUrl:
    case GoToStore:
    case GoToAppStore:
      return !item.UrlToOpen.empty();
    case GiveCurrency:
    case GiveAEPResetToken:
      return item.Amount != 0;
    case GiveReward:
      return item.Amount != 0 && DataLink<RewardData>(item.RewardId).GetNoWarning();
    case Tapjoy:
      return Advertisements::CanWatch(AdPlacementName::OFFERWALL);
    case FacebookConnectionReward:
      return !RunningGame::Current().IsChild();
    case GiveEmote:
      return GivesCollectible<EmoteData>(item);
    case GivePlayerBadge:
      return GivesCollectible<PlayerBadgeData>(item);
    case GivePlayerTitle:
      return GivesCollectible<PlayerTitleData>(item);
    case GiveCreatureSkin:
      return GivesCollectible<CreatureSkinData>(item);
    default:
      return false;
  }
}

Ptr<MailboxItemData> Read(const InGameMessage& message) {
  const GameServerMap& content = message.Content;
  auto item = New<MailboxItemData>();
  item->Type = static_cast<MailboxItemType>(content.Get<uint32_t>("type"));
  content.Read("title", item->Title);
  content.Read("message", item->Description);
  item->ExpireDate = message.DateExpires;
  item->Status = StatusOf(message.Status);
  item->MsgId = message.MsgId;
  content.Read("img", item->UrlForImg);
  content.Read("param", item->UrlToOpen);
  content.Read("accountId", item->AddsAccountId);
  content.Read("rt", item->ResourceType);
  content.Read("id", item->RewardId);
  content.Read("a", item->Amount);
  content.Read("ti", item->TransactionId);
  if (content.Contains("heb")) item->HidesExpirationBanner = content.Get<bool>("heb");
  return item;
}

bool IsFinished(const InGameMessage& message, int64_t now) {
  return message.DateExpires <= now || message.Status == MAIL_CONSUMED || message.DatePosted == 0 ||
         message.Content.Get<uint32_t>("type") == 0 ||
         (message.Content.Get<bool>("chil") && RunningGame::Current().IsChild());
}

}  // namespace

MailDataManager::Mails MailDataManager::ManageMails(const std::vector<Ptr<InGameMessage>>& messages) {
  _currentTimestamp = TimeUtil::GetCurrentTime();
  Mails mails;
  for (const Ptr<InGameMessage>& message : messages) {
    try {
      if (IsFinished(*message, _currentTimestamp)) {
        mails.Finished.push_back(message->MsgId);
        continue;
      }
      const Ptr<MailboxItemData> item = Read(*message);
      if (item->Type == MailboxItemType::FacebookConnectionReward) {
        FacebookConnectivityManager::Instance().SetFirstTimeConnectSuccess();
        item->Title = "IDS_FACEBOOK_CONNECT_REWARD_TITLE";
        item->Description = "IDS_FACEBOOK_CONNECT_REWARD_DESC";
      }
      if (IsUsable(*item)) mails.Listed.push_back(item);
    } catch (const Engine::Error&) {
      // One mail that nobody can read doesn't keep the others back.
      LogWrapper::LogException();
    }
  }
  for (const auto& local : ManageLocalMail()) mails.Listed.push_back(local);
  return mails;
}

MailDataManager::Items MailDataManager::ManageLocalMail() const {
  Items mails;
  const auto add = [&](int64_t id, MailboxItemType type, int32_t days) {
    auto item = New<MailboxItemData>();
    item->MsgId = id;
    item->Type = type;
    item->ExpireDate = _currentTimestamp + days * TimeUtil::DayInMs;
    mails.push_back(item);
    return item;
  };
  const auto& facebook = FacebookConnectivityManager::Instance();
  if (facebook.IsAvailable() && !facebook.IsConnected() && !RunningGame::Current().IsChild()) {
    const auto item = add(FACEBOOK_MAIL, MailboxItemType::Facebook, 7);
    item->Title = "IDS_FACEBOOK_CONNECT_TITLE";
    item->Description = "IDS_FACEBOOK_CONNECT_DESC";
  }
  const auto gift = MailAdvertisement::Find();
  if (gift && CanWatchFor(*gift)) {
    const auto item = add(AD_PLACEMENT_MAIL, MailboxItemType::AdPlacement, 1);
    item->Title = "IDS_AD_MAIL_TITLE";
    item->Description = Localize("IDS_AD_MAIL_DESC", {MailAdvertisement::AmountOf(*gift)});
    item->Status = MailboxItemStatus::NotSeen;
  }
  if (SupportDesk::IsValid() && SupportDesk::Instance().HasUnreadMessages()) {
    const auto item = add(SUPPORT_MAIL, MailboxItemType::Support, 7);
    item->Title = "IDS_SUPPORT_MAIL_TITLE";
    item->Description = "IDS_SUPPORT_MAIL_DESC";
    item->Status = MailboxItemStatus::ForceNotif;
  }
  return mails;
}

}  // namespace Zal
