#include "devtools/menus/map/drone_menu.h"

#include <algorithm>
#include <limits>

#include "commands/map/drone_cheats.h"
#include "commands/map/drone_scores.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/isle_node_data.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/creatures/species_choice.h"
#include "engine/scene/world.h"
#include "events/cheat_events.h"
#include "events/debug_menu_events.h"
#include "map/drone/drone_game_controller_iot.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"

namespace Zal {

HuntResult HuntResult::For(const std::vector<Ptr<IOTSpecialObjectiveData>>& objectives, int32_t dnaOfCentre) {
  HuntResult result;
  for (const Ptr<IOTSpecialObjectiveData>& objective : objectives) {
    if (!objective || !objective->SpecialObjectiveRequirementData) continue;
    const int32_t amount = objective->GetDroneRequiredAmount();
    const SpecialObjectiveKind kind = objective->GetKind();
    const bool isDna = kind == SpecialObjectiveKind::DroneCollectDna ||
                       kind == SpecialObjectiveKind::DroneCollectDnaLimitedDarts;
    if (isDna) result.Dna = std::max(result.Dna, amount);
    const int32_t darts = !isDna ? amount : dnaOfCentre > 0 ? (amount + dnaOfCentre - 1) / dnaOfCentre : 0;
    result.Darts = std::max(result.Darts, darts);
  }
  return result;
}

namespace {

// --- During a hunt

void WinIotDrone() {
  const auto game = Engine::World::Current().Find<DroneGameControllerIot>();
  const auto tier = game && game->Launch() ? game->Launch()->Node->GetFirstTier() : nullptr;
  if (!tier) return;
  const int32_t level = PlayerSave::Instance().PlayerStatus->Level;
  const auto rules = game->Launch()->Species->Rarity()->DroneData.GetOrDefault();
  const HuntResult result = HuntResult::For(tier->DroneRequirements, rules->GetDnaCenterForLevel(level));
  EventDelegate::FireCloseDebugMenu();
  EventDelegate::OnIotDroneWinCheat(result.Dna, result.Darts, result.Darts, result.Darts, result.Darts);
}

// --- High scores

void SetScore(const std::string& species, int64_t score) {
  Cheat_SetDroneHighScore_Request request;
  request.CreatureId = species;
  request.DroneHighScore = std::clamp<int64_t>(score, 0, std::numeric_limits<int32_t>::max());
  SendCheat(request).Forget();
}

void TakeOver(const Cheat_SetDroneHighScore_Response& answer) {
  PlayerSave::Instance().Get<DroneScoreSave>().UpdateCreatureHighScore(answer.CreatureId,
                                                                       answer.DroneHighScore);
  EventDelegate::FireDebugDroneHighScoreChangedEvent();
}

}  // namespace

void ShowDroneMenu(DebugMenu& menu) {
  if (GameStateController::Instance().GetState() != GameState::Drone)
    return menu.Button("Win the hunt", &WinIotDrone);
  const auto cap = [](int32_t amount) {
    return DebugEntry::Action{std::to_string(amount), [amount] { EventDelegate::OnDnaCapCheat(amount); }};
  };
  menu.Heading("DNA cap");
  menu.Buttons({cap(10), cap(100), cap(500), cap(1000)});
  const auto battery = [](const char* label, int32_t seconds) {
    return DebugEntry::Action{label, [seconds] { EventDelegate::OnBatteryCheat(seconds, seconds); }};
  };
  menu.Heading("New battery (members: twice as long)");
  menu.Buttons({battery("10 s", 10), battery("1 min", 60), battery("10 min", 600)});
}

void ShowDroneScoreMenu(DebugMenu& menu) {
  auto& choice = menu.Keep<SpeciesChoice>();
  choice.List(menu);
  const std::string& chosen = choice.Guid;
  menu.Number("High score", PlayerSave::Instance().Get<DroneScoreSave>().GetScoreForCreature(chosen),
              [species = chosen](int64_t score) { SetScore(species, score); }, {-100, 10, 100, 1000});
  menu.Button("Clear", [species = chosen] { SetScore(species, 0); });
}

void DefineDroneCheats(Engine::World& world) {
  DefineCheat<Cheat_SetDroneHighScore_Request>(world, &TakeOver);
}

}  // namespace Zal
