// Which creatures a tournament or a brawl allows. Each rule judges single creatures and words itself for the
// player. Live events have rules of their own, which answer the same interfaces.
#pragma once
#include "data/records/creatures/creature_interface.h"

namespace Zal {

// How a rule is named to players, in their language, and to analytics.
struct IBaseTournamentData {
  virtual ~IBaseTournamentData() = default;
  virtual std::string AnalyticName() const = 0;
  virtual std::string AnalyticDetails() const = 0;
  virtual std::string Title() const = 0;
  virtual std::string Description() const = 0;
  virtual std::string LongDescription() const = 0;
  virtual std::optional<AssetIdentifier> Icon() const = 0;
};

struct ITournamentRuleData {
  virtual ~ITournamentRuleData() = default;
  virtual bool IsCreatureValid(const ICreature& creature) const = 0;

  template <class C>
  std::vector<Ptr<C>> GetInvalidCreatures(const std::vector<Ptr<C>>& creatures) const {
    std::vector<Ptr<C>> invalid;
    for (const Ptr<C>& creature : creatures) {
      if (!IsCreatureValid(*creature)) invalid.push_back(creature);
    }
    return invalid;
  }
};

// Judges a team as a whole.
struct ITournamentTeamRuleData {
  virtual ~ITournamentTeamRuleData() = default;
  virtual std::vector<Ptr<ICreature>> GetInvalidCreatures(
      const std::vector<Ptr<ICreature>>& creatures) const = 0;
  // The species that can't join a team, or can't replace its selected creature.
  virtual std::vector<Ptr<CreatureStaticData>> GetProhibitedCreatures(
      const std::vector<Ptr<CreatureStaticData>>& teamCreatures,
      const Ptr<CreatureStaticData>& selectedCreature,
      const std::vector<Ptr<CreatureStaticData>>& eligibleCreatures) const = 0;
};

// All that a tournament demands of its players' teams.
struct TournamentRules {
  std::vector<Ptr<ITournamentRuleData>> ForCreatures;
  std::vector<Ptr<ITournamentTeamRuleData>> ForTeams;
  bool IsEntered = false;  // by the player, who needs his team there
};

struct TournamentRuleData : Record, IBaseTournamentData, ITournamentRuleData {
  std::string AnalyticDetails() const override { return AnalyticName(); }
  std::string LongDescription() const override { return Description(); }
};

// The two class rules: a creature counts as of a class when it has one of that class's elements.
struct TournamentClassRuleData : TournamentRuleData {
  std::string AnalyticDetails() const override;
  std::string Title() const override;
  std::string LongDescription() const override;
  std::optional<AssetIdentifier> Icon() const override;

 protected:
  using Classes = std::vector<DataLink<CreatureClass>>;
  virtual const Classes& GetClasses() const = 0;
  bool IsOfListedClass(const ICreature& creature) const;
};

struct TournamentClassForbiddenRuleData : TournamentClassRuleData {
  Classes ClassForbidden;

  std::string AnalyticName() const override { return "ClassForbidden"; }
  std::string Description() const override;
  bool IsCreatureValid(const ICreature& creature) const override { return !IsOfListedClass(creature); }
  void Describe(Fields& fields) override;

 protected:
  const Classes& GetClasses() const override { return ClassForbidden; }
};

struct TournamentClassOnlyRuleData : TournamentClassRuleData {
  Classes ClassAllowed;

  std::string AnalyticName() const override { return "ClassOnly"; }
  std::string Description() const override;
  bool IsCreatureValid(const ICreature& creature) const override { return IsOfListedClass(creature); }
  void Describe(Fields& fields) override;

 protected:
  const Classes& GetClasses() const override { return ClassAllowed; }
};

struct TournamentRarityRuleData : TournamentRuleData {
  std::vector<DataLink<RarityStaticData>> RaritiesAllowed;

  std::string AnalyticName() const override { return "Rarity"; }
  std::string AnalyticDetails() const override;
  std::string Title() const override;
  std::string Description() const override;
  std::string LongDescription() const override;
  std::optional<AssetIdentifier> Icon() const override;
  bool IsCreatureValid(const ICreature& creature) const override;
  void Describe(Fields& fields) override;
};

struct TournamentHybridForbiddenRuleData : TournamentRuleData {
  std::string AnalyticName() const override { return "HybridForbidden"; }
  std::string Title() const override;
  std::string Description() const override;
  std::optional<AssetIdentifier> Icon() const override;
  bool IsCreatureValid(const ICreature& creature) const override;
};

// Creatures of the omega rarity count as hybrids here.
struct TournamentHybridOnlyRuleData : TournamentRuleData {
  std::string AnalyticName() const override { return "HybridOnly"; }
  std::string Title() const override;
  std::string Description() const override;
  std::optional<AssetIdentifier> Icon() const override;
  bool IsCreatureValid(const ICreature& creature) const override;
};

// Allows every creature. Live events add it beside a rule for rarities, where that doesn't limit milestones.
struct TournamentRarityRestrictionRuleData : TournamentRuleData {
  std::string AnalyticName() const override { return "OmegaAbilityClamping"; }
  std::string Title() const override;
  std::string Description() const override;
  std::optional<AssetIdentifier> Icon() const override;
  bool IsCreatureValid(const ICreature&) const override { return true; }
};

// Tells players the level to which all creatures are set.
struct SetLevelData : Engine::Object, IBaseTournamentData {
  int32_t LevelAdjustment = 26;

  std::string AnalyticName() const override { return "SetLevelData"; }
  std::string AnalyticDetails() const override { return "SetLevelData"; }
  std::string Title() const override;
  std::string Description() const override;
  std::string LongDescription() const override { return Description(); }
  std::optional<AssetIdentifier> Icon() const override;
};

// The icons of all kinds of rules.
struct TournamentRulesConfiguration : Record {
  ImageLink LevelRestrictionIcon;
  ImageLink HybridRuleIcon;
  ImageLink RarityRuleIcon;
  ImageLink ClassRuleIcon;
  ImageLink ExclCreatureRuleIcon;
  ImageLink InclCreatureRuleIcon;
  ImageLink AbilityRuleIcon;
  ImageLink AttributeRuleIcon;
  ImageLink SuddenDeathRuleIcon;
  ImageLink BalanceTeamRuleIcon;

  // None without a configuration.
  static std::optional<AssetIdentifier> IconOf(ImageLink TournamentRulesConfiguration::* icon);

  void Describe(Fields& fields) override;
};
using TournamentRulesConfigurationWrapper = AuthoredObjectWrapper<TournamentRulesConfiguration>;

}  // namespace Zal
