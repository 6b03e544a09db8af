// What taps on the main menu may lead to instead of the usual. Put one beside a ConditionalToggle.
#pragma once
#include "data/records/features/unlockable_data.h"
#include "ui/widgets/conditional_action.h"

namespace Zal {

// While battles are closed: opens them when the player has come far enough, else says that they are.
class LockedBattleConditionalAction : public ConditionalAction {
 public:
  bool CanExecute() const override;
  void Execute() override;
};

// The same for the boosts of a creature's attributes.
class UnLockAEPsConditionalAction : public ConditionalAction {
 public:
  bool CanExecute() const override;
  void Execute() override;
};

// Lets something be there only once there are boosts.
class ShowAEPStoreSectionConditionalAction : public ConditionalAction {
 public:
  bool CanExecute() const override;
};

// Asks, once, whether the game may send notifications, when nothing else is going on.
class NotificationShownConditionalAction : public ConditionalAction {
 public:
  bool CanExecute() const override;
  void Execute() override;
};

}  // namespace Zal
