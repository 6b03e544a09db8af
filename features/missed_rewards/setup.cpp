/*
 * Registers the main menu step, the popup and the manager for missed rewards with the world that
 * the setup is given.
 */
#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/missed_rewards/long_absence.h"
#include "features/missed_rewards/missed_rewards_state.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MISSED_REWARDS([](Engine::World& world) {
  DefineMainMenuStep<MissedRewardsState>(world);
  DefinePopup<PopupMissedRewards>(world);
  DefineManager<LongAbsence>(world);
});

}  // namespace Zal
