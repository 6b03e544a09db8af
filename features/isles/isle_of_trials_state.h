// When the main menu opens, the player is told that isles have opened, or soon close.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class IsleOfTrialsState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
