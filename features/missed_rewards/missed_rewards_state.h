// The step of the main menu that shows the player what he was granted while he couldn't see it.
#pragma once
#include "commands/rewards/missed_rewards.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/shell/input_block.h"

namespace Zal {

class MissedRewardsState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
  void End() override;
  void Show(const Engine::Ptr<GetMissedReward_Response>& answer);
  static Engine::Task<> Update(Engine::Ptr<MissedRewards> seen,
                               std::weak_ptr<BaseMainMenuSequenceState> step);

  bool _isWaiting = false;  // for the server
  InputBlock _wait;
};

}  // namespace Zal
