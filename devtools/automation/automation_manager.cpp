/*
 * Plays a plan of steps and records what happens in the laboratory. On creation the manager
 * subscribes to errors and start-up events; on the first frame it starts Run, which reads the plan
 * and passes its steps one by one to CarryOut. Built-in words are handled there, and other names
 * go to Command, which looks up the part and its routine. Await limits how long such a routine may
 * take. Fail records a line and raises the failure count, after which the plan goes on with the
 * next step.
 */
#include "devtools/automation/automation_manager.h"

#include <algorithm>
#include <cstdlib>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/time.h"
#include "devtools/automation/missing_texts.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/painter/painter.h"
#include "events/start_up_events.h"

namespace Zal {

using Orvex::Format;

namespace {

// Separate from the laboratory's results: a line of LogAutomation goes to both.
const LogLayer& Logger = LogHandler::GetLogger("AutomationManager");

struct Scenario {
  const char* Name;
  const char* File;
};
// By configuration
constexpr Scenario SCENARIOS[] = {{"Bootstrap", "scenarios/bootstrap.txt"},
                                  {"FeatureCheck", "scenarios/feature_check.txt"},
                                  {"IOTAutomation", "scenarios/isle.txt"},
                                  {"CreatureCheck", "scenarios/creatures.txt"}};

// The enum's value is the index, so the table must keep the order of AutomationConfiguration:
// CreatureCheck is 3 and gives scenarios/creatures.txt.
const Scenario& Of(AutomationConfiguration configuration) {
  return SCENARIOS[static_cast<size_t>(configuration)];
}
Engine::TestLab& Laboratory() { return Engine::World::Current().Get<Engine::Device>().TestLab; }
// On a pointer, any_cast gives null instead of throwing, both for a null pointer and for a value
// that isn't a std::string. Either way the text is empty.
std::string TextOf(const EventDelegate::Properties& properties, const std::string& name) {
  const auto* const text = std::any_cast<std::string>(properties.Find(name));
  return text ? *text : "";
}

// What became of an errand, which may outlast the patience for it.
struct Outcome {
  bool IsOver = false;
  std::exception_ptr Failure;
};
// Keeps the errand's exception for Await instead of letting it escape. IsOver is set last, so
// whoever sees it can rely on Failure. The shared pointer is taken by value, because this routine
// and Await may end in either order.
Engine::Routine Observe(Engine::Routine errand, std::shared_ptr<Outcome> outcome) {
  try {
    co_await std::move(errand);
  } catch (...) {
    outcome->Failure = std::current_exception();
  }
  outcome->IsOver = true;
}

}  // namespace

// Without a scenario the line is dropped, so callers needn't check first.
void AutomationManager::LogAutomation(const std::string& automationLog) {
  Engine::TestLab& laboratory = Laboratory();
  if (!laboratory.PlaysScenario()) return;
  Logger.LogInfo(automationLog);
  laboratory.Results.push_back(automationLog);
}

void AutomationManager::Fail(const std::string& automationLog) const {
  LogAutomation(automationLog);
  Laboratory().Failures++;
}

// Subscribes here rather than in OnFirstFrame, because the start-up may already begin or end
// before the first frame.
void AutomationManager::OnCreated() {
  if (!Laboratory().PlaysScenario()) return;
  // LogAutomation logs with LogInfo; logging an error there would call this listener again. The
  // line is recorded but doesn't count as a failure.
  _listeners.Add(LogHandler::OnLogError, [](const std::string& channel, const std::string& message) {
    LogAutomation("Error: " + channel + ": " + message);
  });
  _listeners.Add(EventDelegate::BootstrapStartEvent,
                 [this](const EventDelegate::Properties&) { StartBootstrapObservation(); });
  _listeners.Add(EventDelegate::BootstrapEndEvent,
                 [this](const EventDelegate::Properties&) { EndBootstrapObservation(true); });
  _listeners.Add(EventDelegate::BootstrapStateErrorEvent, [this](const EventDelegate::Properties& step) {
    EndBootstrapObservation(false, TextOf(step, "error"));
  });
  _listeners.Add(EventDelegate::BootstrapCancelEvent, [this](const EventDelegate::Properties& run) {
    EndBootstrapObservation(false, TextOf(run, "reason"));
  });
}

// --- How long the start-up takes

void AutomationManager::StartBootstrapObservation() {
  // A second start during a timed one is ignored, and the first start time stands.
  if (_bootstrapStartTime) return;
  // Unscaled time, so that a slowed or paused game doesn't falsify the duration.
  _bootstrapStartTime = GetWorld().Clock.UnscaledTime();
  LogAutomation(Format("Bootstrap starting at {0}", Orvex::DateTime::UtcNow().ToText()));
}

void AutomationManager::EndBootstrapObservation(bool success, const std::string& error) {
  // After one end the start time is gone, so a further end for the same start-up, such as a cancel
  // after an error, also lands here and is only told.
  if (!_bootstrapStartTime)
    return LogAutomation(
        "Received instruction to end bootstrap observation, but it must be out of order because bootstrap is "
        "not being observed. Ignoring.");
  // Takes the start time and clears it in one go, so that a later start-up can be timed afresh.
  const double seconds = GetWorld().Clock.UnscaledTime() - *std::exchange(_bootstrapStartTime, std::nullopt);
  LogAutomation(
      Format("Bootstrap ended at {0} with success: {1}", Orvex::DateTime::UtcNow().ToText(), success));
  // The cast drops the fraction: 75.9 seconds are told as 75.
  LogAutomation(Format("Bootstrap duration: {0} seconds", static_cast<int64_t>(seconds)));
  if (!error.empty()) LogAutomation(Format("Bootstrap Error: {0}", error));
}

// --- The steps

void AutomationManager::OnFirstFrame() {
  const int32_t scenario = Laboratory().Scenario;
  if (scenario < 0) return;
  // Numbers beyond the table mean its last entry: with four entries, 7 becomes 3.
  _automationConfiguration = AutomationConfiguration(std::min(scenario, int32_t(std::size(SCENARIOS)) - 1));
  // Steps may call on LocalizationTest, so it is added before they start.
  Owner().Add<LocalizationTest>();
  Start(Run());
}

// A plan that was set beforehand wins, and no file is read. When parsing throws, Plan stays empty,
// which Run checks.
void AutomationManager::ReadPlan() {
  if (Plan) return;
  const Engine::Folder& package = GetWorld().Get<Engine::Directories>().Package;
  Plan = AutomationPlan::Parse(package.Read(Of(_automationConfiguration).File));
}

// Needs a Plan; Run calls it only once there is one with steps.
void AutomationManager::Summarize() const {
  const auto isTest = [](const AutomationStep& step) { return step.AutomationId == "Test"; };
  LogAutomation(Format("Automation configuration: {0}", Of(_automationConfiguration).Name));
  LogAutomation(Format("Automation step interval: {0} seconds", Plan->StepIntervalSeconds));
  LogAutomation(Format("Automation step timeout: {0} seconds", Plan->StepTimeoutSeconds));
  LogAutomation(Format("Automation step count: {0}", Plan->Steps.size()));
  LogAutomation(Format("Automation test count: {0}", std::ranges::count_if(Plan->Steps, isTest)));
  std::string steps, tests;
  for (const AutomationStep& step : Plan->Steps) {
    steps += "Step: " + step.AutomationId + " Command: " + step.Command + "\n";
    if (isTest(step)) tests += "Test: " + step.Command + "\n";
  }
  LogAutomation(steps);
  LogAutomation(tests);
}

Engine::Routine AutomationManager::Run() {
  try {
    ReadPlan();
  } catch (...) {
    // A plan that can't be read counts as two failures: this one, and the missing steps below.
    Fail(Engine::Describe(std::current_exception()));
  }
  if (!Plan || Plan->Steps.empty()) {
    Fail("No automation steps found");
  } else {
    Summarize();
    LogAutomation("Starting automation...");
    for (size_t i = 0; i < Plan->Steps.size(); i++) {
      // The rest comes before each step, the first included, so that the game can settle after
      // what went before.
      co_await Engine::UnscaledSeconds(Plan->StepIntervalSeconds);
      co_await CarryOut(Plan->Steps[i]);
    }
    LogAutomation("Automation complete");
  }
  // Reached with or without steps, so that whoever waits for the laboratory also learns of the end
  // when there was nothing to play.
  Laboratory().IsComplete = true;
}

// The step is taken by value, since a routine goes on after its caller's temporaries may be gone.
Engine::Routine AutomationManager::CarryOut(AutomationStep step) {
  LogAutomation("Starting automation step " + step.AutomationId + " with command " + step.Command);
  if (step.AutomationId == "Wait") {
    // The step timeout doesn't apply here: Wait 300 rests for 300 seconds even with Timeout 120.
    co_await Wait(step.Command);
  } else if (step.AutomationId == "Test") {
    ProcessTest(step.Command);
  } else if (step.AutomationId == "Picture") {
    TakePicture(step.Command);
  } else if (step.AutomationId == "Tap") {
    // The first word is the screen and the rest is the button: "Shop _buyButton" gives "Shop" and
    // "_buyButton". Without a space, find gives npos, which min turns into the size, so the button
    // is empty.
    const size_t end = std::min(step.Command.find(' '), step.Command.size());
    const std::string screen = step.Command.substr(0, end);
    const std::string button(Orvex::Trim(step.Command.substr(end)));
    Engine::Routine tap = Finger::TapOn(screen, button);
    co_await Await(step, std::move(tap));
  } else if (step.AutomationId != "Cheat") {
    // Any other word is taken for a part of the game, so a misspelt built-in word ends as a part
    // that wasn't found, after the full timeout.
    co_await Command(step);
  }
}

Engine::Routine AutomationManager::Wait(std::string seconds) {
  // Text that isn't a whole number counts as 0.
  const auto number = Orvex::ParseInteger(seconds).value_or(0);
  LogAutomation(Format("Waiting for {0} seconds", number));
  co_await Engine::UnscaledSeconds(static_cast<double>(number));
}

void AutomationManager::TakePicture(const std::string& name) const {
  // The folder comes from the environment. Without it the step does nothing, and that is no
  // failure.
  const char* const folder = std::getenv("PICTURES");
  if (!folder) return;
  Engine::Picture picture(540, 1170);
  Engine::Painter::Paint(GetWorld(), picture);
  Engine::SavePng(picture, std::string(folder) + "/" + name + ".png");
}

void AutomationManager::ProcessTest(const std::string& testName) {
  for (const Automatable& automatable : GetWorld().Get<Automatables>().All) {
    const auto test = automatable.Tests.find(testName);
    // A test names no part, so any part of the right type will do. An automatable that knows the
    // test but has no part at the moment is passed over, and a later one may still answer.
    const auto part = test == automatable.Tests.end() ? nullptr : automatable.FindAny();
    if (!part) continue;
    bool hasPassed = false;
    try {
      hasPassed = test->second(*part);
    } catch (...) {
      // A test that throws is told with its reason and then counts as failed, once, because
      // hasPassed is still false.
      LogAutomation(Engine::Describe(std::current_exception()));
    }
    return hasPassed ? LogAutomation("Test " + testName + " passed") : Fail("Test " + testName + " failed");
  }
  Fail("Could not find testable with ID " + testName);
}

// Leaves its result in _part and _automatable, which Command reads afterwards.
Engine::Routine AutomationManager::FindPart(std::string id) {
  const auto isThere = [this, &id] {
    for (const Automatable& automatable : GetWorld().Get<Automatables>().All) {
      // Find's answer is stored even when it is none, so a search that fails also clears the part
      // of an earlier step. The pointer stays valid when more automatables are added, because a
      // deque doesn't move its elements when it grows at the end.
      if ((_part = automatable.Find(id))) return _automatable = &automatable, true;
    }
    return false;
  };
  if (isThere()) co_return;
  LogAutomation("Automatable " + id + " not found, waiting for it to be registered.");
  for (int32_t seconds = 0; seconds < Plan->StepTimeoutSeconds; seconds++) {
    co_await Engine::UnscaledSeconds(1);
    if (!isThere()) continue;
    LogAutomation(id + " found, starting execution");
    // The part gets the usual rest after turning up, and is then looked for again, since it may
    // have gone meanwhile; in that case the search continues. This rest isn't counted in the
    // seconds of the loop.
    co_await Engine::UnscaledSeconds(Plan->StepIntervalSeconds);
    if (isThere()) co_return;
  }
}

Engine::Routine AutomationManager::Command(AutomationStep step) {
  co_await FindPart(step.AutomationId);
  if (!_part) {
    Fail(Format("After waiting for {0} seconds, automatable {1} was not found. Skipping.",
                Plan->StepTimeoutSeconds, step.AutomationId));
    co_return;
  }
  const auto command = _automatable->Commands.find(step.Command);
  if (command == _automatable->Commands.end()) {
    Fail(step.AutomationId + " doesn't know the command " + step.Command);
    co_return;
  }
  Engine::Routine errand = command->second(_part);
  co_await Await(step, std::move(errand));
}

Engine::Routine AutomationManager::Await(AutomationStep step, Engine::Routine errand) {
  std::string& obstacle = GetWorld().Get<Finger>().Obstacle;
  // Routines write here what holds them up. Clearing it keeps the obstacle of an earlier step out
  // of this step's message.
  obstacle.clear();
  const auto outcome = std::make_shared<Outcome>();
  // Started on its own instead of being awaited directly, so that the loop below can give up on
  // it.
  Engine::RoutineHandle run = Start(Observe(std::move(errand), outcome));
  // An errand begun at 42.0 with a timeout of 10 is given up at 52.0.
  const double end = GetWorld().Clock.UnscaledTime() + Plan->StepTimeoutSeconds;
  while (!outcome->IsOver && GetWorld().Clock.UnscaledTime() < end) co_await Engine::NextFrame();
  const std::string name = step.AutomationId + " " + step.Command;
  if (!outcome->IsOver) {
    // Without this a late errand would go on acting during the steps that follow.
    run.Stop();
    Fail(Format("{0} wasn't done after {1} seconds. {2}", name, Plan->StepTimeoutSeconds, obstacle));
  } else if (outcome->Failure) {
    Fail(name + " failed: " + Engine::Describe(outcome->Failure));
  }
}

}  // namespace Zal
