// Missions: short tasks that players get for a day, a week or another period. The server chooses them and
// counts; how it chooses is in these records, too, and of no concern to the client.
#pragma once
#include "data/records/features/mission_section_type.h"
#include "data/records/features/requirement_data.h"

namespace Zal {

struct MissionV2Data : IProgressable {
  std::string DescriptionKey = "IDS_PLACEHOLDER";
  std::string DevName;
  MissionSectionType MissionType = MissionSectionType::Invalid;
  DataLink<RewardList> Reward;
  Ptr<RequirementData> Requirement;
  bool ReadyForRelease = false;  // otherwise it isn't drawn, and only a live event can bring it

  Ptr<RequirementData> GetRequirement() const override { return Requirement; }
  std::string GetDynamicDescription() const { return DescribeRequirement(DescriptionKey); }

  void Describe(Fields& fields) override;
};
using MissionV2DataWrapper = AuthoredObjectWrapper<MissionV2Data>;

// Periods whose bonus reward was earned, one after the other, multiply the rewards.
struct MissionStreakMultiplier : Record {
  std::vector<float> StepList;  // the multipliers, the lowest first
  int32_t StepsMoveUp = 1;      // for each period that continues the streak
  int32_t StepsMoveDown = 1;    // for each one that breaks it
  bool OnlyBonus = false;       // multiplies the bonus reward alone
  bool StreakStartsAtMax = false;

  bool IsValid() const { return !StepList.empty() && StepsMoveUp != 0 && StepsMoveDown != 0; }

  void Describe(Fields& fields) override;
};

struct MissionReroll : Record {
  int32_t FreeRerolls = 1;  // in each period
  int32_t MaxRerolls = 4;   // the free ones included
  std::vector<Ptr<ResourceCost>> ExtraCosts;

  // The price of the next reroll, after so many in this period; none when it is free. The last price goes on.
  Ptr<ResourceCost> GetContinueCost(int32_t continueAmount) const;

  void Describe(Fields& fields) override;
};

struct MissionV2TimePeriodData : Record {
  std::string TitleKey = "IDS_PLACEHOLDER";
  std::string BonusDescKey = "IDS_PLACEHOLDER";    // offers the bonus reward
  std::string NoBonusDescKey = "IDS_PLACEHOLDER";  // stands there when there is none
  int64_t TimePeriodDuration = 0;                  // in hours
  int64_t TimePeriodStartTime = 0;                 // when the first period began, in milliseconds since 1970
  DataLink<RewardList> ExtraReward;                // comes with each mission's reward
  bool ReadyForRelease = false;
  Ptr<MissionStreakMultiplier> StreakMultiplier;
  Ptr<MissionReroll> RerollProperties;

  bool IsBonusDescValid() const;

  void Describe(Fields& fields) override;
};
using MissionV2TimePeriodDataWrapper = AuthoredObjectWrapper<MissionV2TimePeriodData>;

struct MissionTypeWeight : Record {
  MissionSectionType SectionType = MissionSectionType::Other;
  float Weight = 1;  // from 0 to 1

  void Describe(Fields& fields) override;
};

struct MissionV2SelectionBucketData : Record {
  int32_t MissionsRolled = 3;
  int32_t MaxCompletionsForBonusReward = 0;  // 0 for all missions
  std::vector<Ptr<MissionTypeWeight>> MissionTypeWeightList;
  std::vector<DataLink<MissionV2Data>> MissionPool;

  void Describe(Fields& fields) override;
};
using MissionV2SelectionBucketDataWrapper = AuthoredObjectWrapper<MissionV2SelectionBucketData>;

struct MissionTimePeriodBucket : Record {
  DataLink<RewardList> BonusReward;
  DataLink<MissionV2TimePeriodData> TimePeriod;
  DataLink<MissionV2SelectionBucketData> MissionSelectionBucket;

  void Describe(Fields& fields) override;
};

// What players of some levels get.
struct MissionSegment : Record {
  int32_t PlayerLevelLower = 0;
  int32_t PlayerLevelUpper = 35;  // included
  std::vector<Ptr<MissionTimePeriodBucket>> MissionTimePeriodBuckets;

  // None when players of this segment have no such period.
  Ptr<MissionTimePeriodBucket> GetBucketForTimePeriod(std::string_view timePeriodGuid) const;

  void Describe(Fields& fields) override;
};

struct MissionV2SegmentationConfigData : Record {
  std::vector<Ptr<MissionSegment>> MissionSegments;
  bool UseMissionSelectionAlgorithmA = false;  // draws among all missions, not first among their types

  // The last one that holds the level; none for a level without missions.
  Ptr<MissionSegment> GetSegmentForLevel(int32_t level) const;
  // The period's rules for this level, or for the next lower one that has such a period; none without any.
  Ptr<MissionTimePeriodBucket> GetBucketForLevel(int32_t level, std::string_view timePeriodGuid) const;

  void Describe(Fields& fields) override;
};
using MissionV2SegmentationConfigDataWrapper = AuthoredObjectWrapper<MissionV2SegmentationConfigData>;

}  // namespace Zal
