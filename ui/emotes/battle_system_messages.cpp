#include "ui/emotes/battle_system_messages.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "commands/battle/talk_messages.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "events/battle_hud_events.h"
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
  _listeners.Add(UserReconnected, [this] { Start(Broadcast(int64_t(Content::PLAYER_RECONNECTED))); });
  _listeners.Add(SendBattleSystemMessageEvent, [this](int64_t messageId) { Start(Broadcast(messageId)); });
  _listeners.Add(ReceiveBattleSystemMessageEvent, [this](const auto& message) {
    ShowBattleSystemMessage(message->OwnerAccountID, message->BattleSystemMessageId);
  });
}

Engine::Routine BattleSystemMessageController::Broadcast(int64_t messageId) {
  const MatchController& match = MatchController::Instance();
  Broadcast_BattleSystemMessage_Request request;
  request.BattleSystemMessageId = messageId;
  request.OwnerAccountID = match.MyAccountId;
  request.PlayerAccountIDs = match.AccountsIdInTheMatch();
  const auto told = co_await Ask(request);
  if (HasSucceeded(told)) EventDelegate::FireReceiveBattleSystemMessageOnCallBackEvent(told);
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
