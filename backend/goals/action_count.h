// Counts what a player's creatures did in a battle, or what was done to them.
#pragma once
#include "backend/battle/battle_ended.h"
#include "backend/battle/battle_log.h"
#include "data/records/achievements/creature_filters.h"
#include "data/records/achievements/match_filters.h"

namespace Backend {

class ActionCount {
 public:
  enum class By { Player, Opponents };
  struct Which {
    By Whom = By::Player;
    Engine::Ptr<Zal::AbilityFilterList> Abilities;
    Engine::Ptr<Zal::CreatureCategoryFilterList> Actors;
    Engine::Ptr<Zal::CreatureCategoryFilterList> Affected;  // on the other side
  };
  ActionCount(Account& player, const BattleEnded& battle, Which which)
      : _player(player), _battle(battle), _which(std::move(which)) {}

  int64_t Damage() const;
  // With final blows alone, those that felled such a creature.
  int64_t Uses(bool isFinalBlow) const;

 private:
  bool Counts(const AbilityUsed& use) const;
  // Of the other side, as filtered.
  std::vector<int32_t> AffectedBy(const AbilityUsed& use) const;

  Account& _player;
  const BattleEnded& _battle;
  const Which _which;
};

int64_t CountSwaps(Account& player, const BattleEnded& battle,
                   const Engine::Ptr<Zal::CreatureCategoryFilterList>& from,
                   const Engine::Ptr<Zal::CreatureCategoryFilterList>& to);

}  // namespace Backend
