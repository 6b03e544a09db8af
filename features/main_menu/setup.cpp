#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/main_menu/late_download.h"
#include "features/main_menu/simple_steps.h"

namespace Zal {

const Setup MAIN_MENU_STEPS([](Engine::World& world) {
  DefineMainMenuStep<CollectCachedRewardState>(world);
  DefineMainMenuStep<InventoryState>(world);
  DefineMainMenuStep<MailState>(world);
  DefineMainMenuStep<GrowthGuideState>(world);
  DefineMainMenuStep<ArenaUnlockState>(world);
  DefineManager<LateDownload>(world);
});

}  // namespace Zal
