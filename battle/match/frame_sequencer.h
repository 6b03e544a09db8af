// Orders the playback of a battle. The events of match updates and phase actions become steps, each under the frame in
// which it happened. The steps run one after the other, none before its frame; while the client catches up, those that
// are due are completed at once.
//
// A new kind of step is a line in frame_sequencer.cpp. Main thread only.
#pragma once
#include <map>

#include "battle/match/intended_action.h"
#include "engine/core/listeners.h"

namespace Zal {

class FrameSequencer {
 public:
  FrameSequencer();

  // Of all animations, effects and tweens of a battle.
  static constexpr float SpeedFactor = 1;

  void Clear();
  bool IsIdle() const { return _queuedFrames.empty(); }
  // Advances one step, or completes all that are due. Answers the frame at which it stopped; -1 when nothing is queued.
  int32_t ProcessFrames(int32_t currentFrameNumber, bool isCatchingUp);
  // The match's last step. An end without a frame of its own isn't shown.
  void OnMatchEnded(const Ptr<Parameters>& parameters);

  // No counter-attack or other answer to the action follows.
  bool IsLastActionInCreatureTurn(const IntendedAction& action) const;
  std::string GetDebugLog() const;

 private:
  using Steps = std::vector<Ptr<IntendedAction>>;

  template <class Step, class Event>
  void PlayAs(Event& event);
  void AddAction(const Parameters& parameters, const Ptr<IntendedAction>& action);
  void AddAbilityResult(const Parameters& parameters);
  bool ProcessFrame(Steps& steps, bool isCatchingUp);

  std::map<int32_t, Steps> _queuedFrames;
  int32_t _abilityNumber = 0;  // of the last one
  Engine::Listeners _listeners;
};

}  // namespace Zal
