#include "core/setup/setup.h"

#include "map/popups/popup_challenge_description.h"
#include "map/popups/popup_pve_focus.h"
#include "map/popups/popup_supply_drop_focus_view.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MAP_POPUPS([](Engine::World& world) {
  DefineFocusPopup<PopupSupplyDropFocusView>(world);
  DefineFocusPopup<PvEFocusPopup>(world);
  DefinePopup<PopupChallengeDesciption>(world);
});

}  // namespace Zal
