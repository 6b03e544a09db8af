// How far the player is in the growth guide. All maps are by the GUIDs of the authored records, all times in milliseconds
// since 1970.
//
//   PlayerSave::Instance().Get<GrowthGuideSave>().FindTrack(guid)
#pragma once
#include "base/values/dictionary.h"
#include "data/records/features/mission_progress.h"

namespace Zal {

struct GrowthGuideOfferSave {
  void Describe(Fields& fields);

  bool Purchased = false;
  int64_t ExpirationTimer = 0;
  std::string StoreItemGuid;
};

struct GrowthGuideDaySave {
  void Describe(Fields& fields);

  bool IsUnlocked(int64_t now) const { return DayUnlockTimer <= now; }
  // Nothing is left to do or to collect. So it is before the day begins.
  bool IsComplete() const;
  int32_t CountMissions(MissionProgress::State state) const;

  Orvex::Dictionary<std::string, MissionProgress> GrowthGuideMissionProgresses;  // once the day has begun
  Orvex::Dictionary<std::string, GrowthGuideOfferSave> GrowthGuideOffers;
  int64_t DayUnlockTimer = 0;
  bool DayComplete = false;
};

struct GrowthGuideTrackSave {
  void Describe(Fields& fields);

  // All days are unlocked and complete.
  bool IsComplete(int64_t now) const;
  // The reward of a milestone, by its place among them.
  bool HasCollectedReward(int32_t index) const;
  bool CanCollectReward(const GGMilestoneData& milestones, int32_t index) const;
  bool HasUncollectedMilestoneReward(const GGMilestoneData& milestones) const;
  bool HasUncollectedMissionReward() const;

  Orvex::Dictionary<std::string, GrowthGuideDaySave> GrowthGuideDaySaves;
  int64_t GGMissionsCompleted = 0;
  std::vector<int32_t> CollectedRewardIndexes;
  bool Finished = false;
};

class GrowthGuideSave : public Engine::Object {
 public:
  void Describe(Fields& fields);

  // None for what the save doesn't have.
  GrowthGuideTrackSave* FindTrack(const std::string& guid) { return TrackSaves.Find(guid); }
  // What the server says has changed. Missions that no day has are left out.
  void Update(const Orvex::Dictionary<std::string, MissionProgress>& modified);

  Orvex::Dictionary<std::string, GrowthGuideTrackSave> TrackSaves;
};

}  // namespace Zal
