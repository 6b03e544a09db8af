#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/tutorials/tutorial_messages.h"
#include "core/setup/definitions.h"
#include "events/reward_events.h"
#include "features/rewards/collect.h"
#include "features/tutorials/steps/popup_welcome_gift.h"
#include "features/tutorials/steps/return_to_lab.h"
#include "features/tutorials/steps/steps.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup TUTORIAL_STEPS([](Engine::World& world) {
  DefineGameSteps(world);
  DefineTapSteps(world);
  DefinePlaySteps(world);
  DefineCampaignSteps(world);
  DefinePopupSteps(world);
  DefineConditions(world);
  const auto takeOver = [](const RewardFtueGift_Response& answer) {
    Collect(answer, {.Origin = {.WasListed = true}});
  };
  DefineCommand<RewardFtueGift_Request>(world, takeOver,
                                        {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefinePopup<PopupWelcomeGift>(world);
  DefinePopup<PopupCallToActionReturnLab>(world);
  DefineManager<CallToActionReturnLab>(world);
});

}  // namespace Zal
