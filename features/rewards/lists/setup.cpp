#include "core/setup/setup.h"

#include "features/rewards/lists/popup_buy_confirmation.h"
#include "features/rewards/lists/popup_reward_list.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup REWARD_LISTS([](Engine::World& world) {
  DefinePopup<PopupBuyConfirmation>(world);
  DefinePopup<PopupRewardList>(world);
});

}  // namespace Zal
