#include "core/statemachine/internal_state_machine.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"

namespace Zal {

InternalStateMachine::State::State(int32_t id, Function enter, Function update, Function exit)
    : Identifier(id) {
  if (enter) EnterFunction.Add(std::move(enter));
  if (update) UpdateFunction.Add(std::move(update));
  if (exit) ExitFunction.Add(std::move(exit));
}

InternalStateMachine::State& InternalStateMachine::AddState(int32_t id, State::Function enter,
                                                            State::Function update, State::Function exit) {
  const bool isKnown = std::any_of(_states.begin(), _states.end(),
                                   [id](const auto& state) { return state->Identifier == id; });
  LogWrapper::LogAssert(!isKnown, "Overriding a previously defined state");
  return *_states.emplace_back(
      std::make_unique<State>(id, std::move(enter), std::move(update), std::move(exit)));
}

void InternalStateMachine::Update() {
  if (_desiredStateId != NO_STATE) {
    ChangeTo(std::exchange(_desiredStateId, NO_STATE));
  } else if (_currentState) {
    _currentState->UpdateFunction.Raise();
  }
}

void InternalStateMachine::ChangeTo(int32_t id) {
  if (id < 0 || id >= static_cast<int32_t>(_states.size())) {
    LogWrapper::LogAssertion("State identifier out of bound");
    _nextStateId = NO_STATE;
    return;
  }
  if (_currentState && _currentState->Identifier == id) return;
  if (_currentState) {
    _currentState->ExitFunction.Raise();
    _previousStateId = _currentState->Identifier;
  }
  _nextStateId = NO_STATE;
  _currentState = _states[id].get();
  _currentState->EnterFunction.Raise();
  StateChanged.Raise(id);
}

int32_t InternalStateMachine::GetCurrentState() const {
  return _currentState ? _currentState->Identifier : static_cast<int32_t>(_states.size());
}

}  // namespace Zal
