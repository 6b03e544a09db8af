/*
 * Runs the modules of a start-up in the order in which they were added. Start activates the first;
 * modules report back through StateCompleted, StateFailed or JumpToState, and a completed one
 * leads to the next or, once all are completed, to OnBootstrapDone. End gathers the result from
 * the completed modules and hands it to the caller's callback, whereas Cancel and Destroy end the
 * run without calling it. The run's state decides whether a report still counts, so it is set
 * before anything that may call back.
 */
#include "session/start_up/user_bootstrap.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/performance_trace.h"
#include "analytics/hub/properties.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/auth/credential_manager.h"
#include "net/protocol/sfc_limiter.h"
#include "net/runtime/framework.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/failure_chain.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"

namespace Zal {

constinit EventDelegate::Event<EventDelegate::Handler<const BootstrapStep&>> UserBootstrap::StepLogged;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Bootstrap");
const LogLayer& LoggerPerformance = LogHandler::GetLogger("ZAL.Bootstrap.Performance");

// The runs since the client was started.
int32_t BootstrapCount = 0;

// Analytics has always known the modules by names that end so.
std::string AnalyticsName(const std::string& module) { return module + "`1"; }

// --- Monitoring hears how long a run and each of its modules took
constexpr const char* RUN_TRACE = "Bootstrap";

void StartTrace(const std::string& name, const std::string& type,
                PerformanceTrace::Attributes attributes = {}) {
  std::optional<std::string> method;
  // The login method can be asked for only when the net layer is usable. Until then, or when there
  // is no method, the trace carries n/a.
  if (OrvexNetWrapper::IsUsable()) {
    method = OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetPrimaryMethod();
  }
  attributes.emplace_back("type", type);
  attributes.emplace_back("method_at_start", method.value_or("n/a"));
  PerformanceTrace::Start("UserBootstrap", name, attributes);
}

// The backend can switch off the look at the modules' dependencies, should one keep players from starting.
bool ChecksDependencies() {
  const Ptr<OrvexNet::Framework> framework = OrvexNet::Initializer::CurrentFramework();
  const auto disabled = framework ? framework->GetService<OrvexNet::IDisabledServices>() : nullptr;
  // Without a framework or without this service the check is off as well, so modules that run
  // before either exists are not held up.
  return disabled && !disabled->IsDisabled("CONCURRENTBOOTSTRAPSTEPS");
}

}  // namespace

int64_t UserBootstrap::Stopwatch::Milliseconds() const {
  if (!_start) return -1;
  return std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - *_start).count();
}

// The state machine finds a module by name, while _stateInfos keeps the order and the progress.
// Add everything before Start: running code holds references into the vector, and another
// push_back may move its elements.
void UserBootstrap::Add(const Ptr<BaseStateBootstrapModule>& module) {
  _stateMachine.AddState(module);
  _stateInfos.push_back({module});
}

UserBootstrap::StateInfo* UserBootstrap::Find(const std::string& name) {
  // The first match wins, so names have to be unique within a run.
  const auto place = std::find_if(_stateInfos.begin(), _stateInfos.end(),
                                  [&](const StateInfo& info) { return info.Module->Name() == name; });
  return place == _stateInfos.end() ? nullptr : &*place;
}

UserBootstrap::StateInfo* UserBootstrap::Find(std::type_index module) {
  const auto place = std::ranges::find_if(
      _stateInfos, [&](const StateInfo& info) { return std::type_index(typeid(*info.Module)) == module; });
  return place == _stateInfos.end() ? nullptr : &*place;
}

// --- The run

void UserBootstrap::Start(std::string reason, BootstrapDoneHandler done) {
  const Engine::World& world = Engine::World::Current();
  _reason = std::move(reason);
  _done = std::move(done);
  // Set before the first module is activated, since that one may complete at once and
  // StateCompleted ignores it unless the run is in progress.
  _state = UserBootstrapState::InProgress;
  _time.Start();
  BootstrapCount++;
  // The device's id and the Unix time in whole seconds; 5999 ms would give 5.
  _id = Orvex::Format("{0}_{1}", Engine::World::Current().Get<Engine::Device>().Identity.UniqueId,
                      world.Clock.UnixMilliseconds() / 1000);

  EventDelegate::Properties properties = RunProperties();
  properties["status"] = std::string("Start");
  EventDelegate::FireBootstrapStartEvent(properties);
  LogBootstrapStepsEvent("bootstrap_start", "na");
  StartTrace(RUN_TRACE, _type);
  EventDelegate::FireBootstrapStepStartedEvent(static_cast<int32_t>(_stateInfos.size()));
  CheckOrder();
  // Modules that complete as they are entered lead straight to the next, so several of them, or
  // the whole run, may be over when this returns.
  ActivateNextEligible(0);
}

void UserBootstrap::Update() {
  if (!Processing()) return;
  const auto current = _stateMachine.CurrentState().As<BaseStateBootstrapModule>();
  // An exception from the module's update ends the run as that module's failure.
  if (current) current->Attempt([this] { _stateMachine.Update(); });
}

void UserBootstrap::Cancel(const std::string& reason) {
  if (!Processing()) return;
  const auto& current = _stateMachine.CurrentState();
  // Gathered before Destroy, which resets the state machine and with it the answer to which module
  // was current.
  EventDelegate::Properties properties = RunProperties();
  properties["state_name"] = current ? AnalyticsName(current->Name()) : std::string("(none)");
  properties["bootstrap_duration"] = _time.Milliseconds();
  properties["reason"] = reason;
  EventDelegate::FireBootstrapCancelEvent(properties);
  Logger.LogInfo("Canceling the bootstrap and switching to failure state");
  Destroy();
}

void UserBootstrap::Fail(const Ptr<IBootstrapError>& error) {
  const auto current = _stateMachine.CurrentState().As<BaseStateBootstrapModule>();
  // Goes through the current module, so the error is reported under that module's name.
  if (Processing() && current) current->Failure(error);
}

void UserBootstrap::Destroy() {
  // Comes first, so that nothing set off by the lines below can move the run on. A run that has
  // completed keeps that state, and IsBootstrapCompleted stays true.
  if (Processing()) _state = UserBootstrapState::Failed;
  // What they wait for belongs to the next run.
  for (const StateInfo& info : _stateInfos) info.Module->Abandon();
  if (const auto& current = _stateMachine.CurrentState()) PerformanceTrace::Cancel(current->Name());
  PerformanceTrace::Stop(RUN_TRACE, PerformanceTrace::Player());
  _stateMachine.Reset();
}

void UserBootstrap::End(UserBootstrapState state, const Ptr<IBootstrapError>& error) {
  // The callback already finds a run that is over.
  _state = state;
  PerformanceTrace::Stop(RUN_TRACE, PerformanceTrace::Player());
  BootstrapResult result{error};
  // In the order of completion, and after a failure too: what completed earlier still adds to the
  // result. Modules that a jump passed over are not in this list and add nothing, nor does the one
  // that jumped.
  for (const auto& module : _completed) module->SetBootstrapResult(result);
  if (_done) _done(result);
}

void UserBootstrap::OnBootstrapDone() {
  const int64_t duration = _time.Milliseconds();
  Logger.LogDebug("Done");
  LoggerPerformance.LogInfo(
      Orvex::Format("BootstrapDone called in {0} ms after application startup",
                    static_cast<int64_t>(Engine::World::Current().Clock.UnscaledTime() * 1000)));
  LogBootstrapStepsEvent("bootstrap_end", "success");

  EventDelegate::Properties properties = {{"category", std::string("loading")},
                                          {"sub_category", std::string("main_menu")},
                                          {"duration", duration},
                                          {"bootstrap_count", BootstrapCount},
                                          {"bootstrap_id", _id},
                                          {"bootstrap_source", _type + "_" + _reason},
                                          {"state_jumped", _stateJumped}};
  EventDelegate::FireBootstrapEndEvent(properties);
  // Set ahead of the next two events, so that their listeners find a completed run. End sets the
  // same state again.
  _state = UserBootstrapState::Completed;
  // The event takes seconds: 2500 ms become 2.5.
  EventDelegate::FireNewSession(static_cast<float>(duration) / 1000);
  EventDelegate::FireUserConnected();
  End(UserBootstrapState::Completed, nullptr);
}

// --- The modules

void UserBootstrap::CheckOrder() {
  for (const StateInfo& info : _stateInfos) {
    for (const std::type_index dependency : info.Module->GetDependencies()) {
      // Both pointers lie in the same vector, so comparing them compares positions, and an equal
      // one means that a module depends on itself. A dependency that is not part of the run is
      // passed over. The mistake is only reported here; the run starts all the same.
      if (const StateInfo* const needed = Find(dependency); needed && needed >= &info) {
        Engine::LogMistake("ZAL.Bootstrap", info.Module->Name() + " depends on " + needed->Module->Name() +
                                                ", which runs later.");
      }
    }
  }
}

// Looks at this one index and doesn't search further. An index past the end does nothing.
void UserBootstrap::ActivateNextEligible(size_t index) {
  if (index >= _stateInfos.size()) return;
  StateInfo& info = _stateInfos[index];
  // Keeps a module that has begun, or that a jump passed over, from being entered a second time.
  if (info.Status != UserBootstrapState::NotStarted) return;
  if (IsBlockedByDependency(*info.Module)) {
    Logger.LogError("The start-up waits for what " + info.Module->Name() + " depends on.");
    return;
  }
  Activate(info);
}

bool UserBootstrap::IsBlockedByDependency(const BaseStateBootstrapModule& module) {
  if (!ChecksDependencies()) return false;
  // A dependency that is not part of this run doesn't block. One that a jump passed over counts as
  // completed.
  return std::ranges::any_of(module.GetDependencies(), [this](std::type_index dependency) {
    const StateInfo* needed = Find(dependency);
    return needed && needed->Status != UserBootstrapState::Completed;
  });
}

void UserBootstrap::Activate(StateInfo& info) {
  // The position comes from the address, so info must be the element of _stateInfos itself and not
  // a copy. Events count from 0, the log line below from 1.
  const auto index = static_cast<int32_t>(&info - _stateInfos.data());
  const Ptr<BaseStateBootstrapModule> module = info.Module;
  Logger.LogDebug(Orvex::Format("Activate State #{0} \"{1}\".", index + 1, module->Name()));
  info.Time.Start();
  // Has to precede SetState: the module may complete while it is entered, and setting this
  // afterwards would overwrite Completed.
  info.Status = UserBootstrapState::InProgress;
  EventDelegate::FireBootstrapStepActivatedEvent(index);
  // Read before SetState makes the new module the current one; the first module of a run has no
  // predecessor.
  const auto& previous = _stateMachine.CurrentState();
  StartTrace(
      module->Name(), _type,
      {{"from_state", previous ? previous->Name() : "NullOrEmpty"}, {"jumped", Orvex::ToText(_stateJumped)}});
  module->Logger.LogDebug("Enter");
  module->Attempt([&] { _stateMachine.SetState(module->Name(), nullptr); });
}

void UserBootstrap::StateCompleted(const BaseStateBootstrapModule& module) {
  if (!Processing()) {
    Logger.LogWarning(module.Name() + " completed after the start-up had ended.");
    return;
  }
  // Not checked for null, so the module must have been added to this run.
  StateInfo& info = *Find(module.Name());
  PerformanceTrace::Stop(module.Name(), PerformanceTrace::Player());
  EventDelegate::FireBootstrapStateCompletedEvent(StepProperties(info));
  LoggerPerformance.LogInfo(Orvex::Format("{0} took {1} ms", module.Name(), info.Time.Milliseconds()));
  _completed.push_back(info.Module);
  // Marked before the next module is activated, because that one's dependency check looks at this
  // status.
  info.Status = UserBootstrapState::Completed;
  const size_t next = &info - _stateInfos.data() + 1;
  // Looks at the whole list, where modules passed over by a jump count too.
  if (std::all_of(_stateInfos.begin(), _stateInfos.end(),
                  [](const StateInfo& each) { return each.Status == UserBootstrapState::Completed; })) {
    OnBootstrapDone();
  } else {
    ActivateNextEligible(next);
  }
}

void UserBootstrap::StateFailed(const BaseStateBootstrapModule& module, const Ptr<IBootstrapError>& error) {
  // Stands before the check, so that even a failure that comes too late reaches analytics. It then
  // no longer calls the callback or changes the state.
  ReportError(*Find(module.Name()), error);
  PerformanceTrace::Cancel(module.Name());
  if (!Processing()) {
    Logger.LogWarning(module.Name() + " failed after the start-up had ended.");
    return;
  }
  Logger.LogError("Failure " + module.Name());
  LogBootstrapStepsEvent("bootstrap_end", "Failure");
  End(UserBootstrapState::Failed, error);
}

void UserBootstrap::JumpToState(const std::string& name, BaseStateBootstrapModule& from) {
  if (!Processing()) return;
  StateInfo* const target = Find(name);
  if (!target) {
    Logger.LogError("Cannot jump to unknown state \"" + name + "\".");
    // An unknown target is no failure: the module counts as completed and the run goes on with the
    // one after it.
    StateCompleted(from);
    return;
  }
  // Set before the target is activated, because its trace carries this value, as do the later ones
  // and the event at the end.
  _stateJumped = true;
  PerformanceTrace::Stop(from.Name(), PerformanceTrace::Player());
  // Before the target begins: it may end at once, and with it the run.
  for (StateInfo* passed = Find(from.Name()); passed < target; passed++) {
    passed->Status = UserBootstrapState::Completed;
  }
  ActivateNextEligible(target - _stateInfos.data());
}

// --- What analytics hears

EventDelegate::Properties UserBootstrap::RunProperties() const {
  return {{"bootstrap_count", BootstrapCount},
          {"bootstrap_Id", _id},
          {"bootstrap_source", _type + "_" + _reason}};
}

EventDelegate::Properties UserBootstrap::StepProperties(const StateInfo& info) const {
  EventDelegate::Properties properties = RunProperties();
  properties["state_name"] = AnalyticsName(info.Module->Name());
  properties["execution_order"] = static_cast<int32_t>(&info - _stateInfos.data());
  properties["duration"] = info.Time.Milliseconds();
  properties["bootstrap_duration"] = _time.Milliseconds();
  return properties;
}

void UserBootstrap::ReportError(const StateInfo& info, const Ptr<IBootstrapError>& error) const {
  FailureChain failure;
  // These two kinds of error carry a cause to report. With another kind the chain stays empty and
  // no event is sent.
  if (const auto unexpected = error.As<BootstrapException>()) failure = unexpected->Exception;
  if (const auto login = error.As<OrvexNetBootstrapFailed>()) failure = login->Error;
  if (!failure) return;
  Logger.LogCritical(failure.Pointer());

  EventDelegate::Properties properties = StepProperties(info);
  properties["error"] = failure.Message().empty() ? "md" : failure.Message();
  properties["exception_type"] = failure.TypeName();
  // Goes down at most three causes and stops at the first that is missing. Each round overwrites
  // failure, so the outermost error's own values have to be read above. An error with a single
  // cause fills only the properties numbered 1.
  for (int32_t depth = 1; depth <= 3 && (failure = failure.Cause()); depth++) {
    properties[Orvex::Format("inner_exception_{0}_type", depth)] = failure.TypeName();
    properties[Orvex::Format("inner_exception_{0}", depth)] = failure.Message();
  }
  EventDelegate::FireBootstrapStateErrorEvent(properties);
}

void UserBootstrap::LogBootstrapStepsEvent(const std::string& step, const std::string& result,
                                           std::optional<bool> onlineOptionsDownloaded,
                                           const std::string& onlineOptionsVersion) {
  // A run outside the bootstrap state, where the loading screen isn't shown, raises no step and
  // logs none.
  if (!GameStateController::IsValid() || !IsAt(GameState::Bootstrap)) {
    return;
  }
  _latestStep.Step = step;
  _latestStep.Result = result;
  // Left as it was when the caller gives none, so later steps repeat the latest known value. The
  // version below works alike.
  if (onlineOptionsDownloaded) _latestStep.OnlineOptionsDownloaded = onlineOptionsDownloaded;
  if (!onlineOptionsVersion.empty()) _latestStep.OnlineOptionsVersion = onlineOptionsVersion;
  // Halves go to the even second: 2500 ms give 2, 3500 ms give 4. Before the start, -1 ms gives 0.
  _latestStep.SecondsSinceStart = static_cast<int32_t>(Orvex::RoundHalfToEven(_time.Milliseconds() / 1000.0));
  StepLogged.Raise(_latestStep);
  const auto& isDownloaded = _latestStep.OnlineOptionsDownloaded;
  const std::string& version = _latestStep.OnlineOptionsVersion;
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::BootstrapSteps,
      {{"bootstrap_step", step},
       {"bootstrap_step_result", result},
       {"online_options_downloaded", isDownloaded ? std::any(*isDownloaded) : std::any(NOT_AVAILABLE)},
       {"online_options_revision", version.empty() ? NOT_AVAILABLE : version},
       {"duration", _latestStep.SecondsSinceStart}});
}

}  // namespace Zal
