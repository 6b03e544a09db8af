/*
 * Binds the mission and incubator filters to their field keys and gives each its words for a
 * description. Every filter builds or looks up a localisation key and returns the localised text;
 * the lists then gather these texts in order.
 */
#include "data/records/achievements/mission_filters.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/features/mission_data.h"

namespace Zal {

void MissionV2TimePeriodDurationFilter::Describe(Fields& fields) { fields("mtpdf", SpecifiedTimeDuration); }
void MissionV2IsSpecialFilter::Describe(Fields& fields) { fields("msf", ShouldBeSpecialMission); }
void MissionV2TypeFilter::Describe(Fields& fields) { fields("mtf", SpecifiedMissionType); }
void MissionV2FilterList::Describe(Fields& fields) { fields("mvtfl", MissionV2Filters); }
void IncubatorCategoryRarity::Describe(Fields& fields) { fields("icr", RarityData); }
void IncubatorCategoryFilterList::Describe(Fields& fields) { fields("icfl", IncubatorFilters); }

std::vector<std::string> MissionV2TimePeriodDurationFilter::GetDynamicSubstrings() const {
  // Has to come before front(), which is undefined on an empty vector.
  if (SpecifiedTimeDuration.empty()) return {};
  return {Localize(SpecifiedTimeDuration.front().GetOrDefault()->TitleKey)};
}

std::vector<std::string> MissionV2IsSpecialFilter::GetDynamicSubstrings() const {
  return {Localize("IDS_PASS_SPECIAL_LOW")};
}

std::vector<std::string> MissionV2TypeFilter::GetDynamicSubstrings() const {
  return {Localize(GetLocIdForMissionType(SpecifiedMissionType))};
}

std::vector<std::string> IncubatorCategoryRarity::GetDynamicSubstrings() const {
  // The rarity's own key gets a suffix, so for each rarity a second text must exist under its key
  // with "_LOWERCASE" at the end.
  return {Localize(RarityData.GetOrDefault()->LocalizedName + "_LOWERCASE")};
}

std::string IncubatorCategoryFilterList::GetDynamicSubstrings() const {
  return Orvex::Join(SubstringsOf(IncubatorFilters), "");
}

}  // namespace Zal
