#include "battle/match/intended_action.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

constexpr int64_t TIME_WARNING = 15;  // seconds

int32_t NextId() {
  static int32_t next = 0;
  return next++;
}

}  // namespace

IntendedAction::IntendedAction() : Id(NextId()) {}

void IntendedAction::UpdateAction() {
  if (_status == ExecutionStatus::ToBeExecuted) {
    if (!CanExecute()) return;
    _warningTimer = NetworkTimer::CreateTimerEndIn(TIME_WARNING, TimeUnit::Second);
    _status = ExecutionStatus::Executing;
    Execute();
  } else if (_status == ExecutionStatus::Executing) {
    UpdateExecution();
    if (!_warningTimer || !_warningTimer->IsDone()) return;
    LogWrapper::LogWarningFormat(LogGroup::Battle, "IntendedAction {0} is taking too long to complete.",
                                 Engine::ReadableTypeName(typeid(*this).name()));
    _warningTimer.reset();
  }
}

void IntendedAction::CompleteAtOnce() {
  ForceCompletionImpl();
  FinalizeExecution();
}

std::string IntendedAction::DebugInfo() const {
  const char* const states[] = {"[__] ", "[><] ", "DONE "};
  const bool isStuck = _warningTimer && _warningTimer->IsDone();
  return (isStuck ? "/!\\ STUCK /!\\ " : states[static_cast<int32_t>(_status)]) +
         Engine::ReadableTypeName(typeid(*this).name()) + " [ActionId=" + std::to_string(Id) + Describe() +
         "]";
}

}  // namespace Zal
