// Shows the featured news when the main menu opens, and waits until the player has closed them all.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class FeatureNewsState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
