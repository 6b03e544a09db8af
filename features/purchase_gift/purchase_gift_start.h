// What the start-up and the main menu do for gifts for purchases.
#pragma once
#include "session/start_up/bootstrap_module.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

// The game begins without the gift as well.
class PurchaseGiftBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit PurchaseGiftBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "PurchaseGift") {}

 private:
  void OnEnter() override;
};

// Shows what is new of the player's gift, or tells him at times that there are such gifts.
class PopupFtciState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
