#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_popups.h"
#include "map/expedition/expedition_training.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup EXPEDITIONS([](Engine::World& world) {
  DefineManager<ExpeditionDroneManager>(world);
  ExpeditionTraining::DefineSteps(world);
  DefinePopup<PopupSendExpeditionDrone>(world);
  DefinePopup<PopupExpeditionDroneDetail>(world);
  DefinePopup<PopupExpeditionDroneSlotUnlock>(world);
  DefinePopup<PopupExpeditionDroneInfo>(world);
});

}  // namespace Zal
