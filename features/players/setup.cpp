#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/players/player_info_navigation.h"
#include "features/players/popup_short_profile.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup PLAYERS([](Engine::World& world) {
  DefineManager<PlayerInfoDisplay>(world);
  DefinePopup<PlayerInfoNavigation>(world);
  DefinePopup<PopupShortProfile>(world);
});

}  // namespace Zal
