#include "features/battle_incubators/points_arrival_state.h"

#include "events/game_state_events.h"
#include "events/incubator_events.h"
#include "events/main_menu_scene.h"
#include "features/battle_incubators/daily_battle_incubator_controller.h"

namespace Zal {

void PointsArrivalState::Begin() {
  const auto incubator = Engine::World::Current().Find<DailyBattleIncubatorController>();
  if (!incubator || !incubator->ArePointsArriving()) return Done();
  DoneOn(EventDelegate::SceneSelected);  // he looks at another page
  DoneOn(EventDelegate::DailyBattleIncubatorPointDone);
}

}  // namespace Zal
