// A step of the pass for those who come back, with what it brings on both tracks.
#pragma once
#include "commands/returning/welcome_back_save.h"
#include "features/battle_pass/pass_step_row.h"

namespace Zal {

class ReturnerPassRow : public TwoTrackRow {
 public:
  static StepInterest InterestOf(const WBReturnerPass& pass, int32_t step);
  // What is precious about a step; first what the paid track brings.
  static Ptr<RewardData> TreasureOf(const WBReturnerPass& pass, int32_t step);

  void Show(const WBReturnerPass& pass, int32_t step);
  // How far the player is.
  void Refresh(const WBReturnerPass& pass);
  // He has just reached it.
  void Celebrate();

 private:
  void ShowReward(const WBReturnerPass& pass, PassTrack track);
  int32_t _step = 0;
};

}  // namespace Zal
