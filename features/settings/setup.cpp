#include "core/setup/setup.h"

#include "analytics/reports/reports.h"
#include "core/setup/definitions.h"
#include "features/settings/popup_settings.h"
#include "features/settings/power_saving_manager.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup SETTINGS([](Engine::World& world) {
  DefineManager<PowerSavingManager>(world);
  DefinePopup<PopupSettings>(world);
  DefinePlayerFact(world, "battery_save_mode", [] {
    return PowerSavingManager::IsValid() && PowerSavingManager::Instance().PowerSaveEnabled();
  });
});

}  // namespace Zal
