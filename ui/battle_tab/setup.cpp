#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/new_day/daily_limits.h"
#include "core/setup/definitions.h"
#include "events/battle_tab_events.h"
#include "events/map_events.h"
#include "session/player/player_save.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"
#include "ui/main_menu/main_menu_scene_manager.h"

namespace Zal {

namespace {

void TakeOver(const Ptr<GetBrawlDailyVictoryLimit_Response>& answer) {
  if (HasSucceeded(answer) && answer->DailyLimitsSave) PlayerSave::Instance().Set(*answer->DailyLimitsSave);
  EventDelegate::FireBrawlDailyVictoryLimitRetrieved();
}

}  // namespace

const Setup BATTLE_TAB([](Engine::World& world) {
  DefineCommand<GetBrawlDailyVictoryLimit_Request>(world, &TakeOver);
  DefineScene<BattleModeMenuController>(world, MainMenuSceneManager::BATTLE_SCENE_NAME);
});

}  // namespace Zal
