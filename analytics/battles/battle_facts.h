// What reports say of a battle, whatever its mode: how it ended, who fought, and what both sides did. Each function adds the
// properties of one matter.
#pragma once
#include "analytics/hub/properties.h"
#include "battle/match/battle_end_event_parameters.h"
#include "commands/creatures/creature.h"

namespace Zal {

struct BattleFacts {
  enum class Side { Mine, Theirs };

  // "Canceled", "Win", "Draw" or "Lose".
  static std::string ResultOf(const BattleEndEventParameters& battle);
  static bool IsWon(const BattleEndEventParameters& battle) { return ResultOf(battle) == "Win"; }
  static bool IsAgainstComputer(const BattleEndEventParameters& battle);
  // Of a text that may be empty.
  static std::string OrUnknown(const std::string& text) { return text.empty() ? NOT_AVAILABLE : text; }

  // Who fought, as they were when it ended.
  static void AddFighters(Properties& report, const BattleEndEventParameters& battle, Side side);
  // Whom both players have brought along. Of the computer's, only the boosts are told.
  static void AddTeams(Properties& report, const BattleEndEventParameters& battle);
  static void AddFallen(Properties& report, const BattleEndEventParameters& battle);
  static int32_t CountFallen(const BattleEndEventParameters& battle, Side side);
  // What the players chose themselves, and what was chosen for them.
  static void AddActions(Properties& report, const BattleEndEventParameters& battle);
  // What is known of the other player, or which kind of computer it was.
  static void AddOpponent(Properties& report, const BattleEndEventParameters& battle);
  // The incubator that it brought, and how full that of the day is.
  static void AddIncubators(Properties& report, const BattleEndEventParameters& battle);

  // The boss and those beside it.
  static void AddRaid(Properties& report, const BattleEndEventParameters& battle);
};

}  // namespace Zal
