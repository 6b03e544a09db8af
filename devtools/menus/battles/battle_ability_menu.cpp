#include <memory>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "commands/battle/cheat_messages.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/battles/battle_menus.h"
#include "engine/core/contains.h"
#include "events/cheat_events.h"
#include "events/debug_menu_events.h"
#include "ui/battle/parts/shown_players.h"

namespace Zal {

namespace {

constexpr int32_t MAX_TEAM_SIZE = 4;
constexpr int64_t CLEAR_ABILITY_ID = 100;  // takes the seat's choice back
constexpr int64_t PHASE_NO_TIMEOUT = -1;   // players have the usual time

struct ForcedAbility {
  int64_t Ability = 0, UnitId = 0;
};

// What the creatures are to do, until the server has accepted it.
class ForcedAbilities {
 public:
  ForcedAbilities() {
    _listeners.Add(EventDelegate::OnCheatSetAbilitiesDone, this, &ForcedAbilities::OnSetAbilitiesDone);
  }

  std::map<int64_t, ForcedAbility> BySeat;
  int64_t Seconds = PHASE_NO_TIMEOUT;

  bool IsRefused(int64_t seat) const { return Engine::Contains(_refused, seat); }
  void Send() const;

 private:
  void OnSetAbilitiesDone(const std::string& result, const std::vector<int64_t>& invalidAbilityPlayers);

  std::vector<int64_t> _refused;  // seats
  Engine::Listeners _listeners;
};

void ForcedAbilities::Send() const {
  const MatchController& match = MatchController::Instance();
  Cheat_SetAbilities_Request request;
  request.LoopUUID = match.MatchLoopUUID();
  request.CheatOverrideLengthActionChoice = Seconds == PHASE_NO_TIMEOUT ? Seconds : Seconds * 1000;
  for (const auto& [seat, forced] : BySeat) {
    const auto unit = match.GetUnitOnBoardForPlayerSeatId(seat);
    if (!unit || unit->Id != forced.UnitId) continue;
    const auto choice = New<ActionChoiceData>();
    choice->PlayerSeatId = seat;
    choice->Ability_Id = forced.Ability;
    choice->Ability_Unit_Id = unit->Id;
    choice->Action = ActionChoiceCommandParameters::ACTION_ABILITY;
    request.CheatPlayersActionChoice.push_back(choice);
  }
  SendCheat(request).Forget();
}

void ForcedAbilities::OnSetAbilitiesDone(const std::string& result,
                                         const std::vector<int64_t>& invalidAbilityPlayers) {
  _refused = invalidAbilityPlayers;
  if (result == CommandResults::MATCH_IN_WRONG_PHASE)
    return LogWrapper::LogError("The match is in the wrong phase to choose abilities.");
  if (result != CommandResults::OK) return;
  for (const auto& [seat, forced] : BySeat)
    if (forced.Ability == CLEAR_ABILITY_ID) EventDelegate::FireOnPlayerChoiceCanceled(seat);
  EventDelegate::FireCloseDebugMenu();  // and with the menu, this ends
}

std::vector<DebugOption> AbilitiesOf(const Unit& unit) {
  std::vector<DebugOption> options = {{"Free", ""},
                                      {"Take the choice back", std::to_string(CLEAR_ABILITY_ID)}};
  for (int32_t i = 0; const auto& ability : unit.Abilities().AbilityDataList())
    options.push_back({ability ? Localize(ability->Name) : "", std::to_string(i++)});
  return options;
}

void ListSeat(DebugMenu& menu, const std::shared_ptr<ForcedAbilities>& forced, const Unit& unit) {
  const int64_t seat = unit.PlayerSeatId;
  const std::vector<DebugOption> options = AbilitiesOf(unit);
  const auto chosen = forced->BySeat.find(seat);
  const bool isChosen = chosen != forced->BySeat.end() && chosen->second.UnitId == unit.Id;
  const std::string key = isChosen ? std::to_string(chosen->second.Ability) : "";
  const auto shown = std::ranges::find(options, key, &DebugOption::Key);
  const std::string name = unit.CreatureData() ? unit.CreatureData()->DevName : unit.CreatureId;
  menu.Choice(
      std::to_string(unit.Id) + " " + name + ", of " + ShownNameOf(unit.PlayerId) +
          (forced->IsRefused(seat) ? " (refused)" : ""),
      (shown == options.end() ? options.front() : *shown).Text, [options] { return options; },
      [forced, seat, unitId = unit.Id](const std::string& ability) {
        if (ability.empty()) {
          forced->BySeat.erase(seat);
        } else {
          forced->BySeat[seat] = {std::stoll(ability), unitId};
        }
      });
}

}  // namespace

void ShowBattleAbilityMenu(DebugMenu& menu) {
  auto& forced = menu.Keep<std::shared_ptr<ForcedAbilities>>();
  if (!forced) forced = std::make_shared<ForcedAbilities>();
  const MatchController& match = MatchController::Instance();
  for (const int64_t seat : match.GetAllPlayerSeatIdFillingWithEmptyIds(MAX_TEAM_SIZE)) {
    const auto unit = seat < 0 ? nullptr : match.GetUnitOnBoardForPlayerSeatId(seat);
    if (unit) ListSeat(menu, forced, *unit);
  }
  menu.Number("Seconds to choose, or -1", forced->Seconds,
              [forced](int64_t seconds) { forced->Seconds = std::max(seconds, PHASE_NO_TIMEOUT); },
              {-1, 1, 10});
  menu.Button("Send", [forced] { forced->Send(); });
}

}  // namespace Zal
