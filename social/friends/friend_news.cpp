#include "social/friends/friend_news.h"

#include "commands/social/friend_messages.h"
#include "commands/social/notification_provider.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "engine/core/contains.h"
#include "events/friend_events.h"
#include "events/line_events.h"
#include "events/notification_events.h"
#include "net/services/alliance_membership.h"
#include "social/friendships/friend_provider.h"
#include "social/tell_of_player.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr const char* ACCEPTED = "IDS_FRIENDS_NEWS_ACCEPTED";

// The invitations to which nobody has answered yet.
std::string KeyOfLinks() { return OwnKey("FriendLinks"); }
std::vector<std::string> Links() { return LocalDataManager::Instance().LoadStringListEntry(KeyOfLinks()); }

}  // namespace

void FriendNews::OnCreated() {
  NotificationProvider& news = NotificationProvider::Instance();
  _listeners.Add(news.Received<FriendRequestReceived>(), [](const Ptr<FriendRequestReceived>& asked) {
    EventDelegate::FireReceivedPendingInvite(asked->Account(), asked->Time());
    Tell("IDS_FRIENDS_NEWS_ASKS", asked->Account());
  });
  _listeners.Add(news.Received<FriendRequestAccepted>(), [this](const Ptr<FriendRequestAccepted>& accepted) {
    const int64_t account = accepted->Account();
    const auto* const asked = FriendProvider::Instance().Find(account);
    FriendProvider::Instance().SetNew(account);
    if (!_isLooking) _accepting.push_back(account);
    EventDelegate::FireReceivedInviteAcceptance(account, asked ? asked->LastModificationDate : 0);
    Tell(ACCEPTED, account);
  });
  // Who has said yes while he was away is news all the same.
  _listeners.Add(news.Rang, [](const SocialNotification& told) {
    if (told.HasWaited && told.Notice.TextKey == ACCEPTED)
      NotificationProvider::Instance().OnMessageReceived(told.Data);
  });
  _listeners.Add(news.Received<FriendshipEnded>(),
                 [](const auto&) { FriendProvider::Instance().ForceRefresh(); });
  // The server tells news only to who is there.
  _listeners.Add(EventDelegate::LineReturned, [] { FriendProvider::Instance().ForceRefresh(); });
  _listeners.Add(EventDelegate::OnDynamicLinkReceived, [this](const std::string& address) {
    const auto link = OrvexNet::DynamicLink::Parse(address);
    if (link.Action == OrvexNet::DynamicLink::BECOME_FRIENDS) KeepLink(link.Token);
  });
  _listeners.Add(EventDelegate::GetFriends, this, &FriendNews::ShowBadges);
  _listeners.Add(EventDelegate::GetFriends, [this] {
    if (!Links().empty() && !_opening.IsRunning()) _opening = Start(OpenLinks());
    if (!_hasImported && FriendProvider::CanImport()) Start(ImportOnce());
  });
}

void FriendNews::Tell(const char* key, int64_t account) {
  FriendProvider::Instance().ForceRefresh();
  TellOfPlayer(key, account).Forget();
}

void FriendNews::KeepLink(const std::string& token) {
  std::vector<std::string> links = Links();
  if (!Engine::Contains(links, token)) links.push_back(token);
  LocalDataManager::Instance().SaveListEntry(KeyOfLinks(), links);
  if (!_opening.IsRunning()) _opening = Start(OpenLinks());
}

// When nobody answers, they wait, also for the next start of the game.
Engine::Routine FriendNews::OpenLinks() {
  constexpr float PAUSE = 5;  // seconds
  for (;;) {
    const std::vector<std::string> links = Links();
    for (const std::string& token : links) {
      const std::optional<bool> isFriend = co_await FriendProvider::OpenLink(token);
      if (isFriend) OnLinkOpened(token, *isFriend);
    }
    if (Links().empty()) co_return;
    co_await Engine::UnscaledSeconds(PAUSE);
  }
}

void FriendNews::OnLinkOpened(const std::string& token, bool isFriend) {
  std::vector<std::string> links = Links();
  std::erase(links, token);
  LocalDataManager::Instance().SaveListEntry(KeyOfLinks(), links);
  if (!ToasterNotificationCenter::IsValid()) return;
  ToasterNotificationCenter::Instance().Post(isFriend ? "IDS_FRIENDS_LINK_OPENED"
                                                      : "IDS_FRIENDS_LINK_FAILED");
  if (isFriend) EventDelegate::FireOpenSocialTab(SocialTab::Friendlist);
}

// For each account once on this device. Later, he does it himself.
Engine::Routine FriendNews::ImportOnce() {
  _hasImported = true;
  const std::string key = OwnKey("HasImportedFriends");
  if (LocalDataManager::Instance().LoadBoolEntry(key, false)) co_return;
  if (co_await FriendProvider::ImportFriends()) LocalDataManager::Instance().SaveSingleEntry(key, true);
}

void FriendNews::OnSeen() {
  _isLooking = true;
  _accepting.clear();
  ShowBadges();
}

// One for each who waits for the player's answer, or has given him one.
void FriendNews::ShowBadges() {
  for (const std::string& badge : _badges) CallToActionHelper::RemoveSocialMessage(badge);
  _badges.clear();
  const auto show = [this](const char* news, int64_t account) {
    _badges.push_back(news + std::to_string(account));
    CallToActionHelper::DispatchSocialMessage(_badges.back(), CallToActionId::Friend,
                                              CallToAction::LevelType::CallToAction);
  };
  for (const int64_t account :
       FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::ReceivedPending))
    show("friend_request_", account);
  for (const int64_t account : _accepting) show("friend_accepted_", account);
}

}  // namespace Zal
