// The visual phases of a widget: states numbered from 0, each with what happens on entering, on each frame
// and on leaving. A requested change is made by the owner's next Update.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/event.h"

namespace Zal {

class InternalStateMachine {
 public:
  class State {
   public:
    // What happens may be none.
    using Function = std::function<void()>;
    State(int32_t id, Function enter, Function update, Function exit);

    const int32_t Identifier;
    Engine::Event<> EnterFunction;
    Engine::Event<> UpdateFunction;
    Engine::Event<> ExitFunction;
  };

  // States are added in the order of their ids: 0, 1, 2 and so on.
  State& AddState(int32_t id, State::Function enter, State::Function update = nullptr,
                  State::Function exit = nullptr);

  // Asks for a state; the latest request before an Update counts.
  void SetState(int32_t id) { _desiredStateId = _nextStateId = id; }
  // Makes the change that was asked for, or else updates the present state. Called once per frame.
  void Update();

  // The present state's id; the number of states while there is none.
  int32_t GetCurrentState() const;
  // The state that was asked for and not entered since, or NO_STATE.
  int32_t GetNextState() const { return _nextStateId; }
  int32_t GetPreviousState() const { return _previousStateId; }

  // After a state has been entered.
  Engine::Event<int32_t /*id*/> StateChanged;

  static constexpr int32_t NO_STATE = -1;

 private:
  void ChangeTo(int32_t id);

  State* _currentState = nullptr;
  int32_t _desiredStateId = NO_STATE;
  int32_t _previousStateId = NO_STATE;
  int32_t _nextStateId = NO_STATE;
  std::vector<std::unique_ptr<State>> _states;
};

}  // namespace Zal
