#include "core/setup/setup.h"

#include "features/rewards/overflow/overflow_popups.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup REWARD_OVERFLOW([](Engine::World& world) {
  DefinePopup<PopupLoginCalendarRewardOverflowSpecific>(world);
  DefinePopup<PopupLoginCalendarRewardOverflowSummary>(world);
});

}  // namespace Zal
