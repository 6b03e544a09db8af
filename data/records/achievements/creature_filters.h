// Which creatures count for a requirement.
#pragma once
#include "data/records/achievements/requirement_filter.h"

namespace Zal {

// The common base that lets one list hold filters of different types.
struct CreatureCategoryFilter : RequirementFilter {};

struct CreatureCategorySpecific : CreatureCategoryFilter {
  // Callers look at the size of this list, too: one species may go with a number in a description,
  // several may not.
  std::vector<DataLink<CreatureStaticData>> SpecificCreaturesList;

  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct CreatureCategoryRarity : CreatureCategoryFilter {
  DataLink<RarityStaticData> RarityData;

  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct CreatureCategoryClass : CreatureCategoryFilter {
  // Zal:: is needed because the member has the same name as its type.
  std::vector<DataLink<Zal::CreatureClass>> CreatureClass;

  // Names the pure classes only, not those that mix several elements.
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct CreatureCategoryIsTiny : CreatureCategoryFilter {
  bool ShouldBeTiny = false;

  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Has no texts of its own, so it relies on the GetDynamicSubstrings it inherits. The hybrid filter
// does the same.
struct CreatureCategoryIsTracked : CreatureCategoryFilter {
  bool ShouldBeTracked = false;

  void Describe(Fields& fields) override;
};

enum class HybridType { None, Hybrid, SuperHybrid };

struct CreatureCategoryHybridType : CreatureCategoryFilter {
  Zal::HybridType HybridType = Zal::HybridType::None;

  void Describe(Fields& fields) override;
};

struct CreatureCategoryHasAbility : CreatureCategoryFilter {
  std::vector<DataLink<AbilityStaticData>> AbilityDataList;

  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// A Record and not a filter itself, so one list can't be put inside another.
struct CreatureCategoryFilterList : Record {
  std::vector<Ptr<CreatureCategoryFilter>> CreatureFilters;

  // JoinSubstrings recognizes a filter list at compile time by this method's name. Renaming it
  // would send the pointer down the branch for plain values.
  std::vector<std::string> GetDynamicSubstrings() const { return SubstringsOf(CreatureFilters); }
  // The first filter that names creatures, or none.
  Ptr<CreatureCategorySpecific> FindSpecific() const;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
