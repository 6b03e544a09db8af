#include "battle/match/match_recovery.h"

#include <algorithm>

#include "base/support/monotonic_time.h"
#include "battle/match/match_controller.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "core/logging/log_wrapper.h"
#include "events/command_events.h"
#include "events/execute_command_async.h"
#include "events/match_events.h"
#include "session/login/login_manager.h"

namespace Zal {

namespace {

// Milliseconds in which the computer was awake: nothing is late because it has slept.
int64_t Now() { return int64_t(Orvex::MonotonicTime().Elapsed().TotalMilliseconds()); }

}  // namespace

MatchRecovery::MatchRecovery() {
  // Of the phase that has just begun. Nothing needs to happen before its end.
  _listeners.Add(EventDelegate::SetBattleTimer,
                 [this](int64_t length, int64_t) { _since = Now() + std::max<int64_t>(length, 0); });
}

void MatchRecovery::Reset() {
  _lastUpdate = -1;
  _isEndAwaited = false;
  ++_match;
}

bool MatchRecovery::StandsStill(const Progress& progress) {
  const int64_t now = Now();
  if (std::exchange(_lastUpdate, progress.LastUpdate) != progress.LastUpdate || _since == 0)
    _since = std::max(_since, now);
  if (progress.HasGap) return now - std::min(_since, now) >= PATIENCE_WITH_GAP;
  if (progress.IsPlaying) _since = std::max(_since, now);
  return now - _since >= PATIENCE;
}

void MatchRecovery::Watch(const Progress& progress) {
  const bool isConnected = !LoginManager::IsValid() || LoginManager::Instance().IsConnected();
  const bool isBack = !std::exchange(_isConnected, isConnected) && isConnected;
  if (!isConnected) _since = 0;
  if (!isConnected || _isAsking) return;
  const bool standsStill = StandsStill(progress);
  if ((isBack && !progress.IsEnding) || standsStill) Ask(standsStill).Forget();
}

Engine::Task<> MatchRecovery::Ask(bool standsStill) {
  const std::string match = MatchController::Instance().MatchLoopUUID();
  const int32_t number = _match;
  _isAsking = true;
  Ptr<MatchInProgress_Response> answer;
  try {
    answer = co_await EventDelegate::OnExecuteCommandAsync<MatchInProgress_Response>(
        CommandIds::MATCH_IN_PROGRESS, Engine::New<Parameters>());
  } catch (const std::exception& error) {
    LogWrapper::LogWarningFormat(LogGroup::Battle, "Nobody says whether the match goes on: {0}",
                                 error.what());
  }
  if (!MatchController::IsValid()) co_return;  // the game has ended meanwhile, and this with it
  _isAsking = false;
  _since = 0;
  MatchController& controller = MatchController::Instance();
  // Without an answer, the next frame asks again when its time has come. Who has left meanwhile isn't brought back.
  if (!answer || !answer->Ok || number != _match || controller.MatchLoopUUID() != match) co_return;
  if (answer->Result == CommandResults::OK && answer->MatchLoopUUID == match) {
    if (!standsStill) co_return;
    LogWrapper::LogWarning(LogGroup::Battle, "The match stands still. Joining it anew.");
    EventDelegate::OnExecuteDefaultCommand(CommandIds::JOIN_MATCH);
  } else if (answer->MatchEndInfo && (!std::exchange(_isEndAwaited, true) || !standsStill)) {
    controller.CatchUpEndedMatch();  // the rest is on its way
  } else {
    controller.CallOff();
  }
}

}  // namespace Zal
