/*
 * Decides after a battle whether it met a special objective. A Judge gathers the units of the
 * player's side, then compares them with the objective: first by who was in the team, then by what
 * was done in the battle, which ActionCount and CountSwaps work out. An objective of an unknown
 * kind gives no verdict, and the outer IsMet logs that and treats it as not met.
 */
#include "backend/goals/special_objectives.h"

#include <algorithm>

#include "backend/battle/match.h"
#include "backend/goals/action_count.h"
#include "backend/goals/creature_filter.h"
#include "core/logging/log_wrapper.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/map/battle_objectives.h"

namespace Backend {

using namespace Zal;

namespace {

// Keeps references to the player and the battle, so it must not outlive them; IsMet creates one
// for a single question.
class Judge {
 public:
  Judge(Account& player, const BattleEnded& battle) : _player(player), _battle(battle) {
    for (const auto& unit : battle.End->MatchResultUnits) {
      // Compares sides, not seats, so the units of all seats on the player's side belong to the
      // team.
      if (battle.Match.Setup.Seats.at(static_cast<size_t>(unit->OwnerSeatId)).Side == battle.Side)
        _team.push_back(unit);
    }
  }

  // None means that the kind of objective is unknown, which differs from false, an objective that
  // was missed.
  std::optional<bool> IsMet(const SpecialObjectiveRequirementData& objective) const {
    // An upper limit: with 1, a team that lost no or one matching creature passes, and one that
    // lost two fails.
    if (const auto* const asked = dynamic_cast<const DinoLostDuringBattleRequirement*>(&objective))
      return Count(asked->CreatureFilters, &IsDead) <= asked->MaxDinoLostAmount;
    if (const auto* const asked = dynamic_cast<const HasCreaturesInTeamRequirement*>(&objective))
      return Count(asked->UsedCreatureFilters) >= asked->TargetAmount;
    if (const auto* const asked = dynamic_cast<const UseExactNumberOfCreatureRequirement*>(&objective))
      return Count(asked->CreatureFilters) == asked->TargetAmount;
    // Comparing with the size of the team demands that each unit passes the filters; one stranger
    // is enough to fail.
    if (const auto* const asked = dynamic_cast<const UseOnlySpecificCreaturesRequirement*>(&objective))
      return Count(asked->UsedCreatureFilters) == std::ssize(_team);
    if (const auto* const asked = dynamic_cast<const HasCreatureOfLevelInTeamRequirement*>(&objective)) {
      return Count(asked->UsedCreatureFilters, [asked](const MatchResultUnit& unit) {
               // IsMaxLevel replaces TargetLevel, which is then ignored.
               return asked->IsMaxLevel ? IsFullyGrown(unit) : unit.Level >= asked->TargetLevel;
             }) >= asked->TargetAmount;
    }
    if (const auto* const asked = dynamic_cast<const UseOnlyCreatureOfLevelRequirement*>(&objective)) {
      return Count(asked->UsedCreatureFilters, [asked](const MatchResultUnit& unit) {
               // TargetAmount is a level here, and IsMaxAmount turns it from a minimum into a
               // maximum: with 10, a unit of level 12 passes without the flag and fails with it.
               // As the whole team must match, one unit outside the filters or the limit fails the
               // objective.
               return asked->IsMaxAmount ? unit.Level <= asked->TargetAmount
                                         : unit.Level >= asked->TargetAmount;
             }) == std::ssize(_team);
    }
    return IsDone(objective);
  }

 private:
  static bool IsDead(const MatchResultUnit& unit) { return unit.Hp < 1; }
  // The highest level depends on the species, so a unit whose species can't be found doesn't count
  // as fully grown.
  static bool IsFullyGrown(const MatchResultUnit& unit) {
    const auto species = DataLink<CreatureStaticData>(unit.CreatureId).GetNoWarning();
    return species && unit.Level >= CreatureMaxLevelConfig::GetMaxLevel(species);
  }

  // Without a second condition the filters alone decide; with one, the same unit has to meet both.
  int64_t Count(const Ptr<CreatureCategoryFilterList>& filters,
                const std::function<bool(const MatchResultUnit&)>& counts = nullptr) const {
    return std::ranges::count_if(_team, [&](const auto& unit) {
      return Passes(_player, filters, unit->CreatureId) && (!counts || counts(*unit));
    });
  }

  // What the creatures did in the battle.
  std::optional<bool> IsDone(const SpecialObjectiveRequirementData& objective) const {
    // Generic, as the kinds of requirement passed to it are different types with the same three
    // filter fields.
    const auto usesOf = [&](const auto& asked, ActionCount::By by) {
      return ActionCount(
          _player, _battle,
          {by, asked.AbilityFilters, asked.UsedCreatureFilters, asked.AffectedCreatureFilters});
    };
    // Damage taken is what the opponents dealt, hence their actions are counted, and the target is
    // an upper limit: exactly the maximum still passes.
    if (const auto* const asked = dynamic_cast<const DamageTakenDuringBattleRequirement*>(&objective))
      return usesOf(*asked, ActionCount::By::Opponents).Damage() <= asked->MaxDamageTakenAmount;
    if (const auto* const asked = dynamic_cast<const DealDamageDuringBattleRequirement*>(&objective))
      return usesOf(*asked, ActionCount::By::Player).Damage() >= asked->TargetAmount;
    if (const auto* const asked = dynamic_cast<const UseAbilityDuringBattleRequirement*>(&objective))
      return usesOf(*asked, ActionCount::By::Player).Uses(asked->ShouldBeFinalBlow) >= asked->TargetAmount;
    if (const auto* const asked = dynamic_cast<const UseSwapDuringBattleRequirement*>(&objective)) {
      return CountSwaps(_player, _battle, asked->FromCreatureFilters, asked->ToCreatureFilters) >=
             asked->TargetAmount;
    }
    // The end of the chain for both methods: a new kind of objective has to be tested here or in
    // IsMet, or it can't be met.
    return std::nullopt;
  }

  Account& _player;
  const BattleEnded& _battle;
  std::vector<Ptr<MatchResultUnit>> _team;
};

}  // namespace

bool IsMet(Account& player, const SpecialObjectiveRequirementData& objective, const BattleEnded& battle) {
  // The result is read before the Judge, a temporary, is gone.
  const std::optional<bool> isMet = Judge(player, battle).IsMet(objective);
  if (!isMet) LogWrapper::LogError("A battle can't meet this kind of special objective");
  return isMet.value_or(false);
}

}  // namespace Backend
