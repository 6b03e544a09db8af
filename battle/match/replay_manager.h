// Battles that the player sees again: gives their updates to the match when their frames come, as if they had just
// arrived. The match controller has one. Main thread only.
#pragma once
#include <optional>
#include <vector>

#include "battle/forward.h"
#include "engine/core/listeners.h"
#include "engine/core/ptr.h"

namespace Zal {

class ReplayManager {
 public:
  enum class Mode { Stop, Play, Pause };

  ReplayManager();
  void Clear();

  Mode SelectedMode = Mode::Stop;

  // One has been loaded.
  bool IsReplayAvailable() const { return !_loadedReplayMatch.empty(); }
  bool IsPlayingReplay() const { return SelectedMode == Mode::Play; }
  void StartReplay();
  void FeedFrameNumber(uint32_t frameNumber);
  // When the next update comes; none while nothing is played, and after the last one.
  std::optional<uint32_t> GetNextFrame() const;
  // All that was recorded has been given to the match.
  bool IsFinished() const { return IsPlayingReplay() && _currentReplayMatch.empty(); }

 private:
  std::vector<Engine::Ptr<MatchUpdate>> _loadedReplayMatch, _currentReplayMatch;
  Engine::Listeners _listeners;
};

}  // namespace Zal
