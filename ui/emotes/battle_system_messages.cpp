#include "ui/emotes/battle_system_messages.h"

#include <algorithm>

#include "battle/commands/talk_commands.h"
#include "battle/match/match_controller.h"
#include "commands/framework/command_ids.h"
#include "core/util/localize.h"
#include "events/battle_hud_events.h"
#include "events/command_events.h"
#include "events/session_events.h"
#include "social/gamer_id_provider.h"

namespace Zal {

namespace {

using Content = BattleSystemMessageContent;

// Whole keys, so that their texts can be found.
const char* TextOf(int64_t messageId) {
  switch (Content(messageId)) {
    case Content::PLAYER_CONNECTION_UNSTABLE:
      return "IDS_LOBBY_MSG2_PLAYER_CONNECTION_UNSTABLE";
    case Content::PLAYER_DISCONNECTED:
      return "IDS_LOBBY_MSG2_PLAYER_DISCONNECTED";
    case Content::PLAYER_RECONNECTED:
      return "IDS_LOBBY_MSG2_PLAYER_RECONNECTED";
    case Content::PLAYER_NOT_RESPONDING:
      return "IDS_LOBBY_MSG2_PLAYER_NOT_RESPONDING";
    default:
      return nullptr;
  }
}

}  // namespace

void BattleSystemMessageController::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(UserReconnected,
                 [this] { OnSendBattleSystemMessage(int64_t(Content::PLAYER_RECONNECTED)); });
  _listeners.Add(SendBattleSystemMessageEvent, this,
                 &BattleSystemMessageController::OnSendBattleSystemMessage);
  const auto show = [this](const auto& message) {
    ShowBattleSystemMessage(message->OwnerAccountID, message->BattleSystemMessageId);
  };
  _listeners.Add(ReceiveBattleSystemMessageOnCallBackEvent, show);
  _listeners.Add(ReceiveBattleSystemMessageEvent, show);
}

void BattleSystemMessageController::OnSendBattleSystemMessage(int64_t messageId) {
  const auto message = Engine::New<Parameters>();
  message->addParam(BattleTalk::SYSTEM_MESSAGE_ID, messageId);
  EventDelegate::OnExecuteCommand(CommandIds::BROADCAST_BATTLE_SYSTEM_MESSAGE, message);
}

void BattleSystemMessageController::ShowBattleSystemMessage(int64_t ownerId, int64_t messageId) {
  const MatchController& match = MatchController::Instance();
  const auto account = match.GetMatchAccount(ownerId);
  const char* const text = TextOf(messageId);
  if (!account || !text) return;
  const bool isRaid = match.Settings.GameMode == GameMode::Raid;
  const size_t most =
      isRaid ? MAX_SYSTEM_MESSAGE_RAID : std::max<size_t>(match.GetTeam(match.GetMyTeamIndex()).size(), 1);
  const std::string name = GamerIdProvider::GetPseudoFromGamerId(account->PlayerProfileName);
  BubbleColumn& side = match.IsInMyTeam(ownerId) ? *_allies : *_opponents;
  side.Add(_messageBubbleTemplate, ownerId, most).SetupMessageBubble(ownerId, Localize(text, {name}));
}

}  // namespace Zal
