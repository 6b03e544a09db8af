// One run of the start-up: its modules, one after the other, from a client without a session to one that can
// play. bootstrap_modules.cpp lists them. Reports each step to the loading screen and to analytics. A run is
// used once. Main thread only.
//
//   auto bootstrap = New<UserBootstrap>("Full");
//   bootstrap->AddState<LoginBootstrapModule>();
//   bootstrap->Start("Regular", [](const BootstrapResult& result) { ... });
#pragma once
#include <chrono>
#include <functional>
#include <optional>

#include "core/statemachine/state_machine.h"
#include "session/start_up/bootstrap_module.h"

namespace Zal {

enum class UserBootstrapState { NotStarted, InProgress, Completed, Failed };

// What analytics hears of a run that shows the loading screen.
struct BootstrapStep {
  std::string Step, Result;
  // The latest known: whether the online options were loaded anew, and which they are.
  std::optional<bool> OnlineOptionsDownloaded;
  std::string OnlineOptionsVersion;
  int32_t SecondsSinceStart = 0;
};

class UserBootstrap {
 public:
  using BootstrapDoneHandler = std::function<void(const BootstrapResult& result)>;

  // The type names the kind of start-up, for analytics.
  explicit UserBootstrap(std::string type) : _type(std::move(type)) {}

  template <class Module, class... Arguments>
  void AddState(Arguments&&... arguments) {
    Add(New<Module>(*this, std::forward<Arguments>(arguments)...));
  }

  void Start(std::string reason, BootstrapDoneHandler done);
  // Called once per frame.
  void Update();
  // Ends the run without a result.
  void Cancel(const std::string& reason);
  // Ends the run because of something outside its modules. Nothing happens once it is over.
  void Fail(const Ptr<IBootstrapError>& error);
  // Ends the run without a word.
  void Destroy();

  bool Processing() const { return _state == UserBootstrapState::InProgress; }
  bool IsBootstrapCompleted() const { return _state == UserBootstrapState::Completed; }

  void LogBootstrapStepsEvent(const std::string& step, const std::string& result,
                              std::optional<bool> onlineOptionsDownloaded = {},
                              const std::string& onlineOptionsVersion = "");
  static EventDelegate::Event<EventDelegate::Handler<const BootstrapStep&>> StepLogged;

 private:
  friend class BaseStateBootstrapModule;

  class Stopwatch {
   public:
    void Start() { _start = Clock::now(); }
    // -1 before the start.
    int64_t Milliseconds() const;

   private:
    using Clock = std::chrono::steady_clock;
    std::optional<Clock::time_point> _start;
  };
  struct StateInfo {
    Ptr<BaseStateBootstrapModule> Module;
    UserBootstrapState Status = UserBootstrapState::NotStarted;
    Stopwatch Time;
  };

  void Add(const Ptr<BaseStateBootstrapModule>& module);
  StateInfo* Find(const std::string& name);
  StateInfo* Find(std::type_index module);

  // Called by the modules.
  void StateCompleted(const BaseStateBootstrapModule& module);
  void StateFailed(const BaseStateBootstrapModule& module, const Ptr<IBootstrapError>& error);
  void JumpToState(const std::string& name, BaseStateBootstrapModule& from);

  // A module that depends on a later one would never begin.
  void CheckOrder();
  void ActivateNextEligible(size_t index);
  bool IsBlockedByDependency(const BaseStateBootstrapModule& module);
  void Activate(StateInfo& info);
  void OnBootstrapDone();
  void End(UserBootstrapState state, const Ptr<IBootstrapError>& error);

  EventDelegate::Properties RunProperties() const;
  EventDelegate::Properties StepProperties(const StateInfo& info) const;
  void ReportError(const StateInfo& info, const Ptr<IBootstrapError>& error) const;

  const std::string _type;
  std::string _reason;
  std::string _id;
  BootstrapDoneHandler _done;
  UserBootstrapState _state = UserBootstrapState::NotStarted;
  StateMachine _stateMachine;
  // Kept to the end: a module may end its run from within its own code.
  std::vector<StateInfo> _stateInfos;
  std::vector<Ptr<BaseStateBootstrapModule>> _completed;
  Stopwatch _time;
  BootstrapStep _latestStep;
  bool _stateJumped = false;
};

}  // namespace Zal
