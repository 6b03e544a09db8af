#include "battle/match/intended_action.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr float PATIENCE = 10;      // seconds
constexpr float LONGEST_FRAME = 1;  // one that took longer, such as after a sleep, says nothing of the step

int32_t NextId() {
  static int32_t next = 0;
  return next++;
}

}  // namespace

IntendedAction::IntendedAction() : Id(NextId()) {}

void IntendedAction::UpdateAction() {
  try {
    Advance();
  } catch (const std::exception& error) {
    LogWrapper::LogErrorFormat(LogGroup::Battle, "{0} fails, and isn't shown: {1}", DebugInfo(),
                               error.what());
    CompleteAtOnce();
  }
}

void IntendedAction::Advance() {
  _waited += std::min(Engine::World::Current().Clock.Delta(), LONGEST_FRAME);
  if (_waited > PATIENCE) {
    Engine::LogMistake("Battle", DebugInfo() + " waits for what never comes. The battle goes on without it.");
    return CompleteAtOnce();
  }
  if (_status == ExecutionStatus::ToBeExecuted) {
    if (!CanExecute()) return;
    MoveOn();
    _status = ExecutionStatus::Executing;
    Execute();
  } else if (_status == ExecutionStatus::Executing) {
    UpdateExecution();
  }
}

void IntendedAction::CompleteAtOnce() {
  try {
    ForceCompletionImpl();
    FinalizeExecution();
  } catch (const std::exception& error) {
    LogWrapper::LogErrorFormat(LogGroup::Battle, "{0} can't be completed: {1}", DebugInfo(), error.what());
    IntendedAction::FinalizeExecution();
  }
}

std::string IntendedAction::DebugInfo() const {
  const char* const states[] = {"[__] ", "[><] ", "DONE "};
  const bool isStuck = _waited > PATIENCE;
  return (isStuck ? "/!\\ STUCK /!\\ " : states[static_cast<int32_t>(_status)]) +
         Engine::ReadableTypeName(typeid(*this).name()) + " [ActionId=" + std::to_string(Id) + Describe() +
         "]";
}

}  // namespace Zal
