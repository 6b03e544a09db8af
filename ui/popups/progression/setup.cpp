#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/popups/popup_templates.h"
#include "ui/popups/progression/experience_giver_anim_controller.h"
#include "ui/popups/progression/level_up_tally_screen.h"
#include "ui/popups/progression/popup_multi_unlock_feature.h"
#include "ui/popups/progression/popup_raid_unlock_animation.h"

namespace Zal {

const Setup PROGRESSION([](Engine::World& world) {
  DefinePopup<LevelUpTallyScreenController>(world);
  DefinePopup<PopupMultiUnlockFeature>(world);
  DefinePopup<PopupRaidUnlockAnimation>(world);
  DefineManager<ExperienceGiverAnimController>(world);
});

}  // namespace Zal
