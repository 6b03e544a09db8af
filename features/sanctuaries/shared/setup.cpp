#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/sanctuaries/shared/popup_shared_sanctuary.h"
#include "features/sanctuaries/shared/shared_sanctuary_access_controller.h"
#include "social/alliance/guild_modules.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup SHARED_SANCTUARIES([](Engine::World& world) {
  DefineManager<SharedSanctuaryManager>(world);
  DefinePopup<PopupSharedSanctuary>(world);
  DefineGuildWidget<SharedSanctuaryAccessController>(world, SharedSanctuaryAccessController::SIZE);
});

}  // namespace Zal
