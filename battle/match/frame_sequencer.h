// Orders the playback of a battle. The events of match updates and phase actions become steps, each under the frame in
// which it happened. The steps run one after the other, none before its frame; while the client catches up, those that
// are due are completed at once.
//
// Which event becomes which step is said in battle/playback/setup.cpp. Main thread only.
#pragma once
#include <map>

#include "battle/match/intended_action.h"
#include "engine/core/listeners.h"

namespace Zal {

class FrameSequencer {
 public:
  FrameSequencer();

  void Clear() { _queuedFrames.clear(); }
  bool IsIdle() const { return _queuedFrames.empty(); }
  // What is queued hasn't moved on for longer than any step may wait.
  bool IsStuck() const;
  // Advances one step, or completes all that are due. Answers the frame at which it stopped; -1 when nothing is queued.
  int32_t ProcessFrames(int32_t currentFrameNumber, bool isCatchingUp);
  // The match's last step. An end without a frame of its own is shown at once.
  void OnMatchEnded(const Ptr<Parameters>& parameters);

  // No counter-attack or other answer to the action follows.
  bool IsLastActionInCreatureTurn(const IntendedAction& action) const;
  std::string GetDebugLog() const;

 private:
  using Steps = std::vector<Ptr<IntendedAction>>;

  void AddAction(const Parameters& parameters, const Ptr<IntendedAction>& action);
  bool ProcessFrame(Steps& steps, bool isCatchingUp);
  void WatchProgress();

  std::map<int32_t, Steps> _queuedFrames;
  std::pair<int32_t, int32_t> _progress{-1, 0};  // of the first step
  float _unmoved = 0;                            // seconds, since it changed
  Engine::Listeners _listeners;
};

}  // namespace Zal
