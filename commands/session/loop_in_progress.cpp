#include "commands/session/loop_in_progress.h"

#include "battle/model/match_ended.h"
#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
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

namespace {

void TakeOver(const HaveLoopInProgressReceived_Response& told) {
  bool isMatchInProgress = false;
  bool isRecovery = told.RecoveryMatchEnd;
  EventDelegate::FireLobbyInProgress(told.RawLobby);
  if (told.Result != CommandResults::NO_LOOP_IN_PROGRESS) {
    if (told.LoopType == CommandResults::LOOP_TYPE_POST_BATTLE) {
      EventDelegate::FirePostBattleReconnect();
    } else if (told.LoopType == CommandResults::LOOP_TYPE_LOBBY) {
      isRecovery = false;
    } else if (told.LoopType == CommandResults::LOOP_TYPE_BATTLE) {
      isRecovery = false;
      isMatchInProgress = told.HaveMatchResult == CommandResults::MATCH_IN_PROGRESS;
      if (isMatchInProgress) EventDelegate::FireNewMatchLoopUUID(told.LoopUUID);
    }
  }
  const auto end = told.RawMatchEndInfo.empty()
                       ? nullptr
                       : MatchUpdateFactory::ParseServerMap(New<GameServerMap>(told.RawMatchEndInfo));
  EventDelegate::FireResumeMatch(isMatchInProgress, end.As<MatchUpdate_MatchEnded>(), isRecovery);
}

}  // namespace

const Setup LOOP_IN_PROGRESS([](Engine::World& world) {
  DefineCommand<HaveLoopInProgress_Request>(world);
  DefinePush<HaveLoopInProgressReceived_Response>(world, &TakeOver);
});

}  // namespace Zal
