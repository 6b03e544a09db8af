#include "core/setup/setup.h"

#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_templates.h"
#include "ui/team_selection/brawl_initialize_strategy.h"
#include "ui/team_selection/popup_campaign_shortcut_confirmation.h"
#include "ui/team_selection/popup_pve_info.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {

const Setup TEAM_SELECTION([](Engine::World& world) {
  DefineScreenPopup<PveTeamSelectController>(world);
  DefinePopup<PopupInfo>(world, BrawlInitializeStrategy::BRAWL_INFO_POPUP_ID);
  DefinePopup<PopupPveInfo>(world);
  DefinePopup<PopupCampaignShortcutConfirmation>(world);
});

}  // namespace Zal
