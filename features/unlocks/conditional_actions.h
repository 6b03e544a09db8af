// What taps may lead to instead of the usual, or before it.
#pragma once
#include "data/records/features/unlockable_data.h"
#include "ui/widgets/conditional_action.h"

namespace Zal {

// While battles are closed: opens them when the player has come far enough, and leads there, else says when they open.
class LockedBattleConditionalAction : public ConditionalAction {
 public:
  bool CanExecute() const override;
  void Execute() override;

 private:
  void OnDisabled() override { _listeners.Clear(); }
};

// The same for the boosts of a creature's attributes, whose menu says when they open.
class UnLockAEPsConditionalAction : public ConditionalAction {
 public:
  bool CanExecute() const override;
  void Execute() override;
};

}  // namespace Zal
