#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/rewards/webstore_purchases.h"
#include "core/setup/definitions.h"
#include "features/missed_rewards/missed_reward_commands.h"
#include "features/missed_rewards/missed_rewards_state.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/missed_rewards/webstore_purchases_controller.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MISSED_REWARDS([](Engine::World& world) {
  DefineCommands<MissedRewardInterfaceManager>(world);
  DefineMainMenuStep<MissedRewardsState>(world);
  DefineCommand<GetWebstorePurchases_Request>(world);
  DefineManager<WebstorePurchasesController>(world);
  DefineMainMenuStep<WebstorePurchasesState>(world);
  DefinePopup<PopupMissedRewards>(world);
});

}  // namespace Zal
