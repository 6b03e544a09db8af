#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/notifications/reminders.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_popups.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

std::optional<int64_t> SecondsUntilReturn() {
  ExpeditionDroneManager::Record soonest;
  const int64_t left = ExpeditionDroneManager::GetTimeLeftForSoonestToReturnDrone(soonest);
  return soonest && left > 0 ? std::optional(left) : std::nullopt;
}

}  // namespace

const Setup EXPEDITIONS([](Engine::World& world) {
  DefineManager<ExpeditionDroneManager>(world);
  DefineReminder(world, {NotificationId::ExpeditionDrone, "IDS_REMINDER_EXPEDITION", &SecondsUntilReturn});
  DefinePopup<PopupSendExpeditionDrone>(world);
  DefinePopup<PopupExpeditionDroneDetail>(world);
  DefinePopup<PopupExpeditionDroneSlotUnlock>(world);
  DefinePopup<PopupExpeditionDroneInfo>(world);
});

}  // namespace Zal
