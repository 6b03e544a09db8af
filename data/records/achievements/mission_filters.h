// Which missions and which incubators count for a requirement.
#pragma once
#include "data/records/achievements/requirement_filter.h"
#include "data/records/features/mission_section_type.h"

namespace Zal {

struct MissionV2Filter : RequirementFilter {};

struct MissionV2TimePeriodDurationFilter : MissionV2Filter {
  std::vector<DataLink<MissionV2TimePeriodData>> SpecifiedTimeDuration;

  // Names the first period.
  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct MissionV2IsSpecialFilter : MissionV2Filter {
  bool ShouldBeSpecialMission = false;

  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct MissionV2TypeFilter : MissionV2Filter {
  MissionSectionType SpecifiedMissionType = MissionSectionType::Invalid;

  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct MissionV2FilterList : Record {
  std::vector<Ptr<MissionV2Filter>> MissionV2Filters;

  std::vector<std::string> GetDynamicSubstrings() const { return SubstringsOf(MissionV2Filters); }
  void Describe(Fields& fields) override;
};

struct IncubatorCategoryFilter : RequirementFilter {};

// Lets none pass, since the server's incubators have no rarity.
struct IncubatorCategoryRarity : IncubatorCategoryFilter {
  DataLink<RarityStaticData> RarityData;

  std::vector<std::string> GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct IncubatorCategoryFilterList : Record {
  std::vector<Ptr<IncubatorCategoryFilter>> IncubatorFilters;

  // One text, with nothing between the filters' words.
  std::string GetDynamicSubstrings() const;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
