#include "core/statemachine/state_machine.h"

#include <array>

#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

// These load their content on top of the state below, so that the way back needs no loading.
bool IsLight(const std::string& state) {
  static constexpr std::array<std::string_view, 3> LIGHT_TRANSITION_TYPES = {
      "CharacterSheet_State", "ArenaInfo_State", "VaVezerode_State"};
  return Engine::Contains(LIGHT_TRANSITION_TYPES, state);
}

Engine::Routine DisposeAtFrameEnd(StateBundles* bundles, StateBundles::Context context) {
  co_await Engine::EndOfFrame();
  bundles->Dispose(context);
}

}  // namespace

void StateMachine::AddState(const StatePtr& state) {
  if (!state) {
    LogWrapper::LogWarning("State is null");
  } else if (!_states.try_emplace(state->Name(), state).second) {
    LogWrapper::LogWarning("Overriding a previously defined state");
  } else {
    _listeners.Add(state->ChangeState, this, &StateMachine::SetState);
  }
}

void StateMachine::RemoveAllStates() {
  _listeners.Clear();
  _states.clear();
}

void StateMachine::Reset() {
  ++*_changes;
  _stateType.clear();
  if (const StatePtr left = std::exchange(_currentState, nullptr)) {
    left->OnExit();
    left->_parameters = nullptr;
  }
  RemoveAllStates();
}

bool StateMachine::IsPresent(const std::string& stateType) const {
  return _currentState && !Engine::Contains(stateType, "Ability") && _currentState->Name() == stateType;
}

bool StateMachine::CanSetState(const std::string& stateType) const {
  return _states.contains(stateType) && !IsPresent(stateType);
}

void StateMachine::Update() {
  if (const StatePtr current = _currentState) current->OnUpdate();
}

void StateMachine::SetState(const std::string& stateType, const ParametersPtr& parameters) {
  if (IsPresent(stateType)) {
    LogWrapper::LogWarning("StateMachine.SetState() CurrentState:" + stateType +
                           " == stateType:" + stateType);
    return;
  }
  ++*_changes;
  const StatePtr old = _currentState;
  const StateBundles::Context oldContext = old ? old->BundleContext : nullptr;
  _previousState = nullptr;
  if (old) {
    old->OnExit();
    old->_parameters = nullptr;
  }

  const auto place = _states.find(stateType);
  if (place == _states.end()) {
    _currentState = nullptr;
    StateChangedEvent.Raise("");
    return;
  }
  _previousState = old;
  _currentState = place->second;
  _stateType = place->first;
  const StatePtr entering = _currentState;
  entering->SetParameters(parameters);
  entering->OnPreInit();
  std::vector<std::string> bundles = entering->GetBundlesToLoad();
  if (parameters) {
    for (std::string& bundle : parameters->getParam(ADDITIONAL_BUNDLES)) {
      bundles.push_back(std::move(bundle));
    }
  }
  Enter(oldContext, bundles);
}

void StateMachine::Enter(const StateBundles::Context& oldContext, const std::vector<std::string>& bundles) {
  const StateBundles::Context kept = _currentState->BundleContext;
  if (!_bundles || bundles.empty()) {
    if (oldContext) _bundles->Dispose(oldContext);
    Finish(nullptr);
  } else if (IsLight(_stateType)) {
    _bundles->Push(bundles, _stateType, WhenLoaded());
  } else if (_previousState && IsLight(_previousState->Name()) && kept && !_bundles->IsDisposed(kept)) {
    Finish(kept);
    if (oldContext) Engine::World::Current().Routines.Start(DisposeAtFrameEnd(_bundles, oldContext));
  } else {
    _bundles->Swap(oldContext, bundles, _stateType, WhenLoaded());
  }
}

StateBundles::Loaded StateMachine::WhenLoaded() {
  return [this, bundles = _bundles, state = _stateType, change = *_changes,
          changes = std::weak_ptr(_changes)](bool success, const StateBundles::Context& context) {
    const auto latest = changes.lock();
    const bool isLate = !latest || *latest != change;
    if (success && !isLate) {
      LogWrapper::Log("StateMachine.OnLoadTransitionDone()");
      Finish(context);
      return;
    }
    if (!success) {
      LogWrapper::LogAssertion("Error during state transition due to failed bundle load.");
    } else {
      LogWrapper::LogWarning("StateMachine.OnLoadTransitionDone() for State: " + state +
                             " but CurrentState: " + (latest ? GetCurrentStateType() : ""));
    }
    if (context) bundles->Dispose(context);
  };
}

void StateMachine::Finish(const StateBundles::Context& context) {
  const StatePtr left = std::exchange(_previousState, nullptr);
  const StatePtr entered = _currentState;
  // What it still holds from an earlier visit would never be let go of.
  const StateBundles::Context kept = std::exchange(entered->BundleContext, context);
  if (kept && kept != context) _bundles->Dispose(kept);
  entered->OnEnter();
  StateChangedEvent.Raise(std::string(_stateType));
  if (left) left->OnPostprocessExit();
}

void StateMachine::ReloadState(const ParametersPtr& parameters) {
  const StatePtr state = _currentState;
  if (!state) return;
  LogWrapper::Log("StateMachine.ReloadState() CurrentState:" + _stateType);
  ++*_changes;
  state->OnExit();
  state->_parameters = nullptr;
  state->OnPostprocessExit();
  state->SetParameters(parameters);
  state->OnPreInit();
  const std::vector<std::string> bundles = state->GetBundlesToLoad();
  if (_bundles && (state->BundleContext || !bundles.empty())) {
    _bundles->Swap(state->BundleContext, bundles, _stateType, WhenLoaded());
  } else {
    Finish(nullptr);
  }
}

}  // namespace Zal
