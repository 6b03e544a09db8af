// The growth guide: days open one after another, and each gives new players some missions. What they do for them is heard as
// deeds.
#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/goals/adjust_goal.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/messages/reliable_messages.h"
#include "backend/player/status.h"
#include "backend/player/unlocks.h"
#include "backend/rewards/missed_rewards.h"
#include "backend/rewards/payout.h"
#include "backend/store/store.h"
#include "backend/tracking/tracking.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_ids.h"
#include "commands/growth_guide/guide_messages.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/store/store_item_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;
using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;
using Orvex::MS_PER_MINUTE;
using State = MissionProgress::State;

namespace {

struct Guide : GrowthGuideSave {
  static constexpr const char* KIND = "growth guide";
  void Describe(Engine::Fields& fields) {
    GrowthGuideSave::Describe(fields);
    fields("told", ToldDays, Engine::Optional{});
  }
  std::vector<std::string> ToldDays;  // of whose beginning analytics know
};

bool IsEligible(Account& player) {
  const auto unlocking = GetConfiguration<UnlockableConfiguration>();
  return unlocking &&
         (player.Get<Unlocks>().Times.contains(NameOf(Unlockable::GrowthGuide)) ||
          player.Get<Status>().Level >= unlocking->GetUnlockableRequiredLevel(Unlockable::GrowthGuide));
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
    sold.ExpirationTimer = player.World.Clock.Time() + offer->TimeToLive * MS_PER_HOUR;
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
  // The first one opens at once. When even that is yet to come, they were planned by a wrong clock.
  const bool hasBegun = std::ranges::any_of(track.GrowthGuideDaySaves,
                                            [now](const auto& day) { return day.second.IsUnlocked(now); });
  int64_t unlock = now;
  for (const auto& link : data->DayList) {
    const auto dayData = link.GetNoWarning();
    if (!dayData) continue;
    GrowthGuideDaySave& day = track.GrowthGuideDaySaves[link.Guid];
    if (day.DayUnlockTimer == 0 || !hasBegun) day.DayUnlockTimer = unlock;
    unlock = day.DayUnlockTimer + data->DayUnlockTimer * MS_PER_HOUR;
    if (day.IsUnlocked(now) && day.GrowthGuideMissionProgresses.empty()) BeginDay(player, *dayData, day);
  }
  return guide;
}

// --- For analytics

OrvexNet::GameServerMap DayFacts(const std::string& guid, const GGTrackData& track,
                                 const GrowthGuideDaySave& day) {
  const auto place = std::ranges::find(track.DayList, guid, &DataLink<GGDayData>::Guid);
  return {{"gg_day_id", guid},
          {"gg_day_name", AssetsManager::Instance().GetNameFor(guid)},
          {"day_number", static_cast<int32_t>(place - track.DayList.begin()) + 1},
          {"nb_of_missions", static_cast<int32_t>(day.GrowthGuideMissionProgresses.size())}};
}

OrvexNet::GameServerMap TrackFacts(const std::string& guid, const GrowthGuideTrackSave& track) {
  return {{"gg_track_id", guid},
          {"gg_track_name", AssetsManager::Instance().GetNameFor(guid)},
          {"nb_of_days", static_cast<int32_t>(track.GrowthGuideDaySaves.size())},
          {"type_player", "New Player"}};
}

// What has begun since the player last asked.
void TellNews(Account& player, ICommand_Response_Results& answer) {
  Guide& guide = GuideOf(player);
  for (const auto& [trackGuid, track] : guide.TrackSaves) {
    const auto data = DataLink<GGTrackData>(trackGuid).GetNoWarning();
    if (!data) continue;
    if (guide.ToldDays.empty())
      Track(answer, &TrackingConfiguration::GrowthGuideStart, TrackFacts(trackGuid, track));
    for (const auto& [dayGuid, day] : track.GrowthGuideDaySaves) {
      if (day.GrowthGuideMissionProgresses.empty() || Engine::Contains(guide.ToldDays, dayGuid)) continue;
      guide.ToldDays.push_back(dayGuid);
      Track(answer, &TrackingConfiguration::GrowthGuideDayActive, DayFacts(dayGuid, *data, day));
    }
  }
}

// --- What the player does

void Complete(Account& player, GrowthGuideTrackSave& track, GrowthGuideDaySave& day,
              MissionProgress& mission) {
  mission.SetState(State::Complete);
  ++track.GGMissionsCompleted;
  day.DayComplete = day.IsComplete();
  track.Finished = track.IsComplete(player.World.Clock.Time());
}

// For those that ask nobody to collect them: the player sees it with the next rewards that he missed.
void PayByItself(Account& player, const std::vector<Ptr<RewardList>>& rewards) {
  if (rewards.empty()) return;
  Payout payout(player);
  for (const auto& reward : rewards) payout.Give(reward);
  KeepUntilSeen(player, payout);
  for (size_t i = 0; i < rewards.size(); i++) player.Did(GuideMissionDone{});
}

void Advance(Account& player, const GoalProgress& done) {
  UpdateGGMissions_Response changed;
  std::vector<Ptr<RewardList>> due;
  for (auto& [_, track] : GuideOf(player).TrackSaves) {
    for (auto& [guid, day] : track.GrowthGuideDaySaves) {
      for (auto& [id, mission] : day.GrowthGuideMissionProgresses) {
        const auto data = DataLink<GGMissionData>(id).GetNoWarning();
        if (!data || !data->Requirement || !mission.Is(State::InProgress) ||
            !done.AddTo(player, *data->Requirement, mission.Progress))
          continue;
        if (IsReached(*data->Requirement, mission.Progress)) mission.SetState(State::ReadyToCollect);
        if (const auto reward = data->Reward.GetNoWarning();
            reward && data->CanAutoComplete && mission.Is(State::ReadyToCollect)) {
          Complete(player, track, day, mission);
          due.push_back(reward);
        }
        changed.ModifiedMissions[id] = mission;
      }
    }
  }
  if (!changed.ModifiedMissions.empty()) player.Push(changed);
  PayByItself(player, due);
}

// --- Rewards

void CollectMissions(Session& session, const CollectGrowthGuideMission_Request& request,
                     CollectGrowthGuideMission_Response& answer) {
  Account& player = *session.Player;
  GrowthGuideTrackSave* const track = GuideOf(player).FindTrack(request.TrackGuid);
  GrowthGuideDaySave* const day = track ? track->GrowthGuideDaySaves.Find(request.DayGuid) : nullptr;
  if (!day || request.MissionGuids.empty()) throw Refused(CommandResults::INVALID);
  const auto data = DataLink<GGTrackData>(request.TrackGuid).GetNoWarning();
  Payout payout(player);
  for (const std::string& guid : request.MissionGuids) {
    MissionProgress* const mission = day->GrowthGuideMissionProgresses.Find(guid);
    if (!mission) throw Refused(CommandResults::INVALID);
    if (mission->Is(State::Complete)) throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
    if (!mission->Is(State::ReadyToCollect)) throw Refused(CommandResults::CANT_COLLECT);
    Complete(player, *track, *day, *mission);
    if (const auto missionData = DataLink<GGMissionData>(guid).GetNoWarning())
      payout.Give(missionData->Reward.GetNoWarning());
  }
  if (day->DayComplete && data)
    Track(answer, &TrackingConfiguration::GrowthGuideDayComplete, DayFacts(request.DayGuid, *data, *day));
  if (track->Finished)
    Track(answer, &TrackingConfiguration::GrowthGuideComplete, TrackFacts(request.TrackGuid, *track));
  for (size_t i = 0; i < request.MissionGuids.size(); i++) player.Did(GuideMissionDone{});
  answer.TrackGuid = request.TrackGuid;
  answer.DayGuid = request.DayGuid;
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
  answer.TrackGuid = request.TrackGuid;
  answer.RewardIndex = request.RewardIndex;
  answer.Save = GuideOf(*session.Player);
  payout.Tell(answer);
}

// --- Offers

// None unless it is on sale.
GrowthGuideOfferSave* FindOffer(Account& player, const std::string& itemGuid) {
  if (!IsEligible(player)) return nullptr;
  const int64_t now = player.World.Clock.Time();
  for (auto& [_, track] : GuideOf(player).TrackSaves)
    for (auto& [guid, day] : track.GrowthGuideDaySaves)
      for (auto& [id, offer] : day.GrowthGuideOffers)
        if (offer.StoreItemGuid == itemGuid && !offer.Purchased && offer.ExpirationTimer > now) return &offer;
  return nullptr;
}

// --- For developers

template <class Request>
void AddCheat(CommandTable& commands, void (*change)(Account& player, Guide& guide, const Request&)) {
  commands.Add<Request>(
      [change](Session& session, const Request& request, CheatGrowthGuide_Response& answer) {
        RequireDeveloper(session);
        change(*session.Player, GuideOf(*session.Player), request);
        answer.Save = GuideOf(*session.Player);  // with the days that have come now
      });
}

void CompleteAll(Account&, Guide& guide, const CheatCompleteAllMissions_Request&) {
  for (auto& [_, track] : guide.TrackSaves)
    for (auto& [guid, day] : track.GrowthGuideDaySaves)
      for (auto& [id, mission] : day.GrowthGuideMissionProgresses)
        if (mission.Is(State::InProgress)) mission.SetState(State::ReadyToCollect);
}

// One that was collected counts no more once it begins anew.
void SetMission(Account& player, Guide& guide, const CheatProgressGGMissions_Request& request) {
  const auto data = DataLink<GGMissionData>(request.MissionGuid).GetNoWarning();
  if (!data || !data->Requirement) throw Refused(CommandResults::INVALID);
  const RequirementData& asked = *data->Requirement;
  for (auto& [_, track] : guide.TrackSaves) {
    for (auto& [guid, day] : track.GrowthGuideDaySaves) {
      MissionProgress* const mission = day.GrowthGuideMissionProgresses.Find(request.MissionGuid);
      if (!mission) continue;
      const bool wasComplete = mission->Is(State::Complete);
      AdjustGoal(player, asked, *mission,
                 {request.TransformationType, asked.GetCurrentAmount(mission->Progress) + request.Amount});
      if (!wasComplete || mission->Is(State::Complete)) return;
      track.GGMissionsCompleted = std::max<int64_t>(track.GGMissionsCompleted - 1, 0);
      track.Finished = day.DayComplete = false;
      return;
    }
  }
  throw Refused(CommandResults::INVALID);
}

void SetMilestones(Account&, Guide& guide, const CheatUpdateGrowthGuideMilestoneProgress_Request& request) {
  GrowthGuideTrackSave* const track = guide.FindTrack(request.TrackGuid);
  if (!track || request.MilestoneProgress < 0) throw Refused(CommandResults::INVALID);
  track->GGMissionsCompleted = request.MilestoneProgress;
}

void AdvanceDays(Account& player, Guide& guide, const CheatAdvanceGrowthGuideDay_Request& request) {
  constexpr int64_t YEAR = 365 * MS_PER_DAY;
  const int64_t time = std::clamp<int64_t>(request.Hours, -YEAR, YEAR) * MS_PER_HOUR +
                       std::clamp<int64_t>(request.Minutes, -YEAR, YEAR) * MS_PER_MINUTE;
  const int64_t now = player.World.Clock.Time();
  for (auto& [_, track] : guide.TrackSaves)
    for (auto& [guid, day] : track.GrowthGuideDaySaves)
      if (!day.IsUnlocked(now)) day.DayUnlockTimer = std::clamp(day.DayUnlockTimer - time, now, now + YEAR);
}

}  // namespace

const Area GROWTH_GUIDE([](CommandTable& commands) {
  commands.Add<GetGrowthGuideSave_Request>(
      [](Session& session, const GetGrowthGuideSave_Request&, GetGrowthGuideSave_Response& answer) {
        answer.Ineligible = !IsEligible(*session.Player);
        answer.Save = GuideOf(*session.Player);
        TellNews(*session.Player, answer);
        ForgetReliableMessages(*session.Player, CommandIds::UPDATE_GG_MISSIONS);
      });
  commands.Add<UpdateGrowthGuide_Request>(
      [](Session& session, const UpdateGrowthGuide_Request&, UpdateGrowthGuide_Response& answer) {
        TellNews(*session.Player, answer);
        answer.Save = GuideOf(*session.Player);
      });
  commands.Add<CollectGrowthGuideMission_Request>(&CollectMissions);
  commands.Add<CollectGrowthGuideMilestoneReward_Request>(&CollectMilestone);
  AddCheat(commands, &CompleteAll);
  AddCheat(commands, &SetMission);
  AddCheat(commands, &SetMilestones);
  AddCheat(commands, &AdvanceDays);
  AddCheat<CheatResetGrowthGuide_Request>(
      commands, [](Account& player, Guide&, const auto&) { player.Forget<Guide>(); });
});
const Area GROWTH_GUIDE_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Guide>(); });
  deeds.On<GoalProgress>(&Advance);
  deeds.On<ItemSought>([](Account& player, const ItemSought& sought) {
    if (FindOffer(player, sought.Guid)) sought.Found = StoreItemObject::Find(sought.Guid);
  });
  deeds.On<ItemSold>([](Account& player, const ItemSold& sold) {
    if (auto* const offer = FindOffer(player, sold.Item.ItemGUID)) offer->Purchased = true;
  });
});

}  // namespace Backend
