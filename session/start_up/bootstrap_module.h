// The base of the start-up's modules. A module does one thing that the game needs before it can begin: it
// starts its work in OnEnter, and ends it, then or later, with one of Done, Failure and JumpTo.
// server_version_module.h is the one to copy.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "core/logging/log_handler.h"
#include "core/statemachine/abstract_state.h"
#include "engine/core/listeners.h"
#include "engine/tasks/task.h"
#include "events/event.h"
#include "session/start_up/bootstrap_result.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

class UserBootstrap;

class BaseStateBootstrapModule : public AbstractState<UserBootstrap>,
                                 public std::enable_shared_from_this<BaseStateBootstrapModule> {
 public:
  // Its log channel is "ZAL.Bootstrap.Module." and this name.
  BaseStateBootstrapModule(UserBootstrap& owner, std::string_view logName);

  // The modules that must have ended before, as in `return {typeid(LoginBootstrapModule)};`. Those that a
  // start-up doesn't run are no matter.
  using Modules = std::vector<std::type_index>;
  virtual Modules GetDependencies() const { return {}; }
  // Adds what the module found out. Called when the start-up ends, if the module ended with Done.
  virtual void SetBootstrapResult(BootstrapResult&) const {}

  const LogLayer& Logger;

 protected:
  // Each of these ends the module. It calls one of them, once.
  void Done();
  // Ends the whole start-up.
  void Failure(const Ptr<IBootstrapError>& error);
  // Goes on with another module. Those between count as completed.
  template <class Module>
  void JumpTo() {
    JumpTo(NameOf<Module>());
  }
  // Completes the module as soon as an event is raised, whatever it says.
  template <class... Arguments>
  void DoneOn(Engine::LastingEvent<Arguments...>& event) {
    _listeners.Add(event, [this](const Arguments&...) { Done(); });
  }

  // Goes on with a task's result, unless the module has ended by then. A failed task fails the module.
  template <class T, class Then>
  void After(const Engine::Task<T>& task, Then then) {
    task.WhenDone([task, then, module = weak_from_this()] {
      if (const auto waiting = module.lock()) waiting->Attempt([&] { then(task.Result()); });
    });
  }
  // Completes the module as soon as a task has a result, whatever it is.
  template <class T>
  void DoneAfter(const Engine::Task<T>& task) {
    After(task, [this](const T&) { Done(); });
  }
  // Does a piece of the module's work, unless the module has ended by then. What it throws fails the module.
  template <class Work>
  void Attempt(Work work) {
    if (_hasEnded) return;
    try {
      work();
    } catch (...) {
      Failure(New<BootstrapException>(std::current_exception()));
    }
  }
  // What the loading screen says meanwhile: a localisation key that begins with IDS_DOWNLOAD_.
  static void ShowProgress(const std::string& messageId);

  // Ended with the module.
  Engine::Listeners _listeners;

 private:
  friend class UserBootstrap;

  virtual void CleanupWhenFinished() {}
  void JumpTo(const std::string& module);
  void Finish();
  // Nothing that comes later reaches the module.
  void Abandon();

  bool _hasEnded = false;
};

}  // namespace Zal
