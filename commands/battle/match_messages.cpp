/*
 * Gives the messages of a match their form on the wire: constant objects bind requests and pushes
 * to command ids, and the Describe methods pair short keys with members. Each message ends with a
 * call of its base's Describe, without which the base's own fields would be left out;
 * ActionChoiceData is part of a message and stops after its own. Members can be renamed freely,
 * but the keys are the contract with the other side.
 */
#include "commands/battle/match_messages.h"

#include "battle/model/match_update.h"
#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

// Nothing below refers to these objects by name: constructing them is their whole use, so one that
// looks unused still has to stay.
const SfcCommand<CreateMatch_Request> CREATE_MATCH(CommandIds::CREATE_MATCH);
const SfcServerMessage<MatchCreationCanceled_Response> CANCELED(CommandIds::MATCH_CREATION_CANCELED);
const SfcServerMessage<JoinMatchRequest_Response> JOIN_REQUEST(CommandIds::JOIN_MATCH_REQUEST);
const SfcCommand<JoinMatch_Request> JOIN_MATCH(CommandIds::JOIN_MATCH);
// Only this command and READ_END set Critical; the others here keep the default of the options.
const SfcCommand<PlayerReady_Request> PLAYER_READY(CommandIds::PLAYER_READY,
                                                   {.Critical = CriticalLevel::Low});
const SfcCommand<KeepMatchAlive_Request> KEEP_ALIVE(CommandIds::KEEP_MATCH_ALIVE);
const SfcServerMessage<MatchUpdate_Response> UPDATE(CommandIds::MATCH_UPDATE);
const SfcCommand<ActionChoice_Request> ACTION_CHOICE(CommandIds::ACTION_CHOICE);
const SfcCommand<EndActionChoice_Request> END_ACTION_CHOICE(CommandIds::END_ACTION_CHOICE);
const SfcCommand<ReplacementChoice_Request> REPLACEMENT_CHOICE(CommandIds::REPLACEMENT_CHOICE);
const SfcCommand<UnitSpecialAbility_Request> SPECIAL_ABILITY(CommandIds::UNIT_SPECIAL_ABILITY);
const SfcCommand<MatchInProgress_Request> IN_PROGRESS(CommandIds::MATCH_IN_PROGRESS);
const SfcCommand<ReadMatchEnd_Request> READ_END(CommandIds::READ_MATCH_END, {.Critical = CriticalLevel::Low});

}  // namespace

void CreateMatch_Response::Describe(Fields& fields) {
  fields("mlu", MatchLoopUUID, Optional{});
  fields("trop", Trophies, Optional{});
  fields("bot", IsAgainstComputer, Optional{});
  Command_Response_Results::Describe(fields);
}

void CreateMatch_Request::Describe(Fields& fields) {
  fields("opt", Options, Optional{});
  fields("gm", GameMode, Optional{});
  fields("c", IsUsingCheatDeck, Optional{});
  fields("bot", IsAgainstComputer, Optional{});
  fields("players", PlayerIds);
  fields("loopat", LoopAccessToken, Optional{});
  fields("oov", OnlineOptionVersion);
  SfcRequestFor::Describe(fields);
}

void MatchCreationCanceled_Response::Describe(Fields& fields) {
  // The loop goes under "mid" here, not under "mlu" as in the other messages of this file that
  // name one.
  fields("mid", MatchId);
  CommandEventsResults::Describe(fields);
}

void JoinMatchRequest_Response::Describe(Fields& fields) {
  // Not Optional{}, unlike the same key in CreateMatch_Response: nobody could join without knowing
  // the loop.
  fields("mlu", MatchLoopUUID);
  SfcServerEvent::Describe(fields);
}

void JoinMatch_Response::Describe(Fields& fields) {
  fields("seq_ids", SequenceIds, Optional{});
  fields("match", Match, Optional{});
  Command_Response_Results::Describe(fields);
}

void JoinMatch_Request::Describe(Fields& fields) {
  fields("ppn", PlayerProfileName, Optional{});
  fields("ppu", PlayerPictureUrl, Optional{});
  fields("pgi", PlayerGamerIcon, Optional{});
  fields("title", PlayerTitle, Optional{});
  fields("gldid", PlayerGuildId, Optional{});
  fields("pga", PlayerGuildAlias, Optional{});
  fields("pgii", PlayerGuildIconId, Optional{});
  fields("oov", OnlineOptionVersion);
  LoopRequest::Describe(fields);
}

void PlayerReady_Response::Describe(Fields& fields) {
  fields("seq_ids", SequenceIds, Optional{});
  fields("ppf", PlayerProfiles, Optional{});
  Command_Response_Results::Describe(fields);
}

void MatchUpdate_Response::Describe(Fields& fields) {
  fields("mus", Updates);
  SfcServerEvent::Describe(fields);
}

// The swap fields are Optional{}, the two ability fields are not. For a swap (Action "s") with
// Swap_From 3 and Swap_To 5, "ab_id" and "ab_unit" are therefore still described, with 0 unless
// the caller has set them.
void ActionChoiceData::Describe(Fields& fields) {
  fields("sid", PlayerSeatId);
  fields("seq_id", Sequence_Id, Optional{});
  fields("fts", FrameNumber, Optional{});
  fields("a", Action, Optional{});
  fields("swap_from", Swap_From, Optional{});
  fields("swap_to", Swap_To, Optional{});
  fields("ab_id", Ability_Id);
  fields("ab_unit", Ability_Unit_Id);
}

void ActionChoice_Request::Describe(Fields& fields) {
  // The choice is nested, so its sequence number lies inside "acd", whereas the next two requests
  // have "seq_id" at their top level.
  fields("acd", Choice);
  LoopRequest::Describe(fields);
}

void EndActionChoice_Request::Describe(Fields& fields) {
  fields("sid", PlayerSeatId);
  fields("seq_id", Sequence_Id, Optional{});
  fields("fts", FrameNumber, Optional{});
  LoopRequest::Describe(fields);
}

// Sequence number and frame are not Optional{} here, unlike in the two kinds of choice above, and
// no seat is named, only the unit.
void ReplacementChoice_Request::Describe(Fields& fields) {
  fields("seq_id", Sequence_Id);
  fields("fts", FrameNumber);
  fields("uid", UnitId);
  LoopRequest::Describe(fields);
}

void UnitSpecialAbility_Request::Describe(Fields& fields) {
  fields("uid", UnitId);
  LoopRequest::Describe(fields);
}

void MatchInProgress_Response::Describe(Fields& fields) {
  fields("mlu", MatchLoopUUID, Optional{});
  fields("mei", MatchEndInfo, Optional{});
  fields("rme", RecoveryMatchEnd, Optional{});
  Command_Response_Results::Describe(fields);
}

void MatchInProgress_Request::Describe(Fields& fields) {
  fields("in_ftue", IsInFtue, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
