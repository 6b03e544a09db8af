#include "backend/battle/special_objectives.h"

#include <algorithm>

#include "backend/battle/match.h"
#include "data/records/achievements/creature_filters.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/battle_objectives.h"

namespace Backend {

using namespace Zal;

namespace {

using Units = std::vector<Ptr<MatchResultUnit>>;

Units TeamOf(const BattleEnded& battle) {
  Units team;
  for (const auto& unit : battle.End->MatchResultUnits) {
    if (battle.Match.Setup.Seats.at(static_cast<size_t>(unit->OwnerSeatId)).Side == battle.Side)
      team.push_back(unit);
  }
  return team;
}

bool Passes(const CreatureCategoryFilter& filter, const std::string& guid) {
  const auto species = DataLink<CreatureStaticData>(guid).GetNoWarning();
  if (!species) return false;
  const auto isNamed = [](const auto& links, const std::string& name) {
    return std::ranges::any_of(links, [&name](const auto& link) { return link.Guid == name; });
  };
  if (const auto* const some = dynamic_cast<const CreatureCategorySpecific*>(&filter))
    return isNamed(some->SpecificCreaturesList, guid);
  if (const auto* const some = dynamic_cast<const CreatureCategoryClass*>(&filter))
    return isNamed(some->CreatureClass, species->CreatureClassLink.Guid);
  if (const auto* const some = dynamic_cast<const CreatureCategoryRarity*>(&filter))
    return some->RarityData.Guid == species->RarityData.Guid;
  return false;
}

int32_t Count(const Units& team, const Ptr<CreatureCategoryFilterList>& filters,
              const std::function<bool(const MatchResultUnit&)>& counts = nullptr) {
  return static_cast<int32_t>(std::ranges::count_if(team, [&](const auto& unit) {
    const bool passes = !filters || std::ranges::all_of(filters->CreatureFilters, [&](const auto& filter) {
      return Passes(*filter, unit->CreatureId);
    });
    return passes && (!counts || counts(*unit));
  }));
}

}  // namespace

bool IsMet(const SpecialObjectiveRequirementData& objective, const BattleEnded& battle) {
  const Units team = TeamOf(battle);
  if (const auto* const asked = dynamic_cast<const DinoLostDuringBattleRequirement*>(&objective)) {
    const auto isDead = [](const MatchResultUnit& unit) { return unit.Hp < 1; };
    return Count(team, asked->CreatureFilters, isDead) <= asked->MaxDinoLostAmount;
  }
  if (const auto* const asked = dynamic_cast<const HasCreaturesInTeamRequirement*>(&objective))
    return Count(team, asked->UsedCreatureFilters) >= asked->TargetAmount;
  if (const auto* const asked = dynamic_cast<const UseOnlySpecificCreaturesRequirement*>(&objective))
    return Count(team, asked->UsedCreatureFilters) == std::ssize(team);
  if (const auto* const asked = dynamic_cast<const HasCreatureOfLevelInTeamRequirement*>(&objective)) {
    const auto isHigh = [asked](const MatchResultUnit& unit) { return unit.Level >= asked->TargetLevel; };
    return !asked->IsMaxLevel && Count(team, asked->UsedCreatureFilters, isHigh) >= asked->TargetAmount;
  }
  return false;
}

}  // namespace Backend
