// What the start-up and the main menu do for the battle pass.
#pragma once
#include "session/start_up/bootstrap_module.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

// The server closes a season that has ended meanwhile. The start-up goes on whatever it answers.
class BattlePassBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit BattlePassBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "BattlePass") {}

 private:
  void OnEnter() override;
};

// Has the player told that a season has begun, ends soon or is over, which waits until he has looked around.
class BattlePassState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
