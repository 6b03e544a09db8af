#include <algorithm>
#include <cmath>

#include "base/values/numbers.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "commands/battle/cheat_messages.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/battles/battle_menus.h"

namespace Zal {

namespace {

// As they were typed, by unit.
struct Multipliers {
  std::map<int32_t, std::string> Typed;
};

// As the server counts them. What is no number counts as 1.
int32_t ThousandthsOf(std::string text) {
  std::ranges::replace(text, ',', '.');
  const auto number = Orvex::ParseReal(text);
  return number ? Orvex::ToInteger<int32_t>(std::round(float(*number) * 1000)) : 1000;
}

void Send(const Multipliers& multipliers) {
  const MatchController& match = MatchController::Instance();
  Cheat_CombatMultiplier_Request request;
  request.LoopUUID = match.MatchLoopUUID();
  for (const auto& unit : match.GetUnitsOnBoard()) {
    const auto typed = multipliers.Typed.find(unit->Id);
    request.IdMultiplierList[unit->Id] = ThousandthsOf(typed == multipliers.Typed.end() ? "" : typed->second);
  }
  SendCheat(request).Forget();
}

}  // namespace

void ShowCombatMenu(DebugMenu& menu) {
  auto& multipliers = menu.Keep<Multipliers>();
  menu.Heading("How many times as hard they hit");
  for (const auto& unit : MatchController::Instance().GetUnitsOnBoard()) {
    const std::string name = unit->CreatureData() ? unit->CreatureData()->DevName : unit->CreatureId;
    const std::string& typed = multipliers.Typed.try_emplace(unit->Id, "1").first->second;
    menu.Input(std::to_string(unit->Id) + " " + name + ", of " + std::to_string(unit->PlayerId), typed,
               [&multipliers, id = unit->Id](const std::string& text) { multipliers.Typed[id] = text; });
  }
  menu.Button("Apply", [&multipliers] { Send(multipliers); });
}

}  // namespace Zal
