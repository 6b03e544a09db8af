/*
 * Binds the two replay requests to their command ids and describes what they carry: first a list
 * of match ids, then the whole match for one of them.
 */
#include "commands/battle/replay_messages.h"

#include "battle/model/match_update.h"
#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetReplayList_Request> LIST(CommandIds::GET_REPLAY_LIST);
const SfcCommand<GetReplay_Request> REPLAY(CommandIds::GET_REPLAY);

}  // namespace

// The four own fields and those of MatchData share one level, so a new key must differ from the
// keys there.
void ReplayInfos::Describe(Fields& fields) {
  fields("mid", MatchId);
  fields("sv", ServerVersion);
  fields("sp", ServerProtocol);
  fields("pids", PlayerIds);
  MatchData::Describe(fields);
}

void GetReplayList_Response::Describe(Fields& fields) {
  fields("rl", ReplayList, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetReplay_Response::Describe(Fields& fields) {
  fields("replay", Replay, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetReplay_Request::Describe(Fields& fields) {
  fields("mid", MatchId);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
