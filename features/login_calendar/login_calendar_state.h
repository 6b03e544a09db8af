// Shows the login calendars when the main menu opens, once a day, as long as there is something to collect.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class LoginCalendarState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
  void OnUpdate() override;

  bool _isClosed = false;
  int32_t _freeFrames = 0;
};

}  // namespace Zal
