// How developers change a running battle, and the teams with which they fight. A server grants it only when it was started
// for developers.
#pragma once
#include "commands/battle/match_messages.h"
#include "commands/creatures/creature_deck.h"

namespace Zal {

// For the one who asks.
enum class CheatEndMatchCondition : int32_t { Tie, Loss, Win };
// Who acts first of creatures of equal speed, level and rarity.
enum class CheatSpeedTieMode : int32_t { Chance, FirstSide, SecondSide };

class Cheat_EndMatch_Response : public Command_Response_Results {};
class Cheat_EndMatch_Request : public LoopRequest<Cheat_EndMatch_Response> {
 public:
  void Describe(Fields& fields) override;
  std::optional<int32_t> EndMatchCondition;  // CheatEndMatchCondition; without one, the points decide
};

// The attack of units, in thousandths of their own.
class Cheat_CombatMultiplier_Response : public Command_Response_Results {};
class Cheat_CombatMultiplier_Request : public LoopRequest<Cheat_CombatMultiplier_Response> {
 public:
  void Describe(Fields& fields) override;
  std::map<int32_t, int32_t> IdMultiplierList;
};

// What these seats do in this turn, whatever their players choose. The ability CLEAR_ABILITY takes a seat's choice back.
class Cheat_SetAbilities_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<int64_t> InvalidAbilityPlayers;  // seats
};
class Cheat_SetAbilities_Request : public LoopRequest<Cheat_SetAbilities_Response> {
 public:
  static constexpr int64_t CLEAR_ABILITY = 100;
  void Describe(Fields& fields) override;
  std::vector<Ptr<ActionChoiceData>> CheatPlayersActionChoice;
  int64_t CheatOverrideLengthActionChoice =
      -1;  // how long all have to choose from the next turn on, in milliseconds; or as ever
};

class Cheat_SpeedTie_Response : public Command_Response_Results {};
class Cheat_SpeedTie_Request : public LoopRequest<Cheat_SpeedTie_Response> {
 public:
  void Describe(Fields& fields) override;
  int32_t IdSpeedTieMode = 0;
};

// --- Teams of any creatures, for matches with IsUsingCheatDeck: one for each side

class Cheat_GetDeck_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TeamDecks> CheatDecks;
};
class Cheat_GetDeck_Request : public SfcRequestFor<Cheat_GetDeck_Response> {};

class Cheat_SetDeck_Response : public Command_Response_Results {};
class Cheat_SetDeck_Request : public SfcRequestFor<Cheat_SetDeck_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<TeamDecks> CheatDecks;
};

}  // namespace Zal
