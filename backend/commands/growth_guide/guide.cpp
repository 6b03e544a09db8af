// The growth guide: days open one after another, and each gives new players some missions. What they do for them is heard as
// deeds.
#include <algorithm>

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/developers.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/beginning.h"
#include "backend/player/status.h"
#include "backend/reliable_messages.h"
#include "backend/rewards/payout.h"
#include "backend/tracking.h"
#include "commands/framework/command_ids.h"
#include "commands/growth_guide/guide_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/store/store_item_data.h"

namespace Backend {

using namespace Zal;
using State = MissionProgress::State;

namespace {

constexpr int64_t HOUR = 3'600'000;

struct Guide : GrowthGuideSave {
  static constexpr const char* KIND = "growth guide";
};

bool IsEligible(Account& player) {
  const auto unlocking = GetConfiguration<UnlockableConfiguration>();
  return unlocking &&
         player.Get<Status>().Level >= unlocking->GetUnlockableRequiredLevel(Unlockable::GrowthGuide);
}

// --- Days

// Some missions ask for what the player has already.
void BeginDay(Account& player, const GGDayData& data, GrowthGuideDaySave& day) {
  for (const auto& choice : data.DayMissions) {
    const auto missions = choice.GetNoWarning();
    const auto mission = missions ? missions->GetFirstValidMission() : DataLink<GGMissionData>();
    if (mission.IsEmpty()) continue;
    MissionProgress& progress = day.GrowthGuideMissionProgresses[mission.Guid];
    const RequirementData& asked = *mission.Get()->Requirement;
    BeginGoal(player, asked, progress.Progress);
    progress.SetState(IsReached(asked, progress.Progress) ? State::ReadyToCollect : State::InProgress);
  }
  for (const auto& link : data.DayOffers) {
    const auto offer = link.GetNoWarning();
    if (!offer || !offer->IsValid()) continue;
    GrowthGuideOfferSave& sold = day.GrowthGuideOffers[link.Guid];
    sold.ExpirationTimer = player.World.Clock.Time() + offer->TimeToLive * HOUR;
    sold.StoreItemGuid = offer->Offer.Guid;
  }
}

// With the missions of the days that have come.
Guide& GuideOf(Account& player) {
  Guide& guide = player.Get<Guide>();
  const auto config = GetConfiguration<GrowthGuideConfig>();
  if (!config || config->TrackList.empty() || !IsEligible(player)) return guide;
  const auto data = config->TrackList.front().GetNoWarning();
  if (!data) return guide;
  const int64_t now = player.World.Clock.Time();
  GrowthGuideTrackSave& track = guide.TrackSaves[config->TrackList.front().Guid];
  int64_t unlock = now;
  for (const auto& link : data->DayList) {
    const auto dayData = link.GetNoWarning();
    if (!dayData) continue;
    GrowthGuideDaySave& day = track.GrowthGuideDaySaves[link.Guid];
    if (day.DayUnlockTimer == 0) day.DayUnlockTimer = unlock;
    unlock = day.DayUnlockTimer + data->DayUnlockTimer * HOUR;
    if (day.IsUnlocked(now) && day.GrowthGuideMissionProgresses.empty()) BeginDay(player, *dayData, day);
  }
  return guide;
}

// --- What the player does

void Advance(Account& player, const GoalProgress& done) {
  UpdateGGMissions_Response changed;
  for (auto& [_, track] : GuideOf(player).TrackSaves) {
    for (auto& [guid, day] : track.GrowthGuideDaySaves) {
      for (auto& [id, mission] : day.GrowthGuideMissionProgresses) {
        const auto data = DataLink<GGMissionData>(id).GetNoWarning();
        if (!data || !data->Requirement || !mission.Is(State::InProgress) ||
            !done.AddTo(player, *data->Requirement, mission.Progress))
          continue;
        if (IsReached(*data->Requirement, mission.Progress)) mission.SetState(State::ReadyToCollect);
        changed.ModifiedMissions[id] = mission;
      }
    }
  }
  if (!changed.ModifiedMissions.empty()) PushReliably(player, CommandIds::UPDATE_GG_MISSIONS, changed);
}

// --- Rewards

void CollectMissions(Session& session, const CollectGrowthGuideMission_Request& request,
                     CollectGrowthGuideMission_Response& answer) {
  Account& player = *session.Player;
  GrowthGuideTrackSave* const track = GuideOf(player).FindTrack(request.TrackGuid);
  GrowthGuideDaySave* const day = track ? track->GrowthGuideDaySaves.Find(request.DayGuid) : nullptr;
  if (!day || request.MissionGuids.empty()) throw Refused(CommandResults::INVALID);
  Payout payout(player);
  for (const std::string& guid : request.MissionGuids) {
    MissionProgress* const mission = day->GrowthGuideMissionProgresses.Find(guid);
    if (!mission) throw Refused(CommandResults::INVALID);
    if (mission->Is(State::Complete)) throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
    if (!mission->Is(State::ReadyToCollect)) throw Refused(CommandResults::CANT_COLLECT);
    mission->SetState(State::Complete);
    ++track->GGMissionsCompleted;
    if (const auto data = DataLink<GGMissionData>(guid).GetNoWarning())
      payout.Give(data->Reward.GetNoWarning());
    Track(answer, &TrackingConfiguration::GrowthGuideMissionComplete, {{"mission", guid}});
  }
  day->DayComplete = day->IsComplete();
  track->Finished = track->IsComplete(player.World.Clock.Time());
  if (day->DayComplete)
    Track(answer, &TrackingConfiguration::GrowthGuideDayComplete, {{"day", request.DayGuid}});
  if (track->Finished)
    Track(answer, &TrackingConfiguration::GrowthGuideComplete, {{"track", request.TrackGuid}});
  for (size_t i = 0; i < request.MissionGuids.size(); i++) player.Did(GuideMissionDone{});
  answer.TrackGuid = request.TrackGuid, answer.DayGuid = request.DayGuid;
  answer.MissionGuids = request.MissionGuids;
  answer.Save = GuideOf(player);
  payout.Tell(answer);
}

void CollectMilestone(Session& session, const CollectGrowthGuideMilestoneReward_Request& request,
                      CollectGrowthGuideMilestoneReward_Response& answer) {
  GrowthGuideTrackSave* const track = GuideOf(*session.Player).FindTrack(request.TrackGuid);
  const auto data = DataLink<GGTrackData>(request.TrackGuid).GetNoWarning();
  const auto milestones = data ? data->MilestoneData.GetNoWarning() : nullptr;
  if (!track || !milestones) throw Refused(CommandResults::INVALID);
  if (track->HasCollectedReward(request.RewardIndex))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  if (!track->CanCollectReward(*milestones, request.RewardIndex)) throw Refused(CommandResults::CANT_COLLECT);
  track->CollectedRewardIndexes.push_back(request.RewardIndex);
  Payout payout(*session.Player);
  payout.Give(milestones->MilestoneNodeList[size_t(request.RewardIndex)].Get()->Reward.GetNoWarning());
  answer.TrackGuid = request.TrackGuid, answer.RewardIndex = request.RewardIndex;
  answer.Save = GuideOf(*session.Player);
  payout.Tell(answer);
}

void CompleteAll(Session& session, const CheatCompleteAllMissions_Request&,
                 CheatCompleteAllMissions_Response& answer) {
  RequireDeveloper(session);
  Guide& guide = GuideOf(*session.Player);
  for (auto& [_, track] : guide.TrackSaves)
    for (auto& [guid, day] : track.GrowthGuideDaySaves)
      for (auto& [id, mission] : day.GrowthGuideMissionProgresses)
        if (mission.Is(State::InProgress)) mission.SetState(State::ReadyToCollect);
  answer.Save = guide;
}

}  // namespace

const Area GROWTH_GUIDE([](CommandTable& commands) {
  commands.Add<GetGrowthGuideSave_Request>(
      [](Session& session, const GetGrowthGuideSave_Request&, GetGrowthGuideSave_Response& answer) {
        answer.Ineligible = !IsEligible(*session.Player);
        answer.Save = GuideOf(*session.Player);
      });
  commands.Add<UpdateGrowthGuide_Request>(
      [](Session& session, const UpdateGrowthGuide_Request&, UpdateGrowthGuide_Response& answer) {
        answer.Save = GuideOf(*session.Player);
      });
  commands.Add<CollectGrowthGuideMission_Request>(&CollectMissions);
  commands.Add<CollectGrowthGuideMilestoneReward_Request>(&CollectMilestone);
  commands.Add<CheatCompleteAllMissions_Request>(&CompleteAll);
});
const Area GROWTH_GUIDE_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Guide>(); });
  deeds.On<GoalProgress>(&Advance);
});

}  // namespace Backend
