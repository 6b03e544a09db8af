// Looks after a running match. Whenever the connection has come back, however soon, it asks whether the server still has
// the match. One that stands still is joined anew, which brings what this client has missed; one that has ended is played to
// its end, and one that is no more leads the player out. Main thread.
#pragma once
#include "engine/core/listeners.h"
#include "engine/tasks/task.h"

namespace Zal {

class MatchRecovery {
 public:
  // What would change if the match went on.
  struct Progress {
    int64_t LastUpdate = 0;
    bool HasGap = false;     // later updates wait for a missing one
    bool IsPlaying = false;  // the player still sees what has arrived, and it moves
    bool IsEnding = false;   // only the result is missing
  };

  MatchRecovery();
  // Every frame of a battle.
  void Watch(const Progress& progress);
  void Reset();

 private:
  static constexpr int64_t PATIENCE = 15'000, PATIENCE_WITH_GAP = 4000;  // milliseconds

  bool StandsStill(const Progress& progress);
  Engine::Task<> Ask(bool standsStill);

  int64_t _lastUpdate = -1;
  int64_t _since = 0;  // when the last news was seen, or is due
  bool _isConnected = true;
  bool _isAsking = false;
  int32_t _match = 0;  // counts up, so that no answer counts for a later one
  bool _isEndAwaited = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
