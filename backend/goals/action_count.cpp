#include "backend/goals/action_count.h"

#include <algorithm>

#include "backend/battle/match.h"
#include "backend/goals/creature_filter.h"

namespace Backend {

using namespace Zal;

namespace {

bool Passes(const Ptr<AbilityFilterList>& filters, const AbilityStaticData& ability) {
  return !filters || std::ranges::all_of(filters->Filters, [&ability](const auto& filter) {
    const auto specific = filter.template As<AbilityFilterSpecific>();
    return specific && std::ranges::any_of(specific->SpecificAbilityList, [&ability](const auto& link) {
             return link.GetNoWarning().Get() == &ability;
           });
  });
}

// In a battle of several players, each counts what his own creatures did.
bool IsOf(const Account& player, const Fighter& fighter) { return fighter.Account == player.Id; }

}  // namespace

bool ActionCount::Counts(const AbilityUsed& use) const {
  const bool isHis = _which.Whom == By::Player ? IsOf(_player, *use.By) : use.By->Side != _battle.Side;
  return isHis && Passes(_which.Abilities, *use.Ability) &&
         Backend::Passes(_player, _which.Actors, use.By->Creature->CreatureDataId);
}

std::vector<int32_t> ActionCount::AffectedBy(const AbilityUsed& use) const {
  std::vector<int32_t> units;
  for (const auto& unit : use.Result->AffectedUnits) {
    const auto owner = _battle.Match.Setup.Seats.at(static_cast<size_t>(unit->OwnerSeatId));
    const bool isOther = owner.Side != use.By->Side;
    const bool isMeant = _which.Whom == By::Player || owner.Account == _player.Id;
    if (isOther && isMeant && Backend::Passes(_player, _which.Affected, unit->CreatureId))
      units.push_back(unit->UnitId);
  }
  return units;
}

int64_t ActionCount::Damage() const {
  int64_t sum = 0;
  for (const AbilityUsed& use : _battle.Match.Field().Log.Abilities) {
    if (!Counts(use)) continue;
    for (const int32_t unit : AffectedBy(use)) sum += use.DamageTo(unit);
  }
  return sum;
}

int64_t ActionCount::Uses(bool isFinalBlow) const {
  return std::ranges::count_if(_battle.Match.Field().Log.Abilities, [&](const AbilityUsed& use) {
    if (!Counts(use)) return false;
    if (!isFinalBlow && !_which.Affected) return true;
    return std::ranges::any_of(AffectedBy(use),
                               [&](int32_t unit) { return !isFinalBlow || use.Killed(unit); });
  });
}

int64_t CountSwaps(Account& player, const BattleEnded& battle, const Ptr<CreatureCategoryFilterList>& from,
                   const Ptr<CreatureCategoryFilterList>& to) {
  return std::ranges::count_if(battle.Match.Field().Log.Swaps, [&](const CreatureSwapped& swap) {
    return IsOf(player, *swap.From) && Passes(player, from, swap.From->Creature->CreatureDataId) &&
           Passes(player, to, swap.To->Creature->CreatureDataId);
  });
}

}  // namespace Backend
