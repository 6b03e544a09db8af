/*
 * Ties the question and its answer to two ids, since the answer comes as a push of its own.
 */
#include "commands/session/loop_in_progress.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<HaveLoopInProgress_Request> HAVE_LOOP(CommandIds::HAVE_LOOP_IN_PROGRESS);
const SfcServerMessage<HaveLoopInProgressReceived_Response> LOOP_RECEIVED(
    CommandIds::HAVE_LOOP_IN_PROGRESS_RECEIVED);
}  // namespace

void HaveLoopInProgress_Request::Describe(Fields& fields) {
  fields("isCatchingUp", IsCatchingUp, Optional{});
  SfcRequestFor::Describe(fields);
}

// Each field named here is optional. The lobby and the match end stay as raw maps, and
// HaveMatchResult is text, not a flag.
void HaveLoopInProgressReceived_Response::Describe(Fields& fields) {
  fields("mlu", LoopUUID, Optional{});
  fields("lopty", LoopType, Optional{});
  fields("hamr", HaveMatchResult, Optional{});
  fields("lblps", RawLobby, Optional{});
  fields("mei", RawMatchEndInfo, Optional{});
  fields("rme", RecoveryMatchEnd, Optional{});
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
