#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "data/framework/running_game.h"
#include "features/sanctuaries/shared/popup_shared_sanctuary.h"
#include "features/sanctuaries/shared/shared_sanctuary_access_controller.h"
#include "features/unlocks/feature_use.h"
#include "social/alliance/guild_modules.h"
#include "social/alliance/guild_provider.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup SHARED_SANCTUARIES([](Engine::World& world) {
  DefineManager<SharedSanctuaryManager>(world);
  DefinePopup<PopupSharedSanctuary>(world);
  DefineGuildWidget<SharedSanctuaryAccessController>(world, SharedSanctuaryAccessController::SIZE);
  // Without his position, a player enters those that his alliance shares.
  DefineUse(world, Unlockable::Sanctuaries, [] {
    const bool isInAlliance = GuildProvider::IsValid() && GuildProvider::Instance().HasGuild();
    return isInAlliance || !RunningGame::Current().IsPlayedWithoutGps();
  });
});

}  // namespace Zal
