// What the special objectives of battles in the campaign and on trial isles ask of the player, beyond winning.
// The amounts and filters stand in the objective's text in a fixed order: the amount, the match, the ability,
// the creatures.
#pragma once
#include "data/records/map/special_objective_requirement.h"

namespace Zal {

// Holds what all these requirements share: the filters for the match, the check that they ask for
// a win, and their data key. A derived type that describes fields of its own must still call this
// Describe, or its match filters are left out. The protected constructor allows it only as a base.
struct BattleRequirement : SpecialObjectiveRequirementData {
  // May be null, but then IsValid is false, as nothing asks for a win.
  Ptr<MatchFilterList> MatchFilters;

  // The match must be won.
  bool IsValid() const override;

  void Describe(Fields& fields) override;

 protected:
  BattleRequirement() = default;
};

// A limit that must not be passed, rather than a goal to reach. So it derives straight from
// BattleRequirement and has a maximum with its own key in place of TargetAmount.
struct DamageTakenDuringBattleRequirement : BattleRequirement {
  int32_t MaxDamageTakenAmount = 1;
  Ptr<CreatureCategoryFilterList> UsedCreatureFilters;
  Ptr<CreatureCategoryFilterList> AffectedCreatureFilters;
  Ptr<AbilityFilterList> AbilityFilters;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::DamageTakenDuringBattle; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct DinoLostDuringBattleRequirement : BattleRequirement {
  // At 0 no creature may be lost, and the texts get no number. From 1 on, the number is the first
  // of the texts.
  int32_t MaxDinoLostAmount = 0;
  Ptr<CreatureCategoryFilterList> CreatureFilters;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::DinoLostDuringBattle; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// The only concrete requirement here without a number: its texts come from the match and the
// creatures alone.
struct UseOnlySpecificCreaturesRequirement : BattleRequirement {
  Ptr<CreatureCategoryFilterList> UsedCreatureFilters;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::UseOnlySpecificCreatures; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// --- With an amount: of damage, of times, of creatures

struct CountedBattleRequirement : BattleRequirement {
  // Its meaning depends on the derived type: damage in one, creatures in another, and a level in
  // UseOnlyCreatureOfLevelRequirement. The data key is the same for all of them.
  int32_t TargetAmount = 1;

  // Covers the amount and, through BattleRequirement, the match filters, so derived types need
  // this one call for both.
  void Describe(Fields& fields) override;

 protected:
  CountedBattleRequirement() = default;
};

struct DealDamageDuringBattleRequirement : CountedBattleRequirement {
  // Two lists of the same type, so the compiler won't notice if they are exchanged. The texts name
  // the used creatures first and the affected ones after them.
  Ptr<CreatureCategoryFilterList> UsedCreatureFilters;
  Ptr<CreatureCategoryFilterList> AffectedCreatureFilters;
  Ptr<AbilityFilterList> AbilityFilters;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::DealDamageDuringBattle; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct HasCreatureOfLevelInTeamRequirement : CountedBattleRequirement {
  // Separate from TargetAmount, which counts creatures here. An amount of 2 with a level of 15 is
  // about two creatures, not about level 2.
  int32_t TargetLevel = 1;
  Ptr<CreatureCategoryFilterList> UsedCreatureFilters;
  bool IsMaxLevel = false;  // in place of that level

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::HasCreatureOfLevelInTeam; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Has no level, so its texts go from the amount straight to the match.
struct HasCreaturesInTeamRequirement : CountedBattleRequirement {
  Ptr<CreatureCategoryFilterList> UsedCreatureFilters;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::HasCreaturesInTeam; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct UseAbilityDuringBattleRequirement : CountedBattleRequirement {
  Ptr<CreatureCategoryFilterList> UsedCreatureFilters;
  Ptr<CreatureCategoryFilterList> AffectedCreatureFilters;
  // Belongs to the rule only; changing it doesn't change what GetDynamicSubstrings returns.
  bool ShouldBeFinalBlow = false;
  Ptr<AbilityFilterList> AbilityFilters;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::UseAbilityDuringBattle; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Its one creature list is called CreatureFilters, not UsedCreatureFilters, and differs in its
// data key too.
struct UseExactNumberOfCreatureRequirement : CountedBattleRequirement {
  Ptr<CreatureCategoryFilterList> CreatureFilters;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::UseExactNumberOfCreature; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// With TargetAmount at 10, level 10 is the lowest allowed while IsMaxAmount is false, and the
// highest once it is true.
struct UseOnlyCreatureOfLevelRequirement : CountedBattleRequirement {
  Ptr<CreatureCategoryFilterList> UsedCreatureFilters;
  bool IsMaxAmount = false;  // the amount is a level: the highest that is allowed, not the lowest

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::UseOnlyCreatureOfLevel; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct UseSwapDuringBattleRequirement : CountedBattleRequirement {
  // One list for each side of the swap. Either may be null by itself, and then only the other side
  // adds words to the texts.
  Ptr<CreatureCategoryFilterList> FromCreatureFilters;
  Ptr<CreatureCategoryFilterList> ToCreatureFilters;

  SpecialObjectiveKind GetKind() const override { return SpecialObjectiveKind::UseSwapDuringBattle; }
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
