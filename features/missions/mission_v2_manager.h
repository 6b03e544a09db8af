// Knows the player's missions: when new ones come, whether a period's bonus is his, and what is new to him. Badges follow it.
#pragma once
#include "commands/missions/mission_messages.h"
#include "core/singleton/component_singleton.h"
#include "data/records/events/feature_events.h"
#include "engine/scene/routine.h"
#include "session/time/network_timer.h"

namespace Zal {

class MissionV2Manager : public ComponentSingleton<MissionV2Manager> {
 public:
  // The player gets missions at all.
  static bool IsMissionActive();

  // --- Live events with a mission
  static std::vector<Ptr<MissionV2Event>> GetMissionEvents();
  static Ptr<MissionV2Event> GetMissionEventForId(const std::string& trackingId);
  // A period's mission or, without one, that of the live event with this tracking id; none for one that is over.
  static Ptr<MissionV2Data> GetMissionData(const std::string& timePeriodGuid, const std::string& missionId);

  // --- A period's missions
  // The rules for the player's level, or for the next lower one that has such a period; none without any.
  static Ptr<MissionTimePeriodBucket> GetMyMissionTimePeriodBucket(const std::string& timePeriodGuid);
  // A live event may give DNA in its place. Empty without any.
  static Ptr<RewardList> GetMyBonusRewardForTimePeriod(const std::string& timePeriodGuid);
  static bool AreAllMissionsComplete(const std::string& timePeriodGuid);
  static bool IsBonusRewardClaimable(const std::string& timePeriodGuid);
  static bool IsTimePeriodComplete(const std::string& timePeriodGuid);
  // Things that the player can collect now.
  static int32_t RewardsReadyToCollect();

  // What has begun since the server told him last.
  void NoticeNewMissions(const GetMissionV2Save_Response& answer);
  void ForgetNewMissions();  // he has seen them
  // By MissionV2Save::KeyOf.
  static bool IsNew(const std::string& mission);

 private:
  void OnEnabled() override;
  void OnFrame() override;

  static bool HasOtherEvents();
  void Renew();
  Engine::Routine AskAnew();
  // New missions are fetched when the first of the present ones are over.
  void SetupTimer();
  void ReportBegunEvents();
  static void SetupMissionReadyToCollectCTA();
  void SetupMissionCTA() const;

  std::optional<NetworkTimer> _missionRefreshTimer;
  // By MissionV2Save::KeyOf. The server tells them once, so they are kept on the device.
  std::vector<std::string> _newMissions;
  std::vector<std::string> _begunEvents;  // missions of live events whose beginning isn't reported yet
};

}  // namespace Zal
