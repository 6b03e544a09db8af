// Runs what happens by itself when the main menu opens: rewards that wait are collected, news and offers are
// shown, one after the other. The state of the main menu owns one, sets it up for where the player comes from,
// and starts it when the screens are there. Main thread only.
//
// Steps are described in main_menu_step.h; main_menu_sequences.h says which of them run, and in which order.
// Those whose feature the game doesn't have are left out.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/statemachine/state_machine.h"
#include "events/game_state.h"

namespace Zal {

class BaseMainMenuSequenceState;

class MainMenuSequencer {
 public:
  // No sequence has come to its end yet, apart from those of the tutorial.
  bool FirstTime = true;
  // After the last step. Its handlers may set up and start another sequence.
  Engine::Event<> MainMenuSequenceDone;

  // Gives up what was running, and prepares the steps for a player who comes from this part of the game.
  void SetupStateMachine(GameState from = GameState::None);
  // The same for a player who is there already, and has opened a link.
  void SetupForLink();
  // Begins with the first step. Steps that have nothing to do end at once, so that the whole sequence may be over
  // when this returns.
  void Start();
  // Called once per frame.
  void Update() { _stateMachine.Update(); }
  // The player is somewhere else: what would come next waits for another start.
  void Leave() { _isLeft = true; }
  // Asked before each step: he is on his way, which has closed what the last one has shown.
  std::function<bool()> IsLeaving = [] { return false; };
  // Gives up what is running, and forgets all steps.
  MainMenuSequencer& Reset();

  // From when the main menu is entered until the last step has ended.
  static bool IsUnderWay();

  const std::vector<std::string>& Steps() const { return _stateExecutionOrder; }

  // --- For the steps
  // Only the one that runs is heard.
  void StateCompleted(const BaseMainMenuSequenceState& step);
  // The next one follows all the same.
  void StateFailed(const BaseMainMenuSequenceState& step);
  void JumpToState(const std::string& step);

 private:
  void AddSteps(const std::vector<std::string>& names);
  void Activate(size_t index);
  void GoOnAfter(const BaseMainMenuSequenceState& step);
  // The number of steps when there is none of this name.
  size_t IndexOf(const std::string& step) const;
  void EndSequence();

  StateMachine _stateMachine;
  std::vector<std::string> _stateExecutionOrder;
  bool _isLeft = false;
};

}  // namespace Zal
