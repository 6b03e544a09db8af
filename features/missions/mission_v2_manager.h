// Knows the player's missions: when new ones come, whether a period's bonus is his, and what is new to him. Badges follow it.
#pragma once
#include "commands/missions/mission_v2_save.h"
#include "core/singleton/component_singleton.h"
#include "data/records/events/feature_events.h"
#include "session/time/network_timer.h"

namespace Zal {

class MissionV2Manager : public ComponentSingleton<MissionV2Manager> {
 public:
  // The player gets missions at all.
  static bool IsMissionActive();

  // --- Live events with a mission
  static std::vector<Ptr<MissionV2Event>> GetMissionEvents();
  static Ptr<MissionV2Event> GetMissionEventForId(const std::string& trackingId);

  // --- A period's missions
  // The rules for the player's level, or for the next lower one that has such a period; none without any.
  static Ptr<MissionTimePeriodBucket> GetMyMissionTimePeriodBucket(const std::string& timePeriodGuid);
  static Ptr<RewardList> GetMyBonusRewardForTimePeriod(const std::string& timePeriodGuid);
  static bool AreAllMissionsComplete(const std::string& timePeriodGuid);
  static bool IsBonusRewardClaimable(const std::string& timePeriodGuid);
  static bool IsTimePeriodComplete(const std::string& timePeriodGuid);
  // Things that the player can collect now.
  static int32_t RewardsReadyToCollect();

  // Before the save takes the place of the player's.
  void NoticeNewMissions(const MissionV2Save& updated);
  const std::vector<std::string>& NewMissions() const { return _newMissions; }  // by MissionV2Save::KeyOf

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

  // New missions are fetched when the first of the present ones are over.
  void SetupTimer();
  static void SetupMissionReadyToCollectCTA();
  void SetupMissionCTA() const;

  std::optional<NetworkTimer> _missionRefreshTimer;
  std::vector<std::string> _newMissions;
  Engine::Listeners _listeners;
};

}  // namespace Zal
