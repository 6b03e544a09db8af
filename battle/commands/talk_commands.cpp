#include "battle/commands/talk_commands.h"

#include "battle/match/match_controller.h"
#include "events/battle_hud_events.h"
#include "events/emote_events.h"

namespace Zal {

namespace {

bool IsValid(int64_t messageId) { return messageId != int64_t(BattleSystemMessageContent::INVALID); }

}  // namespace

void BattleEmote_Dispatcher::Fill(BattleEmote_Request& request) {
  const MatchController& match = MatchController::Instance();
  request.EmoteUID = Arguments().getParam<std::string>(BattleTalk::EMOTE_UID);
  request.TypeEmote = Arguments().getParam<TypeEmote>(BattleTalk::EMOTE_TYPE);
  request.OwnerAccountID = match.MyAccountId;
  request.TargetAccountID = match.AllAccountIdResultScreen;
  request.GameMode = GameModeToString(match.Settings.GameMode);
}

void BattleEmote_Dispatcher::CommandCallBack(const Ptr<BattleEmote_Response>& response) {
  if (response && response->Ok && !response->EmoteUID.empty())
    EventDelegate::FireReceiveBattleEmoteEvent(response);
}

void OpponentBattleEmote_Dispatcher::CommandCallBack(const Ptr<OpponentBattleEmote_Response>& event) {
  EventDelegate::FireReceiveOpponentBattleEmoteEvent(event);
}

void BroadcastBattleSystemMessage_Dispatcher::Fill(Broadcast_BattleSystemMessage_Request& request) {
  const MatchController& match = MatchController::Instance();
  request.BattleSystemMessageId = Arguments().getParam<int64_t>(BattleTalk::SYSTEM_MESSAGE_ID);
  request.OwnerAccountID = match.MyAccountId;
  request.PlayerAccountIDs = match.AccountsIdInTheMatch();
}

void BroadcastBattleSystemMessage_Dispatcher::CommandCallBack(
    const Ptr<Broadcast_BattleSystemMessage_Response>& response) {
  if (response && response->Result == CommandResults::OK && IsValid(response->BattleSystemMessageId))
    EventDelegate::FireReceiveBattleSystemMessageOnCallBackEvent(response);
}

void ReceiveBattleSystemMessage_Dispatcher::CommandCallBack(
    const Ptr<ReceiveBattleSystemMessage_Response>& event) {
  if (IsValid(event->BattleSystemMessageId)) EventDelegate::FireReceiveBattleSystemMessageEvent(event);
}

}  // namespace Zal
