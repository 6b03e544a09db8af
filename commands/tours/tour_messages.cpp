/*
 * Ties the tour requests to their command ids and maps requests and answers to their keys.
 * Requests without a Describe here, such as ReplayTour_Request, add nothing to what their base
 * class sends. Most answers can bring a TourSave, but its key differs from one to the next, so a
 * key can't be carried over by analogy.
 */
#include "commands/tours/tour_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetTourSave_Request> GET_SAVE(CommandIds::GET_TOUR_SAVE);
const SfcCommand<ReplayTour_Request> REPLAY(CommandIds::REPLAY_TOUR);
const SfcCommand<TourRestoreCreature_Request> RESTORE(CommandIds::TOUR_RESTORE_CREATURE);
const SfcCommand<TourExpired_Request> EXPIRED(CommandIds::TOUR_EXPIRED);
const SfcCommand<CheatResetTourCompletionCount_Request> RESET_COMPLETIONS(
    CommandIds::CHEAT_RESET_TOUR_COMPLETION_COUNT);
const SfcCommand<CheatResetTourReplayBoughtCount_Request> RESET_REPLAYS(
    CommandIds::CHEAT_RESET_TOUR_REPLAY_BOUGHT_COUNT);
const SfcCommand<CheatSetTourCreatureHP_Request> SET_HEALTH(CommandIds::CHEAT_SET_TOUR_PLAYER_CREATURE_HP);
const SfcCommand<CheatSetTourNodeProgress_Request> SET_PROGRESS(CommandIds::CHEAT_SET_TOUR_NODE_PROGRESS);

}  // namespace

// The save travels as tte here, as ts in the answers to replays and cheats, and as ttesp in
// TourMatchResult.
void GetTourSave_Response::Describe(Fields& fields) {
  fields("tte", Save, Optional{});
  fields("nexp", NewlyExpired, Optional{});
  fields("exid", ExpiredTour, Optional{});
  Command_Response_Results::Describe(fields);
}

void ReplayTour_Response::Describe(Fields& fields) {
  fields("ts", Save, Optional{});
  fields("res", NewResourcesValues, Optional{});
  Command_Response_Results::Describe(fields);
}

void TourRestoreCreature_Response::Describe(Fields& fields) {
  fields("cguid", CreatureGuid);
  // Goes through ReplayTour_Response, which adds the save and the resources and then calls its own
  // base. Calling Command_Response_Results directly would drop both.
  ReplayTour_Response::Describe(fields);
}
void TourRestoreCreature_Request::Describe(Fields& fields) {
  fields("cguid", CreatureGuid);
  OperationRequest::Describe(fields);
}

void TourExpired_Response::Describe(Fields& fields) {
  fields("exp", IsTourExpired, Optional{});
  Command_Response_Results::Describe(fields);
}
// The same key goes both ways: here it carries what the client believes, in the answer what the
// server has found.
void TourExpired_Request::Describe(Fields& fields) {
  fields("exp", IsTourExpired, Optional{});
  SfcRequestFor::Describe(fields);
}

void CheatTour_Response::Describe(Fields& fields) {
  fields("ts", Save, Optional{});
  fields("icou", IsCreatureOpponentUpdate, Optional{});
  Command_Response_Results::Describe(fields);
}
// Without ocni the creature is the player's, so that key has to stay optional.
void CheatSetTourCreatureHP_Request::Describe(Fields& fields) {
  fields("mhp", MissingHp);
  // The key id holds a flag here, not an identifier as in the tournament messages.
  fields("id", IsDead);
  fields("nru", NumberOfRestoresUsed, Optional{});
  fields("cguid", CreatureGuid);
  fields("ocni", OpponentCreatureNodeIndex, Optional{});
  SfcRequestFor::Describe(fields);
}
void CheatSetTourNodeProgress_Request::Describe(Fields& fields) {
  fields("nodeindex", NodeIndex);
  SfcRequestFor::Describe(fields);
}

// Only the account is required. No base Describe is called, as this is a plain Engine::Object and
// not an answer to a request.
void TourMatchResult::Describe(Fields& fields) {
  fields("aid", AccountId);
  fields("ttesp", TourSaveProgress, Optional{});
  fields("tteni", NodeIndex, Optional{});
  fields("ttepc", PlayerCreatures, Optional{});
  fields("ttenr", BattleNodeRewards, Optional{});
  fields("irc", IsRewardCollected, Optional{});
}

}  // namespace Zal
