#include "commands/session/loop_in_progress.h"

#include "battle/model/match_ended.h"
#include "core/logging/log_wrapper.h"
#include "events/lobby_events.h"
#include "events/match_events.h"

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

void HaveLoopInProgressReceived_Response::Describe(Fields& fields) {
  fields("mlu", LoopUUID, Optional{});
  fields("lopty", LoopType, Optional{});
  fields("hamr", HaveMatchResult, Optional{});
  fields("lblps", RawLobby, Optional{});
  fields("mei", RawMatchEndInfo, Optional{});
  fields("rme", RecoveryMatchEnd, Optional{});
  CommandEventsResults::Describe(fields);
}

void HaveLoopInProgressReceived_Dispatcher::CommandCallBack(
    const Ptr<HaveLoopInProgressReceived_Response>& event) {
  bool isMatchInProgress = false;
  bool isRecovery = event->RecoveryMatchEnd;
  EventDelegate::FireLobbyInProgress(event->RawLobby);
  if (event->Result == CommandResults::NO_LOOP_IN_PROGRESS) {
    LogWrapper::Log("HaveLoopInProgressReceived - No loop in progress.");
  } else if (event->LoopType == CommandResults::LOOP_TYPE_LOBBY) {
    isRecovery = false;
  } else if (event->LoopType == CommandResults::LOOP_TYPE_BATTLE) {
    isRecovery = false;
    isMatchInProgress = event->HaveMatchResult == CommandResults::MATCH_IN_PROGRESS;
    if (isMatchInProgress) {
      EventDelegate::FireNewMatchLoopUUID(event->LoopUUID);
    } else {
      LogWrapper::Log(" MatchInProgress - No match found");
    }
  } else if (event->LoopType == CommandResults::LOOP_TYPE_POST_BATTLE) {
    EventDelegate::FirePostBattleReconnect();
  }
  const auto end = event->RawMatchEndInfo.empty()
                       ? nullptr
                       : MatchUpdateFactory::ParseServerMap(New<GameServerMap>(event->RawMatchEndInfo));
  EventDelegate::FireResumeMatch(isMatchInProgress, end.As<MatchUpdate_MatchEnded>(), isRecovery);
}

}  // namespace Zal
