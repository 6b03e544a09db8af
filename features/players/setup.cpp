#include "core/setup/setup.h"

#include "features/players/popup_recent_players.h"
#include "features/players/popup_report_player.h"
#include "features/players/popup_short_profile.h"
#include "social/profiles/open_profile.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup OTHER_PLAYERS([](Engine::World& world) {
  DefinePopup<PopupShortProfile>(world);
  DefinePopup<PopupReportPlayer>(world);
  DefinePopup<PopupRecentPlayers>(world);
});

}  // namespace Zal
