/*
 * Ties the tournament requests to their command ids and maps their members to the keys under which
 * they travel. GET, SUBSCRIBE and END are asked by the client, while POST is a message that the
 * server sends by itself. A Describe here adds its own fields to those of its base classes, which
 * it has to call by name.
 */
#include "commands/tournaments/tournament_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetTournament_Request> GET(CommandIds::GET_TOURNAMENT, {.Critical = CriticalLevel::Low});
const SfcCommand<SubscribeToTournament_Request> SUBSCRIBE(CommandIds::SUBSCRIBE_TO_TOURNAMENT,
                                                          {.Critical = CriticalLevel::Low});
const SfcCommand<EndTournament_Request> END(CommandIds::END_TOURNAMENT, {.Critical = CriticalLevel::Low});
const SfcServerMessage<PostTournament_Response> POST(CommandIds::TOURNAMENT_POSTED);

}  // namespace

// --- What travels

void GetTournament_Response::Describe(Fields& fields) {
  fields("trnm", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

// The id is that of the tournament entered, under the same key by which the request names it.
void SubscribeToTournament_Response::Describe(Fields& fields) {
  fields("tpar", Save, Optional{});
  fields("res", ModifiedResources, Optional{});
  fields("rsc", NewScore, Optional{});
  fields("sap", StartingAp, Optional{});
  fields("sr", IsScoreReset, Optional{});
  fields("id", SubscribedTournamentId, Optional{});
  Command_Response_Results::Describe(fields);
}

void SubscribeToTournament_Request::Describe(Fields& fields) {
  fields("id", TournamentEventId);
  OperationRequest::Describe(fields);
}

// Isn't virtual: EndTournament_Response and PostTournament_Response both inherit it and call it
// from their own Describe.
void TournamentResult::Describe(Fields& fields) {
  RewardAnswer::Describe(fields);
  fields("id", EventTrackingId, Optional{});
  fields("pfr", FinalRank, Optional{});
}

// Both bases have fields, so both calls are needed; without the first one the rewards and the rank
// would be lost.
void EndTournament_Response::Describe(Fields& fields) {
  TournamentResult::Describe(fields);
  Command_Response_Results::Describe(fields);
}

void EndTournament_Request::Describe(Fields& fields) {
  fields("id", TournamentId);
  OperationRequest::Describe(fields);
}

void PostTournament_Response::Describe(Fields& fields) {
  TournamentResult::Describe(fields);
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
