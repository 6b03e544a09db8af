#include "social/friends/friend_news.h"

#include "commands/social/friend_messages.h"
#include "commands/social/notification_provider.h"
#include "core/util/localize.h"
#include "social/friends/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void FriendNews::OnCreated() {
  NotificationProvider& news = NotificationProvider::Instance();
  _listeners.Add(news.Received<FriendRequestReceived>(), [this](const Ptr<FriendRequestReceived>& asked) {
    Start(Tell("IDS_FRIENDS_NEWS_ASKS", asked->Account()));
  });
  _listeners.Add(news.Received<FriendRequestAccepted>(), [this](const Ptr<FriendRequestAccepted>& accepted) {
    Start(Tell("IDS_FRIENDS_NEWS_ACCEPTED", accepted->Account()));
  });
}

Engine::Routine FriendNews::Tell(std::string key, int64_t account) {
  FriendProvider::Instance().ForceRefresh();
  const Engine::Task<std::string> asked = GamerIdProvider::Instance().GetPseudo(account);
  const std::string name = co_await asked;
  if (!name.empty() && ToasterNotificationCenter::IsValid())
    ToasterNotificationCenter::Instance().PostLocalizedText(Localize(key, {name}));
}

}  // namespace Zal
