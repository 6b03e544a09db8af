#include "core/setup/setup.h"

#include "commands/battle_incubators/battle_incubator.h"
#include "core/setup/definitions.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "features/battle_incubators/battle_incubator_timer.h"
#include "features/battle_incubators/incubator_discount_news.h"
#include "features/notifications/reminders.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/main_menu/over_tabs.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

std::optional<int64_t> SecondsUntilOpen() {
  const int64_t now = NetworkTimer::GetServerTime();
  for (const auto& incubator : PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList) {
    if (incubator && incubator->IsIncubating(now)) return incubator->SecondsLeft(now);
  }
  return std::nullopt;
}

}  // namespace

const Setup BATTLE_INCUBATORS([](Engine::World& world) {
  DefineManager<IncubatorDiscountNews>(world);
  DefineReminder(world, {NotificationId::BattleIncubator, "IDS_REMINDER_INCUBATOR", &SecondsUntilOpen, [] {
                           EventDelegate::FireOpenMainMenu(MainMenuScene::Battle, "PvPBattlesTabStart");
                         }});
  DefineOverTab<BattleIncubatorTimer>(world, MainMenuIndexes::BATTLE_INDEX);
});

}  // namespace Zal
