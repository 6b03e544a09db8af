// What has happened in the lobby, one line for each, and badges for what other members say in its chat.
#pragma once
#include "commands/raids/lobby_data.h"
#include "features/raids/lobby/message_feed.h"

namespace Zal {

class LobbyMessageController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_feed", _feed, Engine::OnSameObject{}); }

  // All of the lobby's, each time; those that are new are added.
  void SetSystemMessages(const LobbyData::Messages& messages);
  // Each new one is told as EventDelegate::LobbyPopupChatMessageReceivedEvent.
  void SetChatMessages(const LobbyData::Messages& messages);

  static std::string TextOf(const LobbyMessage& message);

 private:
  Engine::Ref<MessageFeed> _feed;
  int64_t _lastSeenMessageId = 0, _lastSeenChatMessageId = 0;
};

}  // namespace Zal
