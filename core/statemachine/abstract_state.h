// One state of a StateMachine: made once with its owner and reused for every visit. A visit runs
// SetParameters, OnPreInit, GetBundlesToLoad, OnEnter once the bundles are there, OnExit (even if they never came), and
// OnPostprocessExit when the next state has been entered. OnUpdate runs every frame, also while the bundles load.
#pragma once
#include <string>
#include <vector>

#include "core/params/parameters.h"
#include "engine/core/error.h"
#include "engine/core/event.h"

namespace Zal {

class AssetBundleContext;

// What the machine knows of a state. States derive from AbstractState.
class MachineState : public Engine::Object {
 public:
  // The name of its class, by which changes are requested.
  std::string Name() const { return Engine::ReadableTypeName(typeid(*this).name()); }
  template <class State>
  static std::string NameOf() {
    return Engine::ReadableTypeName(typeid(State).name());
  }

  // Asks the machine for another state.
  Engine::Event<const std::string& /*state*/, const Engine::Ptr<Parameters>&> ChangeState;

  // What this state has loaded, or none.
  Engine::Ptr<AssetBundleContext> BundleContext;

 protected:
  void OnChangeState(const std::string& state, const Engine::Ptr<Parameters>& parameters = nullptr) {
    ChangeState.Raise(state, parameters);
  }

  virtual void SetParameters(const Engine::Ptr<Parameters>& parameters) {
    _parameters = Engine::New<Parameters>(parameters);
  }
  virtual void OnPreInit() {}
  virtual void OnEnter() {}
  virtual void OnUpdate() {}
  virtual void OnExit() {}
  virtual void OnPostprocessExit() {}
  virtual std::vector<std::string> GetBundlesToLoad() { return {}; }

  // A copy of the visit's arguments; none between visits.
  Engine::Ptr<Parameters> _parameters;

 private:
  friend class StateMachine;
};

template <class T>
class AbstractState : public MachineState {
 public:
  explicit AbstractState(T& owner) : _owner(owner) {}

 protected:
  T& _owner;
};

}  // namespace Zal
