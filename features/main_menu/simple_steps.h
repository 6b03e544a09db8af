// Steps that start something and don't wait for it, or for one thing only.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

// Shows the rewards that were kept for the main menu.
class CollectCachedRewardState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
  void OnCollected();
};

// The button of the inventory appears.
class InventoryState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

// The mailbox gets the mails that only the client knows.
class MailState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

class GrowthGuideState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

// After a battle, shows the player the arena that he has reached, unless he has seen it. That leaves the main menu, and the
// rest of the steps with it.
class ArenaUnlockState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
  static bool HasNewArena();
};

}  // namespace Zal
