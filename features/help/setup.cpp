#include "core/setup/setup.h"

#include "features/help/popup_help.h"
#include "features/help/popup_recent_players.h"
#include "features/help/popup_report_player.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup HELP([](Engine::World& world) {
  DefinePopup<PopupHelp>(world);
  DefinePopup<PopupReportPlayer>(world);
  DefinePopup<PopupRecentPlayers>(world);
});

}  // namespace Zal
