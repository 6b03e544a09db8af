#include "commands/battle/matchmaking_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetMatchmakingScore_Request> SCORE(CommandIds::MATCHMAKING_SCORE);
const SfcCommand<MatchmakingMakeRequest> MAKE(CommandIds::MATCHMAKING_REQUEST);
const SfcCommand<MatchmakingCancelRequest> CANCEL(CommandIds::CANCEL_MATCHMAKING);
const SfcServerMessage<MatchmakingAnswerReceived> ANSWER(CommandIds::MATCHMAKING_ANSWER);

}  // namespace

void GetMatchmakingScore_Response::Describe(Fields& fields) {
  fields("ms", MatchmakingScore, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetMatchmakingScore_Request::Describe(Fields& fields) {
  fields("gm", GameMode);
  fields("teid", TournamentEventId);
  SfcRequestFor::Describe(fields);
}

void MatchmakingMakeRequest::Describe(Fields& fields) {
  fields("l", MatchPointsLow);
  fields("u", MatchPointsHigh);
  fields("p", MatchPointsSelf);
  fields("pn", PoolId, Optional{});
  SfcRequestFor::Describe(fields);
}

void MatchmakingAnswerReceived::Describe(Fields& fields) {
  fields("p", MatchPointsSelf);
  fields("oa", AccountIdOther);
  fields("op", MatchPointsOther);
  fields("lk", LoopAccessToken, Optional{});
  fields("tk", StatusToken, Optional{});
  fields("pn", PoolId);
  SfcServerEvent::Describe(fields);
}

}  // namespace Zal
