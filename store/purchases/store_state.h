// The store's step when the main menu opens: it fetches what is sold for real money, and what was paid before the game ended
// comes to the player.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class StoreState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
