/*
 * Binds the score request to its command id and names the fields of question and answer; only the
 * score in the answer is marked Optional{}.
 */
#include "commands/battle/matchmaking_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetMatchmakingScore_Request> SCORE(CommandIds::MATCHMAKING_SCORE);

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

}  // namespace Zal
