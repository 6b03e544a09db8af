#include "core/setup/setup.h"

#include "map/popups/popup_challenge_description.h"
#include "map/popups/popup_poi_report.h"
#include "map/popups/popup_pve_focus.h"
#include "map/popups/popup_radar_boss_focus_view.h"
#include "map/popups/popup_reward_cap.h"
#include "map/popups/popup_speed_warning.h"
#include "map/popups/popup_supply_drop_focus_view.h"
#include "map/popups/radar_dino_focus_view_popup.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MAP_POPUPS([](Engine::World& world) {
  DefineFocusPopup<PopupSupplyDropFocusView>(world);
  DefineFocusPopup<PvEFocusPopup>(world);
  DefinePopup<PopupChallengeDesciption>(world);
  DefineFocusPopup<PopupRadarBossFocusView>(world);
  DefineFocusPopup<RadarDinoFocusViewPopup>(world);
  DefinePopup<PopupPoiReport>(world);
  DefinePopup<PopupRewardCap>(world);
  DefinePopup<PopupSpeedWarning>(world);
});

}  // namespace Zal
