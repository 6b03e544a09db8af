#include "features/missions/mission_v2_manager.h"

#include <algorithm>
#include <limits>
#include <set>

#include "commands/framework/ask.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/resources/reward_list.h"
#include "engine/core/contains.h"
#include "events/mission_events.h"
#include "events/player_events.h"
#include "events/start_up_events.h"
#include "features/live_events/live_events.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/missions/mission_reports.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using Engine::New;
using State = MissionV2Progress::State;

namespace {

// The player's own: others play on the device, too.
std::string KeyOfNewMissions() { return OwnKey("NewMissions"); }

MissionV2Save& Save() { return PlayerSave::Instance().Get<MissionV2Save>(); }

std::set<std::string> KeysOf(const MissionV2Save& save) {
  std::set<std::string> keys;
  for (const auto& [mission, _] : save.MissionGlimraMap) keys.insert(mission);
  for (const auto& [guid, period] : save.MissionTimePeriodMap)
    for (const auto& [mission, _] : period.MissionsMap) keys.insert(MissionV2Save::KeyOf(guid, mission));
  return keys;
}

}  // namespace

bool MissionV2Manager::IsMissionActive() {
  return UnlockManager::IsValid() && UnlockManager::Instance().IsUnlocked(Unlockable::MissionV2);
}

std::vector<Ptr<MissionV2Event>> MissionV2Manager::GetMissionEvents() {
  return LiveEvents<MissionV2Event>::Running();
}

Ptr<MissionV2Event> MissionV2Manager::GetMissionEventForId(const std::string& trackingId) {
  for (const auto& event : GetMissionEvents()) {
    if (event->TrackingId == trackingId) return event;
  }
  return nullptr;
}

Ptr<MissionV2Data> MissionV2Manager::GetMissionData(const std::string& timePeriodGuid,
                                                    const std::string& missionId) {
  if (!timePeriodGuid.empty()) return DataLink<MissionV2Data>(missionId).GetNoWarning();
  const auto event = GetMissionEventForId(missionId);
  return event && event->MissionObject ? event->MissionObject->MissionV2Data.GetNoWarning() : nullptr;
}

// --- A period's missions

Ptr<MissionTimePeriodBucket> MissionV2Manager::GetMyMissionTimePeriodBucket(
    const std::string& timePeriodGuid) {
  const auto config = GetConfiguration<MissionV2SegmentationConfigData>();
  return config ? config->GetBucketForLevel(RunningGame::Current().PlayerLevel(), timePeriodGuid) : nullptr;
}

Ptr<RewardList> MissionV2Manager::GetMyBonusRewardForTimePeriod(const std::string& timePeriodGuid) {
  for (const auto& event : LiveEvents<MissionV2SegmentationConfigEvent>::Running()) {
    if (const auto bonus = event->GetBonusReward(RunningGame::Current().PlayerLevel(), timePeriodGuid))
      return bonus;
  }
  const auto bucket = GetMyMissionTimePeriodBucket(timePeriodGuid);
  const auto reward = bucket ? bucket->BonusReward.GetNoWarning() : nullptr;
  return reward ? reward : New<RewardList>();
}

bool MissionV2Manager::AreAllMissionsComplete(const std::string& timePeriodGuid) {
  const auto* const period = Save().GetTimePeriodProgress(timePeriodGuid);
  return period && !period->BonusClaimed && period->GetTotalMissions() > 0 &&
         period->GetCompletedMissions() == period->GetTotalMissions();
}

bool MissionV2Manager::IsBonusRewardClaimable(const std::string& timePeriodGuid) {
  const auto* const period = Save().GetTimePeriodProgress(timePeriodGuid);
  if (!period || period->BonusClaimed || GetMyBonusRewardForTimePeriod(timePeriodGuid)->List.empty())
    return false;
  const auto bucket = GetMyMissionTimePeriodBucket(timePeriodGuid);
  const auto selection = bucket ? bucket->MissionSelectionBucket.GetNoWarning() : nullptr;
  const int32_t enough = selection ? selection->MaxCompletionsForBonusReward : 0;
  return AreAllMissionsComplete(timePeriodGuid) || (enough > 0 && period->GetCompletedMissions() >= enough);
}

bool MissionV2Manager::IsTimePeriodComplete(const std::string& timePeriodGuid) {
  const auto* const period = Save().GetTimePeriodProgress(timePeriodGuid);
  if (!period) return false;
  return period->BonusClaimed ||
         (!IsBonusRewardClaimable(timePeriodGuid) && AreAllMissionsComplete(timePeriodGuid));
}

int32_t MissionV2Manager::RewardsReadyToCollect() {
  const auto countReady = [](const MissionsByGuid& missions) {
    return std::ranges::count_if(
        missions, [](const auto& mission) { return mission.second.Is(State::ReadyToCollect); });
  };
  auto count = countReady(Save().MissionGlimraMap);
  for (const auto& [guid, period] : Save().MissionTimePeriodMap)
    count += countReady(period.MissionsMap) + (IsBonusRewardClaimable(guid) ? 1 : 0);
  return static_cast<int32_t>(count);
}

// --- Its life

// One has begun or ended since the server told the missions.
bool MissionV2Manager::HasOtherEvents() {
  const bool areMissionsKnown = IsMissionActive() && !Save().MissionTimePeriodMap.empty();
  const auto& known = Save().MissionGlimraMap;
  return areMissionsKnown &&
         (std::ranges::any_of(GetMissionEvents(),
                              [&known](const auto& event) { return !known.contains(event->TrackingId); }) ||
          std::ranges::any_of(known, [](const auto& each) { return !GetMissionEventForId(each.first); }));
}

void MissionV2Manager::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(MissionV2SaveRetrieved, [this](const Ptr<MissionV2Save>&) {
    ReportBegunEvents();
    SetupTimer();
    SetupMissionCTA();
  });
  _listeners.Add(MissionsV2Updated, &SetupMissionReadyToCollectCTA);
  _listeners.Add(MissionV2Claimed, [](const auto&, const auto&) { SetupMissionReadyToCollectCTA(); });
  LiveEvents<MissionV2Event>::Follow(_listeners, [this] {
    if (HasOtherEvents()) return Renew();
    ReportBegunEvents();
    SetupTimer();
  });
  _listeners.Add(UnlockedEvent, [](Unlockable feature) {
    if (feature == Unlockable::MissionV2) Ask(GetMissionV2Save_Request()).Forget();
  });
}

void MissionV2Manager::OnFrame() {
  if (_missionRefreshTimer && _missionRefreshTimer->IsDone()) Renew();
}

void MissionV2Manager::Renew() {
  _missionRefreshTimer.reset();
  Start(AskAnew());
}

// What was finished and not collected is paid when its time is over.
Engine::Routine MissionV2Manager::AskAnew() {
  const bool isSomethingLeft = RewardsReadyToCollect() > 0;
  co_await Ask(GetMissionV2Save_Request());
  if (!isSomethingLeft) co_return;
  co_await PopupMissedRewards::OpenWhenFree();
}

void MissionV2Manager::SetupTimer() {
  int64_t end = std::numeric_limits<int64_t>::max();
  for (const auto& [_, period] : Save().MissionTimePeriodMap) end = std::min(end, period.EndTime);
  for (const auto& event : GetMissionEvents())
    end = std::min(end, event->Actual.UtcEndAt.ToUnixMilliseconds());
  _missionRefreshTimer.reset();
  if (end != std::numeric_limits<int64_t>::max())
    _missionRefreshTimer = NetworkTimer::CreateFromTimestamp(end);
}

// --- Badges

void MissionV2Manager::NoticeNewMissions(const GetMissionV2Save_Response& answer) {
  _newMissions = LocalDataManager::Instance().LoadStringListEntry(KeyOfNewMissions());
  for (const auto& [period, missions] : answer.NewTimePeriodMissions)
    for (const std::string& mission : missions) _newMissions.push_back(MissionV2Save::KeyOf(period, mission));
  _newMissions.insert(_newMissions.end(), answer.NewGlimraMissions.begin(), answer.NewGlimraMissions.end());
  if (answer.Save) {
    const std::set<std::string> present = KeysOf(*answer.Save);
    std::erase_if(_newMissions, [&](const std::string& mission) { return !present.contains(mission); });
  }
  LocalDataManager::Instance().SaveListEntry(KeyOfNewMissions(), _newMissions);
  _begunEvents.insert(_begunEvents.end(), answer.NewGlimraMissions.begin(), answer.NewGlimraMissions.end());
}

// At the start of the game, missions come before the live events that say what they are about.
void MissionV2Manager::ReportBegunEvents() {
  std::erase_if(_begunEvents, [](const std::string& mission) {
    if (!GetMissionEventForId(mission)) return false;
    MissionReports::Tell(Save(), "", mission, MissionReports::Moment::Begun);
    return true;
  });
}

void MissionV2Manager::ForgetNewMissions() {
  _newMissions.clear();
  LocalDataManager::Instance().DeleteStoredEntry(KeyOfNewMissions());
  CallToActionHelper::RemoveNewMissionsCTA();
}

bool MissionV2Manager::IsNew(const std::string& mission) {
  return IsValid() && Engine::Contains(Instance()._newMissions, mission);
}

void MissionV2Manager::SetupMissionReadyToCollectCTA() {
  CallToActionHelper::RemoveAllMissionReadyToCollect();
  const auto show = [](const std::string& period, const MissionsByGuid& missions) {
    for (const auto& [guid, mission] : missions) {
      if (mission.Is(State::ReadyToCollect))
        CallToActionHelper::DispatchMissionReadyToCollect(MissionV2Save::KeyOf(period, guid));
    }
  };
  show("", Save().MissionGlimraMap);
  for (const auto& [guid, period] : Save().MissionTimePeriodMap) {
    if (IsBonusRewardClaimable(guid)) CallToActionHelper::DispatchMissionReadyToCollect(guid);
    show(guid, period.MissionsMap);
  }
}

void MissionV2Manager::SetupMissionCTA() const {
  SetupMissionReadyToCollectCTA();
  CallToActionHelper::RemoveNewMissionsCTA();
  for (const std::string& mission : _newMissions) CallToActionHelper::DispatchNewMission(mission);
}

}  // namespace Zal
