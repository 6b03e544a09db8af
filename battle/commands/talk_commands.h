// The client's end of what players say to one another in a battle (commands/battle/talk_messages.h). Whoever speaks raises
// the command's id; what was said, also by the player himself, comes back as an event.
#pragma once
#include "commands/battle/talk_messages.h"
#include "commands/framework/network_command.h"

namespace Zal {

// The keys of the arguments.
namespace BattleTalk {
constexpr std::string_view EMOTE_UID = "emid", EMOTE_TYPE = "emty", SYSTEM_MESSAGE_ID = "bymid";
}

// → ReceiveBattleEmoteEvent
class BattleEmote_Dispatcher : public NetworkCommand<BattleEmote_Request> {
 public:
  explicit BattleEmote_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::BATTLE_EMOTE, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(BattleEmote_Request& request) override;
  void CommandCallBack(const Ptr<BattleEmote_Response>& response) override;
};

// → ReceiveOpponentBattleEmoteEvent
class OpponentBattleEmote_Dispatcher : public PushedCommand<OpponentBattleEmote_Response> {
 public:
  explicit OpponentBattleEmote_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::OPPONENT_BATTLE_EMOTE) {}

 protected:
  void CommandCallBack(const Ptr<OpponentBattleEmote_Response>& event) override;
};

// → ReceiveBattleSystemMessageOnCallBackEvent
class BroadcastBattleSystemMessage_Dispatcher : public NetworkCommand<Broadcast_BattleSystemMessage_Request> {
 public:
  explicit BroadcastBattleSystemMessage_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::BROADCAST_BATTLE_SYSTEM_MESSAGE, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(Broadcast_BattleSystemMessage_Request& request) override;
  void CommandCallBack(const Ptr<Broadcast_BattleSystemMessage_Response>& response) override;
};

// → ReceiveBattleSystemMessageEvent
class ReceiveBattleSystemMessage_Dispatcher : public PushedCommand<ReceiveBattleSystemMessage_Response> {
 public:
  explicit ReceiveBattleSystemMessage_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::RECEIVE_BATTLE_SYSTEM_MESSAGE) {}

 protected:
  void CommandCallBack(const Ptr<ReceiveBattleSystemMessage_Response>& event) override;
};

}  // namespace Zal
