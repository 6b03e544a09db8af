#include "ui/main_menu/main_menu_step.h"

#include "engine/core/error.h"

namespace Zal {

const LogLayer& BaseMainMenuSequenceState::Logger() const {
  std::string name = Name();
  constexpr std::string_view SUFFIX = "State";
  if (name.ends_with(SUFFIX)) name.resize(name.size() - SUFFIX.size());
  return LogHandler::GetLogger("ZAL.MainMenu.Sequencer.State." + name);
}

void BaseMainMenuSequenceState::OnEnter() {
  Logger().LogTrace("OnEnter");
  try {
    Begin();
  } catch (...) {
    Logger().LogCritical();
    Failure();
  }
}

void BaseMainMenuSequenceState::OnExit() {
  _listeners.Clear();
  End();
  Logger().LogTrace("OnExit");
}

// The end of the last step may forget them all.
void BaseMainMenuSequenceState::Done() {
  const auto alive = shared_from_this();
  _owner.StateCompleted(*this);
}

void BaseMainMenuSequenceState::Failure() {
  const auto alive = shared_from_this();
  _owner.StateFailed(*this);
}

}  // namespace Zal
