// The player's missions as the server tells them: those of each period, such as a day, and those of live events.
//
//   PlayerSave::Instance().Get<MissionV2Save>()
#pragma once
#include <map>

#include "data/records/features/mission_data.h"
#include "data/records/features/mission_progress.h"

namespace Zal {

class MissionV2Progress : public MissionProgress {};
using MissionsByGuid = std::map<std::string, MissionV2Progress>;

class MissionV2TimePeriodProgress : public Engine::Object {
 public:
  void Describe(Fields& fields);

  int32_t GetCompletedMissions() const;
  int32_t GetTotalMissions() const { return static_cast<int32_t>(MissionsMap.size()); }
  bool StreakActive() const { return StreakStep > 0; }
  // By which a row of completed periods multiplies rewards.
  float StreakMultiplier(const MissionV2TimePeriodData& period) const;
  // What the player gets now for a mission of the period, with what the period adds to each, and for its bonus.
  Ptr<RewardList> RewardsOf(const MissionV2Data& mission, const MissionV2TimePeriodData& period) const;
  Ptr<RewardList> BonusOf(const Ptr<RewardList>& bonus, const MissionV2TimePeriodData& period) const;

  int64_t EndTime = 0;  // in milliseconds since 1970
  int32_t RerollsUsed = 0;
  int32_t StreakStep = 0;
  bool BonusClaimed = false;
  MissionsByGuid MissionsMap;
};

class MissionV2Save : public Engine::Object {
 public:
  void Describe(Fields& fields);

  // None for what the save doesn't have. Without a period, the mission is one of a live event.
  MissionV2TimePeriodProgress* GetTimePeriodProgress(const std::string& timePeriodGuid);
  MissionV2Progress* GetMissionProgress(const std::string& timePeriodGuid, const std::string& missionGuid);

  // Takes over what the server says has changed of missions that the save has. Answers those that are now ready: the period
  // of each, and its GUID.
  std::vector<std::pair<std::string, std::string>> Update(
      const std::map<std::string, MissionV2TimePeriodProgress>& modifiedPeriods,
      const MissionsByGuid& modifiedGlimraMissions);
  // A badge's name for a mission of a period.
  static std::string KeyOf(const std::string& timePeriodGuid, const std::string& missionGuid) {
    return timePeriodGuid.empty() ? missionGuid : timePeriodGuid + "_" + missionGuid;
  }

  std::map<std::string, MissionV2TimePeriodProgress> MissionTimePeriodMap;  // by the period's GUID
  MissionsByGuid MissionGlimraMap;                                          // by tracking id
};

}  // namespace Zal
