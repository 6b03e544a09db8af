#include "battle/match/match_controller.h"
#include "commands/battle/cheat_messages.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/battles/battle_debug_text.h"
#include "devtools/menus/battles/battle_menus.h"
#include "events/debug_menu_events.h"

namespace Zal {

namespace {

// Without an outcome, the points decide.
void EndCombat(std::optional<CheatEndMatchCondition> outcome) {
  Cheat_EndMatch_Request request;
  request.LoopUUID = MatchController::Instance().MatchLoopUUID();
  if (outcome) request.EndMatchCondition = int32_t(*outcome);
  SendCheat(request).Forget();
}

DebugEntry::Action End(const char* label, std::optional<CheatEndMatchCondition> outcome = std::nullopt) {
  return {label, [outcome] { EndCombat(outcome); }};
}

void ShowAllTexts(bool isVisible) {
  EventDelegate::OnStateDebugTextForUnit(isVisible);
  EventDelegate::OnSpeedFactorTextForBattle(isVisible);
  EventDelegate::OnExtraDebugTextForUnit(isVisible);
}

}  // namespace

void ShowBattleMenu(DebugMenu& menu) {
  const MatchController& match = MatchController::Instance();
  menu.Value("Match owner id", std::to_string(match.Datas().MatchOwnerId));
  std::vector<DebugEntry::Action> ends = {End("Win", CheatEndMatchCondition::Win),
                                          End("Lose", CheatEndMatchCondition::Loss)};
  // A boss is beaten, or he isn't.
  if (!match.Settings.IsBossMode()) {
    ends.push_back(End("Tie", CheatEndMatchCondition::Tie));
    ends.push_back(End("End now"));
  }
  menu.Buttons(ends);
  const BattleDebugValues& shown = BattleDebugValues::Current();
  for (const auto& [player, state] : shown.Players) menu.Value("Player " + std::to_string(player), state);
  menu.Switch("What creatures do", shown.UnitStateDebugTextVisibility,
              &EventDelegate::OnStateDebugTextForUnit);
  menu.Switch("Their speed", shown.SpeedFactorTextVisibility, &EventDelegate::OnSpeedFactorTextForBattle);
  menu.Switch("Ids, health and points", shown.ExtraDebugTextVisibility,
              &EventDelegate::OnExtraDebugTextForUnit);
  menu.Buttons({{"All texts", [] { ShowAllTexts(true); }}, {"No texts", [] { ShowAllTexts(false); }}});
}

}  // namespace Zal
