// A battle that the player sees again. Its updates come from the recording, each at its frame; nothing is sent.
#include "battle/match/match_controller.h"
#include "battle/match/match_loader.h"
#include "battle/match/replay_manager.h"
#include "commands/battle/replay_messages.h"
#include "events/battle_result_events.h"
#include "session/time/network_timer.h"

namespace Zal {

// The battle is loaded like any other one then.
void MatchController::PrepareReplay(const ReplayInfos& replay) {
  ResetMatchValues();
  _readingMode = ReadingMode::Replay;
  _loader = std::make_unique<MatchLoader>();
  MatchData beginning = replay;
  beginning.Match_Update.clear();
  InitMatchState(beginning);
  SyncMatchState(beginning);
  SetMatchId(replay.MatchId);
  Settings.IsReplay = true;
  Settings.PreviousGameMode = GameMode::Undefined;
}

void MatchController::PlayReplay() {
  if (_replays->IsReplayAvailable() && !_replays->IsPlayingReplay()) {
    _data.StartTime = NetworkTimer::GetServerTime();
    _replays->StartReplay();
  }
  _replays->FeedFrameNumber(_data.FrameNumber);
  const bool isOver =
      _replays->IsFinished() && _matchUpdates.empty() && CurrentPhase() == MatchPhase::MatchEnd;
  if (isOver && !std::exchange(_isResultShown, true)) EventDelegate::FireBattleEndSkippedEvent();
}

}  // namespace Zal
