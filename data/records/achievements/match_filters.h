// Which matches, and which abilities in them, count for a requirement.
#pragma once
#include "data/records/achievements/requirement_filter.h"

namespace Zal {

// Adds nothing but a type of its own, so that a MatchFilterList can't be given ability or mission
// filters.
struct MatchFilter : RequirementFilter {};

enum class MatchResult { Win, Lose, Tie, Surrender };
EnumerationNames NamesOf(MatchResult);

// Adds no words to a description, as it keeps the empty GetDynamicSubstrings of RequirementFilter.
struct MatchResultFilter : MatchFilter {
  std::vector<MatchResult> DesiredResultList;

  void Describe(Fields& fields) override;
};

struct MatchGameModeFilter : MatchFilter {
  // Numbered otherwise than the modes of battles.
  enum class GameMode {
    // The numbers from here on are places in two tables, the names and the localisation keys. A
    // new mode needs an entry at the same place in both.
    Pvp_Legacy,
    Battle_FTUE_1,
    Battle_FTUE_2,
    PvEChallenge,
    Tournament,
    Seasonal,
    FriendlyChallenge,
    Raid,
    Campaign,
    Tour
  };

  std::vector<GameMode> DesiredGameModes;

  // Names the first mode.
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(MatchGameModeFilter::GameMode);

enum class OpponentType { AIOnly, HumanOnly };
EnumerationNames NamesOf(OpponentType);

struct MatchOpponentFilter : MatchFilter {
  OpponentType DesiredOpponent = OpponentType::AIOnly;

  void Describe(Fields& fields) override;
};

// A record that holds filters but isn't one itself, so lists can't be nested in each other.
struct MatchFilterList : Record {
  std::vector<Ptr<MatchFilter>> Filters;

  std::vector<std::string> GetDynamicSubstrings() const { return SubstringsOf(Filters); }
  void Describe(Fields& fields) override;
};

struct AbilityFilter : RequirementFilter {
  // An ability filter that doesn't override this adds nothing to special objectives, even if it
  // has words for ordinary descriptions.
  virtual std::vector<std::string> GetDynamicSubstringsForSpecialObjectives() const { return {}; }
};

struct AbilityFilterSpecific : AbilityFilter {
  std::vector<DataLink<AbilityStaticData>> SpecificAbilityList;

  // The first ability alone; special objectives name them all.
  std::vector<std::string> GetDynamicSubstrings() const override;
  std::vector<std::string> GetDynamicSubstringsForSpecialObjectives() const override;
  void Describe(Fields& fields) override;
};

struct AbilityFilterList : Record {
  std::vector<Ptr<AbilityFilter>> Filters;

  std::vector<std::string> GetDynamicSubstrings() const { return SubstringsOf(Filters); }
  // Can't go through SubstringsOf, which asks each filter for its ordinary words only.
  std::vector<std::string> GetDynamicSubstringsForSpecialObjectives() const;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
