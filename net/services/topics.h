// What clients tell one another through the game server, as maps that only they understand: one player directly, or all who
// have subscribed to a topic. Whoever isn't there hears nothing.
#pragma once
#include <vector>

#include "net/protocol/game_server_map.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

// --- One player

class LocalDirectMessageResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  bool ReceiverUserConnected = false;
};
class LocalDirectMessageRequest : public SfcRequestFor<LocalDirectMessageResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t AccountId = 0;
  GameServerMap Message;
};
class LocalDirectMessageReceived : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t SenderAccountId = 0;
  GameServerMap Message;
};

// --- Topics. One is there from its first subscriber to its last.

template <class Answer>
class TopicRequest : public SfcRequestFor<Answer> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string TopicKey;
};

class TopicCreateAndSubscribeResponse : public SfcResponse {};
class TopicCreateAndSubscribeRequest : public TopicRequest<TopicCreateAndSubscribeResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::optional<int64_t> MaxUsersCount;  // of a new one
};

class TopicUnsubscribeResponse : public SfcResponse {};
class TopicUnsubscribeRequest : public TopicRequest<TopicUnsubscribeResponse> {};

// Whether there is such a topic.
class TopicExistence : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  bool IsTopicExists = false;
};
class TopicDoExistsResponse : public TopicExistence {};
class TopicDoExistsRequest : public TopicRequest<TopicDoExistsResponse> {};

class TopicPublishMessageResponse : public TopicExistence {};
class TopicPublishMessageRequest : public TopicRequest<TopicPublishMessageResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  GameServerMap Message;
};

struct Topic {
  void Describe(Engine::Fields& fields);
  std::string TopicKey, TopicType;
};
// To which the player has subscribed.
class TopicListResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<Topic> TopicsList;
};
class TopicListRequest : public SfcRequestFor<TopicListResponse> {};

class TopicListUsersResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
};
class TopicListUsersRequest : public TopicRequest<TopicListUsersResponse> {};

class TopicSizeResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t Size = 0;
};
class TopicSizeRequest : public TopicRequest<TopicSizeResponse> {};

// --- What subscribers hear

class TopicEvent : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string TopicKey;
};
class TopicPublishMessageReceived : public TopicEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  GameServerMap Message;
  int64_t SenderAccountId = 0;
};
class TopicSubscribeReceived : public TopicEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t SubscribingAccountId = 0;
};
class TopicUnsubscribeReceived : public TopicEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t UnsubscribingAccountId = 0;
};
// The last subscriber has left it.
class TopicDeleted : public TopicEvent {};

}  // namespace OrvexNet
