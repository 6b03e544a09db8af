// Passes on what clients tell one another. Topics are there as long as somebody has subscribed to them.
#include "net/services/topics.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/bounds.h"
#include "backend/framework/login.h"
#include "backend/framework/outbox.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace OrvexNet;

namespace {

constexpr int64_t MOST_SUBSCRIBERS = 100;
constexpr size_t MOST_TOPICS = 50;  // of a player
constexpr size_t LONGEST_KEY = 200, LONGEST_MESSAGE = 16 << 10;
constexpr const char* MADE_BY_PLAYERS = "player";

class Topics {
 public:
  struct Subscribers {
    int64_t Most = MOST_SUBSCRIBERS;
    std::vector<int64_t> Accounts;
  };

  // None for one that isn't there.
  const Subscribers* Find(const std::string& key) const {
    const auto topic = _all.find(key);
    return topic == _all.end() ? nullptr : &topic->second;
  }
  std::vector<std::string> Of(int64_t account) const {
    std::vector<std::string> keys;
    for (const auto& [key, subscribers] : _all) {
      if (Engine::Contains(subscribers.Accounts, account)) keys.push_back(key);
    }
    return keys;
  }

  void Subscribe(const Account& player, const std::string& key, std::optional<int64_t> most) {
    const Subscribers* const known = Find(key);
    if (known && Engine::Contains(known->Accounts, player.Id)) return;
    if (key.empty() || key.size() > LONGEST_KEY || Of(player.Id).size() >= MOST_TOPICS)
      throw BadRequest("He can't subscribe to that.");
    if (known && std::ssize(known->Accounts) >= known->Most) throw BadRequest("The topic is full.");
    Subscribers& topic = _all[key];
    if (!known) topic.Most = std::clamp<int64_t>(most.value_or(MOST_SUBSCRIBERS), 1, MOST_SUBSCRIBERS);
    TopicSubscribeReceived subscribed;
    subscribed.TopicKey = key;
    subscribed.SubscribingAccountId = player.Id;
    Tell(player, subscribed);
    topic.Accounts.push_back(player.Id);
  }

  void Unsubscribe(const Account& player, const std::string& key) {
    const auto topic = _all.find(key);
    if (topic == _all.end() || std::erase(topic->second.Accounts, player.Id) == 0) return;
    TopicUnsubscribeReceived unsubscribed;
    unsubscribed.TopicKey = key;
    unsubscribed.UnsubscribingAccountId = player.Id;
    Tell(player, unsubscribed);
    if (!topic->second.Accounts.empty()) return;
    _all.erase(topic);
    TopicDeleted deleted;
    deleted.TopicKey = key;
    Mention(player, deleted);
  }

  // All others who have subscribed.
  void Tell(const Account& from, const TopicEvent& event) const {
    const Subscribers* const topic = Find(event.TopicKey);
    for (const int64_t account : topic ? topic->Accounts : std::vector<int64_t>()) {
      const auto session = account == from.Id ? nullptr : from.World.FindSession(account);
      if (session) session->Push(event);
    }
  }

 private:
  std::map<std::string, Subscribers> _all;
};

Topics& TopicsOf(const Session& session) { return session.World->Live<Topics>(); }

void RequireShort(const GameServerMap& message) {
  if (SizeOf(message) > LONGEST_MESSAGE) throw BadRequest("The message is too long.");
}

void SendDirectly(Session& session, const LocalDirectMessageRequest& request,
                  LocalDirectMessageResponse& answer) {
  RequireShort(request.Message);
  const auto receiver = session.World->FindSession(request.AccountId);
  answer.ReceiverUserConnected = bool(receiver);
  if (!receiver) return;
  LocalDirectMessageReceived received;
  received.SenderAccountId = session.Player->Id;
  received.Message = request.Message;
  receiver->Push(received);
}

void Publish(Session& session, const TopicPublishMessageRequest& request,
             TopicPublishMessageResponse& answer) {
  RequireShort(request.Message);
  answer.IsTopicExists = TopicsOf(session).Find(request.TopicKey);
  TopicPublishMessageReceived published;
  published.TopicKey = request.TopicKey;
  published.Message = request.Message;
  published.SenderAccountId = session.Player->Id;
  TopicsOf(session).Tell(*session.Player, published);
}

}  // namespace

const Area TOPICS([](CommandTable& commands) {
  commands.Add<LocalDirectMessageRequest>(&SendDirectly);
  commands.Add<TopicPublishMessageRequest>(&Publish);
  commands.Add<TopicCreateAndSubscribeRequest>(
      [](Session& session, const TopicCreateAndSubscribeRequest& request, TopicCreateAndSubscribeResponse&) {
        TopicsOf(session).Subscribe(*session.Player, request.TopicKey, request.MaxUsersCount);
      });
  commands.Add<TopicUnsubscribeRequest>(
      [](Session& session, const TopicUnsubscribeRequest& request, TopicUnsubscribeResponse&) {
        TopicsOf(session).Unsubscribe(*session.Player, request.TopicKey);
      });
  commands.Add<TopicDoExistsRequest>(
      [](Session& session, const TopicDoExistsRequest& request, TopicDoExistsResponse& answer) {
        answer.IsTopicExists = TopicsOf(session).Find(request.TopicKey);
      });
  commands.Add<TopicListRequest>([](Session& session, const TopicListRequest&, TopicListResponse& answer) {
    for (const std::string& key : TopicsOf(session).Of(session.Player->Id))
      answer.TopicsList.push_back({key, MADE_BY_PLAYERS});
  });
  commands.Add<TopicListUsersRequest>(
      [](Session& session, const TopicListUsersRequest& request, TopicListUsersResponse& answer) {
        if (const auto* const topic = TopicsOf(session).Find(request.TopicKey))
          answer.AccountIds = topic->Accounts;
      });
  commands.Add<TopicSizeRequest>(
      [](Session& session, const TopicSizeRequest& request, TopicSizeResponse& answer) {
        const auto* const topic = TopicsOf(session).Find(request.TopicKey);
        answer.Size = topic ? std::ssize(topic->Accounts) : 0;
      });
});

const Area TOPIC_DEEDS([](Deeds& deeds) {
  deeds.On<PlayerLeft>([](Account& player, const PlayerLeft&) {
    auto& topics = player.World.Live<Topics>();
    for (const std::string& key : topics.Of(player.Id)) topics.Unsubscribe(player, key);
  });
});

}  // namespace Backend
