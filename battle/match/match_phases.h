// The phase of the match that the player sees. Entering and leaving each tells the interface, the cameras and the board
// by an event of its own. The server decides what comes next; at its end, the match goes back to StartMatch.
#pragma once
#include <memory>

#include "battle/model/match_phase.h"

namespace Zal {

class ActionChoicePhase;

class MatchPhases {
 public:
  MatchPhases();
  ~MatchPhases();

  MatchPhase Current() const { return _current; }
  // Nothing happens for the phase that it is.
  void ChangeTo(MatchPhase phase);

 private:
  void Enter();
  void Leave();

  MatchPhase _current = MatchPhase::Unknown;
  std::unique_ptr<ActionChoicePhase> _actionChoice;  // while it lasts
};

}  // namespace Zal
