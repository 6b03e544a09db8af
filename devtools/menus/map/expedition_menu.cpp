#include "devtools/menus/map/expedition_menu.h"

#include "base/values/text.h"
#include "commands/expeditions/expedition_cheats.h"
#include "data/records/events/expedition_drone_event.h"
#include "devtools/framework/cheat.h"
#include "events/cheat_events.h"
#include "features/live_events/glimra_event_manager.h"
#include "map/expedition/expedition_drone_manager.h"

namespace Zal {

namespace {

std::string TextOf(bool value) { return value ? "True" : "False"; }

std::string_view NameOf(ExpeditionDroneRecord::ExpeditionDroneState state) {
  constexpr std::array<std::string_view, 4> NAMES = {"Invalid", "InProgress", "ReadyToCollect", "Collected"};
  return NAMES.at(size_t(state));
}

void Accelerate(const std::string& species, int64_t minutes) {
  CheatAccelerateEd_Request request;
  request.CreatureID = species;
  request.AccelerateInMin = minutes;
  SendCheat(request).Forget();
}

void ListDrone(DebugMenu& menu, const ExpeditionDroneRecord& drone) {
  const int64_t left = ExpeditionDroneManager::CalculateDroneReturnLeftTimeInSec(drone.CreatureId);
  menu.Heading("Creature Id: " + drone.CreatureId);
  menu.Value("Expedition Drone Sent Time", std::to_string(drone.ExpeditionDroneSentTime));
  menu.Value("Expedition Drone State", std::string(NameOf(drone.DroneState())));
  menu.Value("Expedition Drone duration", std::to_string(drone.TimeToReturn) + " seconds");
  menu.Value("Dart Spent", std::to_string(drone.DartsSpent));
  menu.Value("Is VIP Session", TextOf(drone.IsVIPSession));
  menu.Value("Event Id", drone.EventId);
  menu.Value("Sent with Battle Pass Slot", TextOf(drone.IsBattlePassSlot));
  menu.Value("Time left to return",
             std::to_string(left) + " seconds, " + Orvex::ToText(float(left) / 60) + " mins");
  const auto faster = [species = drone.CreatureId](const char* label, int64_t minutes) {
    return DebugEntry::Action{label, [species, minutes] { Accelerate(species, minutes); }};
  };
  menu.Buttons({faster("-10 min", 10), faster("-1 h", 60), faster("-8 h", 8 * 60)});
}

void ListCounts(DebugMenu& menu, const ExpeditionDroneSave& save) {
  const auto event = GlimraEventManager::Instance().GetActiveEvent<ExpeditionDroneEvent>();
  if (!event) return;
  const auto count = [&](const char* label, const auto& counts) {
    const auto found = counts.find(event->TrackingId);
    if (found != counts.end()) menu.Value(label, std::to_string(found->second));
  };
  count("Rolled Mercy Reward threshold", save.RolledMercyRewardThreshold);
  count("Session without mercy", save.SessionWithoutMercyReward);
}

// --- What the server has changed

void TakeOver(const CheatAccelerateEd_Response& answer) {
  if (!answer.Record) return;
  for (auto& known : ExpeditionDroneManager::Save().ExpeditionDroneRecords) {
    const bool isSame = known->CreatureId == answer.Record->CreatureId &&
                        known->ExpeditionDroneSentTime == answer.Record->ExpeditionDroneSentTime;
    if (isSame) known = answer.Record;
  }
  EventDelegate::FireCheatAccelerateExpeditionDroneEvent(answer.Record);
}
void ForgetTraining(const CheatResetHasDoneEdTraining_Response&) {
  ExpeditionDroneManager::Save().ExpeditionDroneTrainingDone = false;
  EventDelegate::FireCheatResetEdTrainingDoneEvent();
}
void ForgetCounts(const CheatResetSessionWithoutMercyCount_Response&) {
  for (auto& [_, count] : ExpeditionDroneManager::Save().SessionWithoutMercyReward) count = 0;
  EventDelegate::FireCheatResetSessionWithoutMercyCountEvent();
}

}  // namespace

void ShowExpeditionDroneMenu(DebugMenu& menu) {
  const ExpeditionDroneSave& save = ExpeditionDroneManager::Save();
  menu.Value("Training done", TextOf(save.ExpeditionDroneTrainingDone));
  menu.Buttons(
      {{"Reset training", [] { SendCheat(CheatResetHasDoneEdTraining_Request()).Forget(); }},
       {"Reset mercy count", [] { SendCheat(CheatResetSessionWithoutMercyCount_Request()).Forget(); }}});
  ListCounts(menu, save);
  for (const auto& drone : save.GetInProgressExpeditionDroneRecords()) ListDrone(menu, *drone);
}

void DefineExpeditionCheats(Engine::World& world) {
  DefineCheat<CheatAccelerateEd_Request>(world, &TakeOver);
  DefineCheat<CheatResetHasDoneEdTraining_Request>(world, &ForgetTraining);
  DefineCheat<CheatResetSessionWithoutMercyCount_Request>(world, &ForgetCounts);
}

}  // namespace Zal
