// When the main menu opens: a player without a name gets one, one whose name was refused reads that once and can choose
// another, and one who has waited for it reads that he has it now.
#pragma once
#include "engine/scene/routine.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class PlayerNameState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
  static Engine::Routine WaitForAnswer(std::weak_ptr<BaseMainMenuSequenceState> step);
  void LookAtName();
};

}  // namespace Zal
