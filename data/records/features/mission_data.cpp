/*
 * Ties the mission records to their data keys and answers the few questions about them that need a
 * rule: what a reroll costs, whether a period has bonus text, and which bucket applies to a
 * player. That last lookup goes from level to segment to the segment's bucket for a period, and
 * falls back to lower levels when it finds none.
 */
#include "data/records/features/mission_data.h"

#include <algorithm>

#include "data/records/resources/resource_cost.h"

namespace Zal {

// These keys differ from those of GGMissionData even for like fields, such as "Desc" here and
// "desc" there, so data can't be moved between the two unchanged.
void MissionV2Data::Describe(Fields& fields) {
  fields("Desc", DescriptionKey);
  fields("devName", DevName);
  fields("st", MissionType);
  fields("rwd", Reward);
  fields("rqd", Requirement);
  fields("rdfr", ReadyForRelease);
}

void MissionStreakMultiplier::Describe(Fields& fields) {
  fields("sl", StepList);
  fields("smu", StepsMoveUp);
  fields("smd", StepsMoveDown);
  fields("ob", OnlyBonus);
  fields("ssam", StreakStartsAtMax);
}

void MissionReroll::Describe(Fields& fields) {
  fields("frr", FreeRerolls);
  fields("mrr", MaxRerolls);
  fields("lec", ExtraCosts);
}

void MissionV2TimePeriodData::Describe(Fields& fields) {
  fields("Title", TitleKey);
  fields("BonusDesc", BonusDescKey);
  fields("NoBonusDesc", NoBonusDescKey);
  fields("tpd", TimePeriodDuration);
  fields("tpst", TimePeriodStartTime);
  fields("erwd", ExtraReward);
  fields("rdfr", ReadyForRelease);
  fields("sm", StreakMultiplier);
  fields("rrp", RerollProperties);
}

void MissionTypeWeight::Describe(Fields& fields) {
  fields("mst", SectionType);
  fields("wght", Weight);
}

void MissionV2SelectionBucketData::Describe(Fields& fields) {
  fields("mrol", MissionsRolled);
  fields("mcbr", MaxCompletionsForBonusReward);
  fields("mtwl", MissionTypeWeightList);
  fields("mp", MissionPool);
}

void MissionTimePeriodBucket::Describe(Fields& fields) {
  fields("brwd", BonusReward);
  fields("tp", TimePeriod);
  fields("msb", MissionSelectionBucket);
}

void MissionSegment::Describe(Fields& fields) {
  fields("pll", PlayerLevelLower);
  fields("plu", PlayerLevelUpper);
  fields("mtpbl", MissionTimePeriodBuckets);
}

void MissionV2SegmentationConfigData::Describe(Fields& fields) {
  fields("msl", MissionSegments);
  fields("usaa", UseMissionSelectionAlgorithmA);
}

Ptr<ResourceCost> MissionReroll::GetContinueCost(int32_t continueAmount) const {
  // Null also comes back when no costs are authored, so rerolls then have no price at all.
  // MaxRerolls isn't considered; the caller has to apply that limit.
  if (continueAmount < FreeRerolls || ExtraCosts.empty()) return nullptr;
  // The test above keeps this from going below 0, which would wrap to a huge size_t, and keeps
  // size() - 1 valid. With one free reroll and two costs, amounts 1 and 2 give the first and
  // second cost, and 3 gives the second again.
  const size_t paidRerolls = continueAmount - FreeRerolls;
  return ExtraCosts[std::min(paidRerolls, ExtraCosts.size() - 1)];
}

bool MissionV2TimePeriodData::IsBonusDescValid() const {
  // A key left at its default placeholder counts as no text, just like an empty one.
  const auto isText = [](const std::string& key) { return !key.empty() && key != "IDS_PLACEHOLDER"; };
  return isText(BonusDescKey) || isText(NoBonusDescKey);
}

Ptr<MissionTimePeriodBucket> MissionSegment::GetBucketForTimePeriod(std::string_view timePeriodGuid) const {
  for (const auto& bucket : MissionTimePeriodBuckets) {
    // Compares the link's GUID, so the period itself needn't resolve. The first match wins, and
    // null entries are skipped.
    if (bucket && bucket->TimePeriod.Guid == timePeriodGuid) return bucket;
  }
  return nullptr;
}

Ptr<MissionSegment> MissionV2SegmentationConfigData::GetSegmentForLevel(int32_t level) const {
  Ptr<MissionSegment> found;
  for (const auto& segment : MissionSegments) {
    // There is no early exit, so a later segment overrides an earlier one where they overlap. With
    // segments 1 to 10 and 5 to 20, level 7 gets the second and level 3 the first.
    if (segment && segment->PlayerLevelLower <= level && level <= segment->PlayerLevelUpper) found = segment;
  }
  return found;
}

Ptr<MissionTimePeriodBucket> MissionV2SegmentationConfigData::GetBucketForLevel(
    int32_t level, std::string_view timePeriodGuid) const {
  // Steps down one level at a time and ends after level 1. If segment 11 to 20 lacks the period
  // and 1 to 10 has it, a player at level 12 fails at 12 and 11 and gets the bucket found at 10.
  for (; level > 0; --level) {
    // Only the segment that wins at this level is asked; one that it overlaps isn't tried for the
    // same level.
    const auto segment = GetSegmentForLevel(level);
    if (const auto bucket = segment ? segment->GetBucketForTimePeriod(timePeriodGuid) : nullptr)
      return bucket;
  }
  return nullptr;
}

}  // namespace Zal
