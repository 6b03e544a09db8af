#include "core/setup/setup.h"

#include "commands/account/get_player_status.h"
#include "core/setup/definitions.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_flow.h"
#include "features/rewards/reward_interface_manager.h"
#include "ui/main_menu/bottom_bar_controller.h"

namespace Zal {

const Setup REWARDS([](Engine::World& world) {
  DefineManager<RewardCollectController>(world);
  DefineCommands<RewardInterfaceManager>(world);
  GetPlayerStatus_Dispatcher::IsCollectingRewards = [] {
    return RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting();
  };
  BottomBarController::HasRewardsToShow = [] {
    if (!RewardCollectController::IsValid()) return false;
    const RewardCollectController& rewards = RewardCollectController::Instance();
    return rewards.IsCollecting() || rewards.HasRewardToCollect();
  };
  world.Scenes.Define(RewardCollectController::SCENE_NAME, &RewardFlow::BuildScene);
});

}  // namespace Zal
