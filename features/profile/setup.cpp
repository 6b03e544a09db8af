#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/profile/player_info_navigation.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup PROFILE([](Engine::World& world) {
  DefineManager<PlayerInfoDisplay>(world);
  DefinePopup<PlayerInfoNavigation>(world);
});

}  // namespace Zal
