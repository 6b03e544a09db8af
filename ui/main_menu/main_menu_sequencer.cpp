#include "ui/main_menu/main_menu_sequencer.h"

#include <algorithm>

#include "base/values/text.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "ui/main_menu/main_menu_sequences.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.MainMenu.Sequencer");
const LogLayer& LoggerPerformance = LogHandler::GetLogger("ZAL.MainMenu.Performance");

// One for the world.
struct PresentSequence {
  bool IsUnderWay = false;
};
PresentSequence& Present() { return Engine::World::Current().Get<PresentSequence>(); }

MainMenuSteps& KnownSteps() { return Engine::World::Current().Get<MainMenuSteps>(); }

}  // namespace

// --- Which steps run

bool MainMenuSequencer::IsUnderWay() { return Present().IsUnderWay; }

void MainMenuSequencer::SetupStateMachine(GameState from) {
  Reset();
  Present().IsUnderWay = true;
  for (const auto& [name, make] : KnownSteps().ByName) {
    if (!MainMenuSequences::Contain(name))
      Engine::LogMistake(Logger.Name, name + " has no place in a sequence.");
  }
  if (KnownSteps().IsPlayerLed()) {
    AddSteps(MainMenuSequences::Tutorial());
  } else if (!FirstTime) {
    Logger.LogDebug("Transition Sequence");
    AddSteps(MainMenuSequences::Transition(from, KnownSteps().ComesFromRaid()));
  } else if (KnownSteps().LeadsToEvent()) {
    Logger.LogDebug("InApp Event Start Sequence");
    AddSteps(MainMenuSequences::InAppEventStart());
  } else {
    Logger.LogDebug("Cold Start Sequence");
    AddSteps(MainMenuSequences::ColdStart());
  }
}

void MainMenuSequencer::SetupForLink() {
  Reset();
  Present().IsUnderWay = true;
  AddSteps(MainMenuSequences::Link());
}

void MainMenuSequencer::AddSteps(const std::vector<std::string>& names) {
  for (const std::string& name : names) {
    const auto known = KnownSteps().ByName.find(name);
    if (known == KnownSteps().ByName.end()) continue;
    _stateMachine.AddState(known->second(*this));
    _stateExecutionOrder.push_back(name);
  }
}

MainMenuSequencer& MainMenuSequencer::Reset() {
  _stateMachine.Reset();
  _stateExecutionOrder.clear();
  return *this;
}

// --- One after the other

void MainMenuSequencer::Start() {
  Logger.LogInfo("Start");
  _isLeft = false;
  Activate(0);
}

void MainMenuSequencer::Activate(size_t index) {
  // What a step has waited for ends with the game; the next one would be seen by nobody, or find nothing left.
  if (EventDelegate::IsGameClosing()) return;
  if (index >= _stateExecutionOrder.size()) return EndSequence();
  if (_isLeft || IsLeaving()) return;  // he sees it when he comes back
  const std::string name = _stateExecutionOrder[index];
  Logger.LogDebug(Orvex::Format("Activate State #{0} \"{1}\".", index + 1, name));
  _stateMachine.SetState(name, nullptr);
}

void MainMenuSequencer::StateCompleted(const BaseMainMenuSequenceState& step) { GoOnAfter(step); }

void MainMenuSequencer::StateFailed(const BaseMainMenuSequenceState& step) {
  Logger.LogWarning("StateFailed - " + step.Name());
  GoOnAfter(step);
}

// What an earlier step says, or one of a sequence that was given up, would show things twice.
void MainMenuSequencer::GoOnAfter(const BaseMainMenuSequenceState& step) {
  if (_stateMachine.CurrentState().Get() != &step) {
    Logger.LogWarning(step.Name() + " has ended already.");
    return;
  }
  Activate(IndexOf(step.Name()) + 1);
}

void MainMenuSequencer::JumpToState(const std::string& step) {
  const size_t index = IndexOf(step);
  if (index == _stateExecutionOrder.size()) {
    Logger.LogError("Cannot jump to unknown state \"" + step + "\".");
  } else if (index <= IndexOf(_stateMachine.GetCurrentStateType())) {
    Logger.LogError("Cannot jump to a previous or current state !");
  } else {
    Activate(index);
  }
}

size_t MainMenuSequencer::IndexOf(const std::string& step) const {
  return std::ranges::find(_stateExecutionOrder, step) - _stateExecutionOrder.begin();
}

void MainMenuSequencer::EndSequence() {
  Logger.LogDebug("Done");
  const double seconds = Engine::World::Current().Clock.UnscaledTime();
  LoggerPerformance.LogDebug(Orvex::Format("SequenceDone called in {0} ms after application startup",
                                           static_cast<int64_t>(seconds * 1000)));
  Present().IsUnderWay = false;
  MainMenuSequenceDone.Raise();
  if (!KnownSteps().IsPlayerLed()) FirstTime = false;
}

}  // namespace Zal
