#include "core/setup/setup.h"

#include "analytics/reports/reports.h"
#include "battle/match/match_controller.h"
#include "commands/framework/define_command.h"
#include "commands/session/game_settings.h"
#include "core/setup/definitions.h"
#include "features/notifications/notification_manager.h"
#include "features/notifications/popup_accept_push_notifications.h"
#include "features/notifications/popup_reminders.h"
#include "features/notifications/reminders.h"
#include "session/player/player_save.h"
#include "ui/main_menu/tab_actions.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

void TakeOver(const SetNotificationPermissionHasBeenAsked_Response& answer) {
  if (!answer.PlayerStatus) return;
  PlayerSave::Instance().PlayerStatus->IsNotificationPermissionHasBeenAsked =
      answer.PlayerStatus->IsNotificationPermissionHasBeenAsked;
}

}  // namespace

const Setup NOTIFICATIONS([](Engine::World& world) {
  DefineCommand<SetNotificationPermissionHasBeenAsked_Request>(world, &TakeOver,
                                                               {.Refused = Refusal::Unasked});
  DefineManager<NotificationManager>(world);
  DefinePopup<PopupAcceptPushNotifications>(world);
  DefinePopup<PopupEnableOsNotifications>(world);
  DefinePopup<PopupForcePushNotifications>(world);
  DefinePopup<PopupReminders>(world);
  DefineTabAction<NotificationShownConditionalAction>(world, MainMenuIndexes::SOCIAL_INDEX);
  DefinePlayerFact(world, "notification_activated", [] {
    return NotificationManager::IsValid() && NotificationManager::Instance().IsPushNotificationEnabled();
  });
  DefineMainMenuStep<RequestNotificationPermissionState>(world);
  DefineReminder(world, {NotificationId::PlayNow, [] { return std::optional(int64_t{0}); }});  // as authored
  world.Get<MainMenuSteps>().ComesFromRaid = [] {
    return MatchController::IsValid() &&
           MatchController::Instance().Settings.PreviousGameMode == GameMode::Raid;
  };
});

}  // namespace Zal
