// A battle that the player sees again. Its updates come from the recording, each at its frame; nothing is sent.
#include <algorithm>

#include "battle/match/frame_sequencer.h"
#include "battle/match/match_controller.h"
#include "battle/match/match_loader.h"
#include "battle/match/replay_manager.h"
#include "commands/battle/replay_messages.h"
#include "events/battle_result_events.h"
#include "session/time/network_timer.h"

namespace Zal {

// The battle is loaded like any other one then, unless there is nothing to see.
void MatchController::PrepareReplay(const ReplayInfos& replay) {
  ResetMatchValues();
  if (replay.Match_Update.empty()) return;
  _readingMode = ReadingMode::Replay;
  _loader = std::make_unique<MatchLoader>();
  MatchData beginning = replay;
  beginning.Match_Update.clear();
  InitMatchState(beginning);
  SyncMatchState(beginning);
  SetMatchId(replay.MatchId);
  Settings.IsReplay = true;
}

// While the players of then chose, nothing moved: the choice is seen for a moment, and then what came of it.
void MatchController::SkipThinking() {
  constexpr int64_t SECONDS_TO_SEE_CHOICE = 1;
  const bool isChoice =
      CurrentPhase() == MatchPhase::ActionChoice || CurrentPhase() == MatchPhase::ReplacementChoice;
  const auto next = _replays->GetNextFrame();
  if (!isChoice || !next || !_frameSequencer->IsIdle() || _data.FrameLength == 0) return;
  const int64_t wait = (int64_t{*next} - _data.FrameNumber) * _data.FrameLength;
  _data.StartTime -= std::max<int64_t>(wait - SECONDS_TO_SEE_CHOICE * 1000, 0);
}

void MatchController::PlayReplay() {
  if (_replays->IsReplayAvailable() && !_replays->IsPlayingReplay()) {
    _data.StartTime = NetworkTimer::GetServerTime();
    _replays->StartReplay();
  }
  SkipThinking();
  _replays->FeedFrameNumber(_data.FrameNumber);
  const bool isOver =
      _replays->IsFinished() && _matchUpdates.empty() && CurrentPhase() == MatchPhase::MatchEnd;
  if (isOver && !std::exchange(_isResultShown, true)) EventDelegate::FireBattleEndSkippedEvent();
}

}  // namespace Zal
