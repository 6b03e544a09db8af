// A step of the main menu's start: a badge tells when a tracked creature doesn't live on the player's continent.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class CreatureTrackerEligibilityState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
