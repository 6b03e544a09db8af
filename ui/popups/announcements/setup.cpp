/*
 * Registers the five announcement popups through a constant whose initializer hands Setup a
 * function that takes the world. Each is defined by its type alone, with no id given here.
 */
#include "core/setup/setup.h"

#include "ui/popups/announcements/arena_info_popup.h"
#include "ui/popups/announcements/popup_omega_rarity_flooring.h"
#include "ui/popups/announcements/popup_start_end_feature.h"
#include "ui/popups/announcements/tournament_popups.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup ANNOUNCEMENTS([](Engine::World& world) {
  DefinePopup<ArenaInfoPopUpController>(world);
  DefinePopup<PopupOmegaRarityFlooring>(world);
  DefinePopup<PopupStartEndFeature>(world);
  DefinePopup<PopupTournamentStartingScore>(world);
  DefinePopup<PopupTrophyReset>(world);
});

}  // namespace Zal
