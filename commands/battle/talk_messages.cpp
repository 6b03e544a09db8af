/*
 * Describes emotes and system messages, each in three forms: the speaker's request, the answer to
 * it, and the push that the others get. The three share the keys "oai" for the speaker and "emid"
 * or "bymid" for what is said, so a changed key has to change in all of them.
 */
#include "commands/battle/talk_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<BattleEmote_Request> EMOTE(CommandIds::BATTLE_EMOTE);
const SfcServerMessage<OpponentBattleEmote_Response> OPPONENT_EMOTE(CommandIds::OPPONENT_BATTLE_EMOTE);
const SfcCommand<Broadcast_BattleSystemMessage_Request> BROADCAST(
    CommandIds::BROADCAST_BATTLE_SYSTEM_MESSAGE);
const SfcServerMessage<ReceiveBattleSystemMessage_Response> RECEIVED(
    CommandIds::RECEIVE_BATTLE_SYSTEM_MESSAGE);

}  // namespace

void BattleEmote_Response::Describe(Fields& fields) {
  fields("oai", OwnerAccountID, Optional{});
  fields("emid", EmoteUID, Optional{});
  Command_Response_Results::Describe(fields);
}

void BattleEmote_Request::Describe(Fields& fields) {
  fields("emid", EmoteUID);
  fields("oai", OwnerAccountID);
  // The same key as PlayerAccountIDs has below: a list for each side, not one flat list.
  fields("players", TargetAccountID);
  fields("emty", TypeEmote);
  fields("gm", GameMode);
  SfcRequestFor::Describe(fields);
}

void OpponentBattleEmote_Response::Describe(Fields& fields) {
  fields("oai", OwnerAccountID, Optional{});
  fields("emid", EmoteUID, Optional{});
  SfcServerEvent::Describe(fields);
}

void Broadcast_BattleSystemMessage_Response::Describe(Fields& fields) {
  // Speaker and message are not Optional{} in this answer, unlike in the answer to an emote.
  fields("oai", OwnerAccountID);
  fields("bymid", BattleSystemMessageId);
  Command_Response_Results::Describe(fields);
}

void Broadcast_BattleSystemMessage_Request::Describe(Fields& fields) {
  fields("oai", OwnerAccountID);
  fields("bymid", BattleSystemMessageId);
  fields("players", PlayerAccountIDs);
  SfcRequestFor::Describe(fields);
}

void ReceiveBattleSystemMessage_Response::Describe(Fields& fields) {
  fields("oai", OwnerAccountID);
  fields("bymid", BattleSystemMessageId);
  SfcServerEvent::Describe(fields);
}

}  // namespace Zal
