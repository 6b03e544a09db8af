// The rules that the live events of tournaments carry: which creatures may take part, and how many of a rarity. Some say
// the same as authored ones, and answer like them.
#pragma once
#include "base/liveops/glimra_event.h"
#include "base/values/dictionary.h"
#include "data/records/battles/constraint_data.h"
#include "data/records/battles/tournament_rule_data.h"

namespace Zal {

template <class Authored>
struct TournamentRuleObject : Orvex::GlimraObject, IBaseTournamentData, ITournamentRuleData {
  Authored Rule;

  std::string AnalyticName() const override { return Rule.AnalyticName(); }
  std::string AnalyticDetails() const override { return Rule.AnalyticDetails(); }
  std::string Title() const override { return Rule.Title(); }
  std::string Description() const override { return Rule.Description(); }
  std::string LongDescription() const override { return Rule.LongDescription(); }
  std::optional<AssetIdentifier> Icon() const override { return Rule.Icon(); }
  bool IsCreatureValid(const ICreature& creature) const override { return Rule.IsCreatureValid(creature); }
  void Describe(Fields& fields) override { Rule.Describe(fields); }
};
using TournamentClassForbiddenRuleObject = TournamentRuleObject<TournamentClassForbiddenRuleData>;
using TournamentClassOnlyRuleObject = TournamentRuleObject<TournamentClassOnlyRuleData>;
using TournamentRarityRuleObject = TournamentRuleObject<TournamentRarityRuleData>;

// Keeps out who can use one of the abilities at the milestone that he has reached.
struct TournamentAbilityRuleObject : Orvex::GlimraObject, IBaseTournamentData, ITournamentRuleData {
  std::vector<DataLink<AbilityRestrictionData>> AbilitiesExcluded;

  // Those of all restrictions.
  std::vector<DataLink<AbilityStaticData>> GetAbilityList() const;

  std::string AnalyticName() const override { return "Ability"; }
  std::string AnalyticDetails() const override;
  std::string Title() const override;
  std::string Description() const override;
  std::string LongDescription() const override;
  std::optional<AssetIdentifier> Icon() const override;
  bool IsCreatureValid(const ICreature& creature) const override;
  void Describe(Fields& fields) override;
};

// A limit for a stat of the species; levels and boosts play no part.
struct AttributeRestrictionDataObject : Orvex::GlimraObject {
  using Stat = StatConstraintData::StatTypeEnum;
  using Operator = ConstraintBaseData::ConstraintOperatorEnum;

  Stat StatType = Stat::Armor;
  Operator ConstraintOperator = Operator::GreaterOrEqual;  // or Lower
  int32_t StatValue = 0;                                   // armour and critical chance in percent

  bool IsMetBy(const CreatureStaticData& species) const;
  std::string GetText() const;
  void Describe(Fields& fields) override;
};
struct TournamentAttributeRuleObject : Orvex::GlimraObject, IBaseTournamentData, ITournamentRuleData {
  std::vector<Ptr<AttributeRestrictionDataObject>> AttributesRestricted;

  std::string AnalyticName() const override { return "Attribute"; }
  std::string AnalyticDetails() const override;
  std::string Title() const override;
  std::string Description() const override;
  std::string LongDescription() const override;
  std::optional<AssetIdentifier> Icon() const override;
  bool IsCreatureValid(const ICreature& creature) const override;
  void Describe(Fields& fields) override;
};

struct BalanceTeamRestrictionDataObject : Orvex::GlimraObject {
  DataLink<RarityStaticData> Rarity;
  int32_t NbOfCreaturesAllowed = 0;

  void Describe(Fields& fields) override;
};
// So many creatures of each rarity; rarities that aren't listed have no limit. A creature whose rarity is full may take
// the place of a higher one. Those who come first in a team win the places.
struct TournamentBalanceTeamRuleObject : Orvex::GlimraObject, IBaseTournamentData, ITournamentTeamRuleData {
  static constexpr int32_t COMMON_RARITY_PRIORITY = 1;
  // The places that are left, by the rarity's GUID.
  using Counter = Orvex::Dictionary<std::string, int32_t>;

  std::vector<Ptr<BalanceTeamRestrictionDataObject>> BalanceTeamRestrictions;

  Counter CreateCounter() const;
  // Gives the species a place. Answers false when there is none.
  static bool ReduceCounter(Counter& counter, const CreatureStaticData& species);

  std::string AnalyticName() const override { return "BalanceTeam"; }
  std::string AnalyticDetails() const override;
  std::string Title() const override;
  std::string Description() const override { return Title(); }
  std::string LongDescription() const override;
  std::optional<AssetIdentifier> Icon() const override;
  std::vector<Ptr<ICreature>> GetInvalidCreatures(
      const std::vector<Ptr<ICreature>>& creatures) const override;
  std::vector<Ptr<CreatureStaticData>> GetProhibitedCreatures(
      const std::vector<Ptr<CreatureStaticData>>& teamCreatures,
      const Ptr<CreatureStaticData>& selectedCreature,
      const std::vector<Ptr<CreatureStaticData>>& eligibleCreatures) const override;
  void Describe(Fields& fields) override;
};

// Tells players that a single victory decides the battle.
struct TournamentSuddenDeathRuleObject : Orvex::GlimraObject, IBaseTournamentData, ITournamentRuleData {
  std::string AnalyticName() const override { return "SuddenDeath"; }
  std::string AnalyticDetails() const override { return AnalyticName(); }
  std::string Title() const override;
  std::string Description() const override;
  std::string LongDescription() const override { return Description(); }
  std::optional<AssetIdentifier> Icon() const override;
  bool IsCreatureValid(const ICreature&) const override { return true; }
};

}  // namespace Zal
