// When the main menu opens: a player without a name gets one, and one whose name was refused chooses another.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class PlayerNameState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
