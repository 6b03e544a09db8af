/*
 * Applies the mission answers to the player's save, then tells badges, reports, popups and
 * listeners what has changed. Some answers bring a whole save that replaces the stored one, others
 * only change entries within it. The stored save is changed before the mission events are fired,
 * so that listeners who read it find the new state.
 */
#include "features/missions/mission_answers.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "base/values/dictionary.h"
#include "core/params/parameters.h"
#include "events/mission_events.h"
#include "events/player_events.h"
#include "features/missions/mission_reports.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_collect_mission_rewards.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

MissionV2Save& Save() { return PlayerSave::Instance().Get<MissionV2Save>(); }

// The save of an answer takes the place of the player's.
Ptr<MissionV2Save> Replace(const std::optional<MissionV2Save>& save) {
  // An answer without a save leaves the stored one as it is, and the copy made below then holds
  // that one.
  if (save) PlayerSave::Instance().Set(*save);
  return New<MissionV2Save>(Save());
}

// Finds the missions that have come in by comparing the period before and after: with A and B in
// the former save and B and C in the new one, added holds only C.
void ReportReplacement(MissionV2Save& former, MissionV2Save& save, const RerollMissionV2_Response& answer) {
  const std::string &period = answer.MissionTimePeriod, &replaced = answer.MissionBeenRerolled;
  const auto* const mission = former.GetMissionProgress(period, replaced);
  // Without the mission in the former save there is nothing to report, and mission is dereferenced
  // further down.
  if (!mission) return;
  if (answer.NewResourcesValues.empty()) {
    MissionReports::TellFreeChoice(former, period, replaced);
    EventDelegate::FireTrackRerollMissionEvent(period, replaced);
  }
  MissionReports::Tell(former, period, replaced, MissionReports::Moment::Replaced);
  const auto* const present = save.GetTimePeriodProgress(period);
  std::vector<std::string> added;
  // When the new save lacks the period, an empty map takes its place and added stays empty.
  for (const auto& [guid, _] : present ? present->MissionsMap : MissionsByGuid())
    if (!former.GetMissionProgress(period, guid)) added.push_back(guid);
  for (const std::string& guid : added)
    MissionReports::Tell(save, period, guid, MissionReports::Moment::Begun);
  const auto* const formerPeriod = former.GetTimePeriodProgress(period);
  if (formerPeriod && !added.empty())
    EventDelegate::FireMissionV2RerolledForTracking(*mission, *formerPeriod, {{period, added}});
}

}  // namespace

void TakeOver(const GetMissionV2Save_Response& answer) {
  // The manager hears of the answer while the player still has his former save, so this has to
  // stay ahead of Replace.
  if (MissionV2Manager::IsValid()) MissionV2Manager::Instance().NoticeNewMissions(answer);
  const Ptr<MissionV2Save> save = Replace(answer.Save);
  for (const auto& [period, missions] : answer.NewTimePeriodMissions)
    for (const std::string& mission : missions)
      MissionReports::Tell(*save, period, mission, MissionReports::Moment::Begun);
  EventDelegate::FireMissionV2SaveRetrieved(save);
}

void TakeOver(const CheatMissionV2Progress_Response& answer) {
  EventDelegate::FireMissionV2SaveRetrieved(Replace(answer.Save));
}

void TakeOver(const UpdateMissionV2_Response& event) {
  const auto ready = Save().Update(event.ModifiedTimePeriodMissions, event.ModifiedGlimraMissions);
  for (const auto& [period, mission] : ready) {
    // The claim of a single mission removes its badge by the same key, made of period and mission,
    // so both must build it alike.
    CallToActionHelper::DispatchMissionReadyToCollect(MissionV2Save::KeyOf(period, mission));
    MissionReports::Tell(Save(), period, mission, MissionReports::Moment::Done);
  }
  EventDelegate::FireMissionsV2Updated();
}

void TakeOver(const ClaimMissionV2Reward_Response& answer) {
  // A mission without a guid goes by its tracking id: with an empty MissionGuid and the TrackingId
  // "t7", progress, badge and event all use "t7".
  const std::string& mission = answer.MissionGuid.empty() ? answer.TrackingId : answer.MissionGuid;
  if (MissionV2Progress* const saved = Save().GetMissionProgress(answer.TimePeriodGuid, mission);
      saved && answer.MissionProgress)
    *saved = *answer.MissionProgress;
  CallToActionHelper::RemoveMissionReadyToCollect(MissionV2Save::KeyOf(answer.TimePeriodGuid, mission));
  const Reward::Rewards rewards = Collect(answer, {.WhenDone = &EventDelegate::FireMissionV2RewardsDone});
  Orvex::Dictionary<std::string, std::string> completed;
  completed[answer.TimePeriodGuid] = mission;
  EventDelegate::FireMissionV2Claimed(completed, rewards);
}

void TakeOver(const ClaimMissionV2BonusReward_Response& answer) {
  if (auto* const period = Save().GetTimePeriodProgress(answer.TimePeriodGuid))
    period->BonusClaimed = answer.IsBonusCollected;
  // The badge of a bonus has the period's guid alone as its key, without a mission.
  CallToActionHelper::RemoveMissionReadyToCollect(answer.TimePeriodGuid);
  EventDelegate::FireMissionV2BonusClaimed(
      Collect(answer, {.WhenDone = &EventDelegate::FireMissionV2RewardsDone}));
}

void TakeOver(const ClaimMissionV2AllRewards_Response& answer) {
  const Ptr<MissionV2Save> save = Replace(answer.Save);
  const RewardCollection collection =
      CollectionOf(answer, {.WhenDone = &EventDelegate::FireMissionV2RewardsDone});
  PopupCollectMissionV2AllRewards::OpenPopup(collection);
  EventDelegate::FireMissionV2AllRewardClaimed(collection.Rewards);
  CallToActionHelper::RemoveAllMissionReadyToCollect();
  EventDelegate::FireMissionV2SaveRetrieved(save);
}

void TakeOver(const RerollMissionV2_Response& answer) {
  // This has to be a copy. Replace writes over the stored save, so a reference would compare the
  // new save with itself and find no added missions.
  MissionV2Save former = Save();
  const Ptr<MissionV2Save> save = Replace(answer.Save);
  ReportReplacement(former, *save, answer);
  if (!answer.NewResourcesValues.empty()) {
    FirebaseAnalyticsManager::TrackHardCashSpent(answer.NewResourcesValues, "purchase_mission_reroll");
    ResourceManager::Instance().TakeOverPayment(answer.NewResourcesValues);
  }
  EventDelegate::FireMissionV2Rerolled(save);
}

}  // namespace Zal
