// Switches an owner between named states, loading the content that a state needs before it is entered. Main
// thread only.
#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "core/params/parameter_key.h"
#include "core/statemachine/abstract_state.h"
#include "core/statemachine/state_bundles.h"
#include "engine/core/listeners.h"

namespace Zal {

class StateMachine {
 public:
  using StatePtr = Engine::Ptr<MachineState>;
  using ParametersPtr = Engine::Ptr<Parameters>;
  // Content that a state needs this time, besides its own.
  static constexpr Key<std::vector<std::string>> ADDITIONAL_BUNDLES = "AdditionalBundleToLoad";

  // Without bundles, states are entered at once, whatever they ask for.
  explicit StateMachine(StateBundles* bundles = nullptr) : _bundles(bundles) {}

  // Raised with the name of a state that has been entered, or with "" when there is no state of a requested
  // name.
  Engine::Event<const std::string& /*state*/> StateChangedEvent;

  // The first state of a class stays.
  void AddState(const StatePtr& state);
  void RemoveAllStates();
  // Leaves the present state and forgets all.
  void Reset();

  // The state of this class, or none.
  template <class State>
  Engine::Ptr<State> Find() const {
    const auto place = _states.find(MachineState::NameOf<State>());
    return place == _states.end() ? nullptr : place->second.template As<State>();
  }
  // The state entered last or being entered, or none.
  const StatePtr& CurrentState() const { return _currentState; }
  std::string GetCurrentStateType() const { return _currentState ? _currentState->Name() : ""; }

  // The present state isn't entered again, except one that has "Ability" in its name.
  bool CanSetState(const std::string& stateType) const;
  void SetState(const std::string& stateType, const ParametersPtr& parameters);
  // Leaves the present state and enters it again.
  void ReloadState(const ParametersPtr& parameters);
  // Called once per frame.
  void Update();

 private:
  bool IsPresent(const std::string& stateType) const;
  void Enter(const StateBundles::Context& oldContext, const std::vector<std::string>& bundles);
  void Finish(const StateBundles::Context& context);
  StateBundles::Loaded WhenLoaded();

  StateBundles* const _bundles;
  StatePtr _currentState;
  // The one that was left, until it has heard that the new one is entered.
  StatePtr _previousState;
  std::unordered_map<std::string, StatePtr> _states;
  std::string _stateType;
  // Counts the changes: content that was loaded for an earlier one, or for a machine that is gone, comes too
  // late.
  std::shared_ptr<uint32_t> _changes = std::make_shared<uint32_t>();
  Engine::Listeners _listeners;
};

}  // namespace Zal
