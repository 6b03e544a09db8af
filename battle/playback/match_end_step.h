// The end of a match, when the player has seen everything before it: takes over what the match has brought him, and shows
// the result. Features that get something of their own from a match read it from the result that ProcessMatchEnded brings.
#pragma once
#include "battle/match/intended_action.h"

namespace Zal {

class IntendedMatchEnded : public IntendedAction {
 public:
  explicit IntendedMatchEnded(Ptr<Parameters> result) : _result(std::move(result)) {}
  bool CanForceCompletion() const override { return false; }

 protected:
  void Execute() override;

 private:
  void TakeOverPoints() const;
  void TakeOverProgress() const;
  void DiscoverCreatures() const;
  bool HasWon() const;

  const Ptr<Parameters> _result;
};

}  // namespace Zal
