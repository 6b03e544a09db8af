// Closes a battle when the player comes to the main menu: shows the result if he has missed it, asks for what the battle
// has changed, and tells why there was none.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class PostBattleState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;
  // Whether it has a battle to show that ended while he was away.
  static bool HasMissedResult();

 private:
  void Begin() override;
  void ShowRecap();
  void Refresh();
  static void ExplainFailure();
  static void ShowTournament();
};

}  // namespace Zal
