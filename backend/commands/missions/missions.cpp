// Missions: each period gives the player some to do, and some live events one each. What he does for them is heard as
// deeds.
#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/live_events.h"
#include "backend/framework/login.h"
#include "backend/goals/adjust_goal.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/messages/reliable_messages.h"
#include "backend/player/status.h"
#include "backend/rewards/missed_rewards.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/resource_report.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_ids.h"
#include "commands/missions/mission_messages.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/drone_requirements.h"
#include "data/records/creatures/creature_interface.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/events/feature_events.h"
#include "data/records/resources/reward_list.h"

namespace Backend {

using namespace Zal;
using State = MissionV2Progress::State;

namespace {

struct Missions : MissionV2Save {
  static constexpr const char* KIND = "missions";
  void Describe(Engine::Fields& fields) {
    MissionV2Save::Describe(fields);
    fields("data", DataOfEvents, Engine::Optional{});
    fields("new", NewMissions, Engine::Optional{});
    fields("newEvents", NewEventMissions, Engine::Optional{});
  }
  // Those of periods have the mission's GUID, those of live events the event's tracking id.
  Ptr<MissionV2Data> DataOf(const std::string& period, const std::string& mission) const {
    const auto data = DataOfEvents.find(mission);
    return DataLink<MissionV2Data>(period.empty() && data != DataOfEvents.end() ? data->second : mission)
        .GetNoWarning();
  }

  std::map<std::string, std::string> DataOfEvents;  // GUIDs by tracking id
  // Of which the player hasn't been told.
  std::map<std::string, std::vector<std::string>> NewMissions;
  std::vector<std::string> NewEventMissions;
};

Ptr<MissionSegment> SegmentOf(Account& player) {
  const auto config = GetConfiguration<MissionV2SegmentationConfigData>();
  return config ? config->GetSegmentForLevel(player.Get<Status>().Level) : nullptr;
}

Ptr<MissionTimePeriodBucket> BucketOf(Account& player, const std::string& period) {
  const auto config = GetConfiguration<MissionV2SegmentationConfigData>();
  return config ? config->GetBucketForLevel(player.Get<Status>().Level, period) : nullptr;
}

// For enough missions of a period, or what a live event gives in its place; none without either.
Ptr<RewardList> BonusFor(Account& player, const std::string& period) {
  for (const auto& event : EventsNow<MissionV2SegmentationConfigEvent>(player.World)) {
    if (const auto bonus = event->GetBonusReward(player.Get<Status>().Level, period)) return bonus;
  }
  const auto bucket = BucketOf(player, period);
  return bucket ? bucket->BonusReward.GetNoWarning() : nullptr;
}

// --- New missions

float WeightOf(MissionSectionType type, const MissionV2SelectionBucketData& bucket) {
  for (const auto& entry : bucket.MissionTypeWeightList)
    if (entry->SectionType == type) return entry->Weight;
  return 1;
}

// Whether any two of his creatures have grown enough for a hybrid.
bool CanFuse() {
  const auto hasGrown = [](const Recipe& recipe, const DataLink<CreatureStaticData>& ingredient) {
    const auto species = ingredient.GetNoWarning();
    const auto creature = species ? RunningGame::Current().FindCreature(*species) : nullptr;
    return creature && creature->IsOwned() && recipe.IsLevelHighEnoughForFusion(creature->GetLevel());
  };
  for (const auto& [_, recipe] : GetTable<Recipe>())
    if (hasGrown(*recipe, recipe->Ingredient1) && hasGrown(*recipe, recipe->Ingredient2)) return true;
  return false;
}

// Children, and others whose position isn't known, enter only those that an alliance shares, which not all do.
bool CanEnterSanctuaries(Account& player) {
  const Status& status = player.Get<Status>();
  const bool isPositionKnown = !IsChild(player) && status.GpsLessLocationGuid.empty();
  return isPositionKnown || status.IsSanctuaryTutorialCompleted;
}

bool IsSwitchedOff(const MissionV2Data& mission) {
  return mission.Requirement.As<ExpeditionDroneRequirement>() &&
         RunningGame::Current().IsSwitchedOff("expedition_drone");
}

// Only members of an alliance can give DNA to others.
bool CanDo(Account& player, const MissionV2Data& mission) {
  if (IsSwitchedOff(mission)) return false;
  if (mission.Requirement.As<FuseDnaRequirement>()) return CanFuse();
  if (mission.Requirement.As<CaringInSanctuariesRequirement>()) return CanEnterSanctuaries(player);
  return !mission.Requirement.As<GiveDonationRequirement>() || AllianceOf(player);
}

// The missions of a type share its weight, unless the settings give it to each of them.
std::string Draw(Account& player, const MissionV2SelectionBucketData& bucket, const MissionsByGuid& taken) {
  std::vector<std::pair<std::string, MissionSectionType>> offered;
  for (const auto& link : bucket.MissionPool) {
    const auto mission = link.GetNoWarning();
    if (mission && mission->ReadyForRelease && !taken.contains(link.Guid) && CanDo(player, *mission))
      offered.emplace_back(link.Guid, mission->MissionType);
  }
  const auto config = GetConfiguration<MissionV2SegmentationConfigData>();
  const bool isShared = !config || !config->UseMissionSelectionAlgorithmA;
  std::vector<std::pair<std::string, float>> weights;
  float sum = 0;
  for (const auto& [guid, type] : offered) {
    const auto alike = std::ranges::count(offered, type, &std::pair<std::string, MissionSectionType>::second);
    weights.emplace_back(guid, WeightOf(type, bucket) / (isShared ? float(alike) : 1));
    sum += weights.back().second;
  }
  float place = static_cast<float>(player.World.Random.NextDouble()) * sum;
  for (const auto& [guid, weight] : weights) {
    if ((place -= weight) <= 0) return guid;
  }
  return weights.empty() ? "" : weights.back().first;
}

// Some ask for what the player has already.
void Begin(Account& player, const Ptr<MissionV2Data>& data, MissionV2Progress& mission) {
  mission.SetState(State::InProgress);
  if (!data || !data->Requirement) return;
  BeginGoal(player, *data->Requirement, mission.Progress);
  if (IsReached(*data->Requirement, mission.Progress)) mission.SetState(State::ReadyToCollect);
}

void AddMissions(Account& player, const MissionV2SelectionBucketData& bucket, MissionsByGuid& missions,
                 size_t count) {
  while (missions.size() < count) {
    const std::string guid = Draw(player, bucket, missions);
    if (guid.empty()) return;
    Begin(player, DataLink<MissionV2Data>(guid).GetNoWarning(), missions[guid]);
  }
}

// --- What was finished and not collected

bool IsBonusEarned(Account& player, const std::string& periodGuid,
                   const MissionV2TimePeriodProgress& period) {
  const auto bucket = BucketOf(player, periodGuid);
  const auto selection = bucket ? bucket->MissionSelectionBucket.GetNoWarning() : nullptr;
  const int32_t wanted = selection ? selection->MaxCompletionsForBonusReward : 0;
  const int32_t enough = wanted > 0 ? std::min(wanted, period.GetTotalMissions()) : period.GetTotalMissions();
  return !period.BonusClaimed && enough > 0 && period.GetCompletedMissions() >= enough &&
         BonusFor(player, periodGuid);
}

// When its time is over, it is his all the same. It is paid once the new missions have begun, which hear of it.
struct Leftover {
  std::string Period;  // empty for live events
  MissionV2TimePeriodProgress Progress;
  std::vector<Ptr<MissionV2Data>> Missions;
  bool HasBonus = false;
};

Leftover Close(Account& player, const std::string& guid, MissionV2TimePeriodProgress& period) {
  Leftover left{.Period = guid};
  for (auto& [mission, progress] : period.MissionsMap) {
    if (!progress.Is(State::ReadyToCollect)) continue;
    progress.SetState(State::Complete);
    const auto data = DataLink<MissionV2Data>(mission).GetNoWarning();
    if (data && data->Reward.GetNoWarning()) left.Missions.push_back(data);
  }
  left.HasBonus = IsBonusEarned(player, guid, period);
  period.BonusClaimed |= left.HasBonus;
  left.Progress = period;
  return left;
}

void PayRewards(Account& player, Payout& payout, const std::string& periodGuid,
                const MissionV2TimePeriodProgress* period, const MissionV2Data& mission) {
  const auto rules = DataLink<MissionV2TimePeriodData>(periodGuid).GetNoWarning();
  payout.Give(period && rules ? period->RewardsOf(mission, *rules) : mission.Reward.GetNoWarning());
  player.Did(MissionClaimed{periodGuid, mission.MissionType, periodGuid.empty()});
}

void PayBonus(Account& player, Payout& payout, const std::string& periodGuid,
              const MissionV2TimePeriodProgress& period) {
  const auto rules = DataLink<MissionV2TimePeriodData>(periodGuid).GetNoWarning();
  if (rules) payout.Give(period.BonusOf(BonusFor(player, periodGuid), *rules));
  player.Did(MissionBonusClaimed{periodGuid});
  player.Did(MissionStreakMoved{periodGuid, period.StreakStep + 1});
}

// Within whichever command finds that their time is over.
void Pay(Account& player, const std::vector<Leftover>& leftovers) {
  const ResourceReport report(player);
  Payout payout(player);
  for (const Leftover& left : leftovers) {
    const auto* const period = left.Period.empty() ? nullptr : &left.Progress;
    for (const auto& mission : left.Missions) PayRewards(player, payout, left.Period, period, *mission);
    if (left.HasBonus) PayBonus(player, payout, left.Period, left.Progress);
  }
  KeepUntilSeen(player, payout);
  report.TellClient(ReasonOf(CommandIds::CLAIM_MISSIONV2_ALL_REWARDS, {}));
}

// --- What there is to do now

// Each is there as long as its event.
void FollowEvents(Account& player, Missions& missions, std::vector<Leftover>& leftovers) {
  const std::map<std::string, std::string> formerData = missions.DataOfEvents;
  const MissionsByGuid former = std::exchange(missions.MissionGlimraMap, {});
  missions.DataOfEvents.clear();
  for (const auto& event : EventsNow<MissionV2Event>(player.World)) {
    const std::string& id = event->TrackingId;
    const auto data = event->MissionObject ? event->MissionObject->MissionV2Data.GetNoWarning() : nullptr;
    if (!data) continue;
    missions.DataOfEvents[id] = event->MissionObject->MissionV2Data.Guid;
    MissionV2Progress& mission = missions.MissionGlimraMap[id];
    if (const auto known = former.find(id); known != former.end()) {
      mission = known->second;
    } else {
      Begin(player, data, mission);
      missions.NewEventMissions.push_back(id);
    }
  }
  for (const auto& [id, mission] : former) {
    const auto data = formerData.find(id);
    if (missions.MissionGlimraMap.contains(id) || !mission.Is(State::ReadyToCollect) ||
        data == formerData.end())
      continue;
    const auto left = DataLink<MissionV2Data>(data->second).GetNoWarning();
    if (left && left->Reward.GetNoWarning()) leftovers.push_back({.Missions = {left}});
  }
}

// Whoever has earned a period's bonus gets more in the next one.
int32_t NextStreakStep(const MissionV2TimePeriodData& period, const MissionV2TimePeriodProgress& former) {
  if (!period.StreakMultiplier || !period.StreakMultiplier->IsValid()) return 0;
  const MissionStreakMultiplier& streak = *period.StreakMultiplier;
  const int32_t step = former.StreakStep + (former.BonusClaimed ? streak.StepsMoveUp : -streak.StepsMoveDown);
  return std::clamp<int32_t>(step, 0, static_cast<int32_t>(std::ssize(streak.StepList)) - 1);
}

int32_t FirstStreakStep(const MissionV2TimePeriodData& period) {
  const auto& streak = period.StreakMultiplier;
  const bool startsAtMax = streak && streak->IsValid() && streak->StreakStartsAtMax;
  return startsAtMax ? static_cast<int32_t>(std::ssize(streak->StepList)) - 1 : 0;
}

// Also when it would last longer than it ever does: then the clock was wrong when it began.
bool IsOver(const MissionV2TimePeriodProgress& progress, const MissionV2TimePeriodData* period, int64_t now) {
  return progress.EndTime <= now ||
         (period && progress.EndTime > now + period->TimePeriodDuration * Orvex::MS_PER_HOUR);
}

// After one that players of his level don't have any more, none follows.
void CloseFormerPeriods(Account& player, Missions& missions, std::vector<Leftover>& leftovers) {
  const int64_t now = player.World.Clock.Time();
  const auto segment = SegmentOf(player);
  auto& periods = missions.MissionTimePeriodMap;
  for (auto period = periods.begin(); period != periods.end();) {
    const std::string& guid = period->first;
    const auto isThis = [&](const auto& bucket) { return bucket->TimePeriod.Guid == guid; };
    const bool isOfLevel = segment && std::ranges::any_of(segment->MissionTimePeriodBuckets, isThis);
    const auto rules = DataLink<MissionV2TimePeriodData>(guid).GetNoWarning();
    if (isOfLevel || !IsOver(period->second, rules.Get(), now)) {
      ++period;
    } else {
      leftovers.push_back(Close(player, guid, period->second));
      period = periods.erase(period);
    }
  }
}

// With the missions of the periods that run now.
Missions& MissionsOf(Account& player) {
  Missions& missions = player.Get<Missions>();
  const int64_t now = player.World.Clock.Time();
  std::vector<Leftover> leftovers;
  CloseFormerPeriods(player, missions, leftovers);
  const auto segment = SegmentOf(player);
  for (const auto& bucket :
       segment ? segment->MissionTimePeriodBuckets : decltype(segment->MissionTimePeriodBuckets)()) {
    const auto period = bucket->TimePeriod.GetNoWarning();
    const auto selection = bucket->MissionSelectionBucket.GetNoWarning();
    if (!period || !selection || !period->ReadyForRelease || period->TimePeriodDuration < 1) continue;
    auto& progress = missions.MissionTimePeriodMap[bucket->TimePeriod.Guid];
    if (!IsOver(progress, period.Get(), now)) continue;
    if (progress.EndTime > 0) leftovers.push_back(Close(player, bucket->TimePeriod.Guid, progress));
    const int64_t length = period->TimePeriodDuration * Orvex::MS_PER_HOUR;
    const int32_t step = progress.EndTime > 0 ? NextStreakStep(*period, progress) : FirstStreakStep(*period);
    progress = {};
    progress.StreakStep = step;
    progress.EndTime = now + length - (now - period->TimePeriodStartTime) % length;
    AddMissions(player, *selection, progress.MissionsMap, static_cast<size_t>(selection->MissionsRolled));
    std::vector<std::string>& begun = missions.NewMissions[bucket->TimePeriod.Guid];
    begun.clear();
    for (const auto& [guid, _] : progress.MissionsMap) begun.push_back(guid);
  }
  FollowEvents(player, missions, leftovers);
  if (!leftovers.empty()) Pay(player, leftovers);
  return missions;
}

// What operators have switched off since it was drawn gives way to others.
void ReplaceSwitchedOff(Account& player, Missions& missions) {
  for (auto& [periodGuid, period] : missions.MissionTimePeriodMap) {
    const auto bucket = BucketOf(player, periodGuid);
    const auto selection = bucket ? bucket->MissionSelectionBucket.GetNoWarning() : nullptr;
    if (!selection) continue;
    const size_t count = period.MissionsMap.size();
    std::erase_if(period.MissionsMap, [](const auto& each) {
      const auto mission = DataLink<MissionV2Data>(each.first).GetNoWarning();
      return mission && each.second.Is(State::InProgress) && IsSwitchedOff(*mission);
    });
    AddMissions(player, *selection, period.MissionsMap, count);
  }
}

void GetSave(Session& session, const GetMissionV2Save_Request&, GetMissionV2Save_Response& answer) {
  Missions& missions = MissionsOf(*session.Player);
  ReplaceSwitchedOff(*session.Player, missions);
  answer.Save = missions;
  answer.NewTimePeriodMissions = std::exchange(missions.NewMissions, {});
  answer.NewGlimraMissions = std::exchange(missions.NewEventMissions, {});
  ForgetReliableMessages(*session.Player, CommandIds::UPDATE_MISSIONV2);
}

// --- What the player does

void Advance(Account& player, const GoalProgress& done) {
  Missions& missions = MissionsOf(player);
  UpdateMissionV2_Response changed;
  const auto advance = [&](const std::string& period, const std::string& guid, MissionV2Progress& mission) {
    const auto data = missions.DataOf(period, guid);
    if (!data || !data->Requirement || !mission.Is(State::InProgress) ||
        !done.AddTo(player, *data->Requirement, mission.Progress))
      return;
    if (IsReached(*data->Requirement, mission.Progress)) mission.SetState(State::ReadyToCollect);
    MissionsByGuid& told = period.empty() ? changed.ModifiedGlimraMissions
                                          : changed.ModifiedTimePeriodMissions[period].MissionsMap;
    told[guid] = mission;
  };
  for (auto& [periodGuid, period] : missions.MissionTimePeriodMap)
    for (auto& [guid, mission] : period.MissionsMap) advance(periodGuid, guid, mission);
  for (auto& [trackingId, mission] : missions.MissionGlimraMap) advance("", trackingId, mission);
  if (!changed.ModifiedTimePeriodMissions.empty() || !changed.ModifiedGlimraMissions.empty())
    player.Push(changed);
}

// --- Rewards

// Of a period, or without one of a live event.
void PayMission(Account& player, Payout& payout, const std::string& periodGuid, const std::string& guid) {
  Missions& missions = player.Get<Missions>();
  missions.GetMissionProgress(periodGuid, guid)->SetState(State::Complete);
  const auto mission = missions.DataOf(periodGuid, guid);
  if (mission) PayRewards(player, payout, periodGuid, missions.GetTimePeriodProgress(periodGuid), *mission);
}

void Claim(Session& session, const ClaimMissionV2Reward_Request& request,
           ClaimMissionV2Reward_Response& answer) {
  Missions& missions = MissionsOf(*session.Player);
  const std::string& guid = request.TimePeriodGuid.empty() ? request.TrackingId : request.MissionGuid;
  const auto* const mission = missions.GetMissionProgress(request.TimePeriodGuid, guid);
  if (!mission) throw Refused(CommandResults::INVALID);
  if (!mission->Is(State::ReadyToCollect)) throw Refused(CommandResults::FAIL_TO_CLAIM);
  answer.TimePeriodGuid = request.TimePeriodGuid;
  answer.MissionGuid = request.MissionGuid;
  answer.TrackingId = request.TrackingId;
  answer.MissionProgress = *mission;
  answer.MissionProgress->SetState(State::Complete);
  Payout payout(*session.Player);
  PayMission(*session.Player, payout, request.TimePeriodGuid, guid);
  payout.Tell(answer);
}

void ClaimBonus(Session& session, const ClaimMissionV2BonusReward_Request& request,
                ClaimMissionV2BonusReward_Response& answer) {
  auto* const period = MissionsOf(*session.Player).GetTimePeriodProgress(request.TimePeriodGuid);
  if (!period) throw Refused(CommandResults::INVALID);
  if (period->BonusClaimed) throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  if (!IsBonusEarned(*session.Player, request.TimePeriodGuid, *period))
    throw Refused(CommandResults::FAIL_TO_CLAIM);
  period->BonusClaimed = true;
  Payout payout(*session.Player);
  PayBonus(*session.Player, payout, request.TimePeriodGuid, *period);
  answer.TimePeriodGuid = request.TimePeriodGuid;
  answer.IsBonusCollected = true;
  payout.Tell(answer);
}

void ClaimAll(Session& session, const ClaimMissionV2AllRewards_Request&,
              ClaimMissionV2AllRewards_Response& answer) {
  Payout payout(*session.Player);
  Missions& missions = MissionsOf(*session.Player);
  const auto payReady = [&](const std::string& periodGuid, const MissionsByGuid ofPeriod) {
    for (const auto& [guid, progress] : ofPeriod)
      if (progress.Is(State::ReadyToCollect)) PayMission(*session.Player, payout, periodGuid, guid);
  };
  payReady("", missions.MissionGlimraMap);
  for (auto& [periodGuid, period] : missions.MissionTimePeriodMap) {
    payReady(periodGuid, period.MissionsMap);
    if (!IsBonusEarned(*session.Player, periodGuid, period)) continue;
    period.BonusClaimed = true;
    PayBonus(*session.Player, payout, periodGuid, period);
  }
  answer.Save = missions;
  payout.Tell(answer);
}

// --- Another mission

void Reroll(Session& session, const RerollMissionV2_Request& request, RerollMissionV2_Response& answer) {
  Missions& missions = MissionsOf(*session.Player);
  auto* const period = missions.GetTimePeriodProgress(request.TimePeriodGuid);
  const auto* const mission = missions.GetMissionProgress(request.TimePeriodGuid, request.MissionGuid);
  const auto rules = DataLink<MissionV2TimePeriodData>(request.TimePeriodGuid).GetNoWarning();
  const auto bucket = BucketOf(*session.Player, request.TimePeriodGuid);
  const auto selection = bucket ? bucket->MissionSelectionBucket.GetNoWarning() : nullptr;
  if (!period || !mission || !rules || !rules->RerollProperties || !selection ||
      !mission->Is(State::InProgress) || period->RerollsUsed >= rules->RerollProperties->MaxRerolls)
    throw Refused(CommandResults::INVALID);
  const std::string next = Draw(*session.Player, *selection, period->MissionsMap);
  if (next.empty()) throw Refused(CommandResults::INVALID);
  Payout payout(*session.Player);
  if (const auto price = rules->RerollProperties->GetContinueCost(period->RerollsUsed)) payout.Take({price});
  ++period->RerollsUsed;
  period->MissionsMap.erase(request.MissionGuid);
  Begin(*session.Player, DataLink<MissionV2Data>(next).GetNoWarning(), period->MissionsMap[next]);
  const auto former = DataLink<MissionV2Data>(request.MissionGuid).GetNoWarning();
  session.Player->Did(
      MissionRerolled{request.TimePeriodGuid, former ? former->MissionType : MissionSectionType::Invalid});
  answer.Save = missions;
  answer.NewResourcesValues = payout.Totals();
  answer.MissionTimePeriod = request.TimePeriodGuid;
  answer.MissionBeenRerolled = request.MissionGuid;
}

// --- For developers

void SetProgress(Session& session, const CheatMissionV2Progress_Request& request,
                 CheatMissionV2Progress_Response& answer) {
  RequireDeveloper(session);
  Missions& missions = MissionsOf(*session.Player);
  const std::string& period = request.TimePeriodGuid;
  const auto adjust = [&](const std::string& guid, MissionV2Progress& mission) {
    if (const auto data = missions.DataOf(period, guid); data && data->Requirement)
      AdjustGoal(*session.Player, *data->Requirement, mission,
                 {request.MissionAdjustType, request.ProgressValue});
  };
  if (request.AffectsAllInTimePeriod) {
    auto* const all = missions.GetTimePeriodProgress(period);
    for (auto& [guid, mission] : all ? all->MissionsMap : missions.MissionGlimraMap) adjust(guid, mission);
  } else {
    const std::string& guid = period.empty() ? request.TrackingId : request.MissionGuid;
    auto* const mission = missions.GetMissionProgress(period, guid);
    if (!mission) throw Refused(CommandResults::INVALID);
    adjust(guid, *mission);
  }
  answer.Save = missions;
}

template <class Request>
void AddPeriodCheat(CommandTable& commands,
                    void (*change)(MissionV2TimePeriodProgress& period, const Request&)) {
  commands.Add<Request>(
      [change](Session& session, const Request& request, CheatMissionV2Progress_Response& answer) {
        RequireDeveloper(session);
        auto* const period = MissionsOf(*session.Player).GetTimePeriodProgress(request.TimePeriodGuid);
        if (!period) throw Refused(CommandResults::INVALID);
        change(*period, request);
        answer.Save = MissionsOf(*session.Player);  // one that is over now has begun anew
      });
}

void MoveStreak(MissionV2TimePeriodProgress& period, const CheatMissionV2AdjustStreakStep_Request& request) {
  const auto rules = DataLink<MissionV2TimePeriodData>(request.TimePeriodGuid).GetNoWarning();
  const auto streak = rules ? rules->StreakMultiplier : nullptr;
  const int64_t last = streak && streak->IsValid() ? std::ssize(streak->StepList) - 1 : 0;
  period.StreakStep = static_cast<int32_t>(
      std::clamp<int64_t>(int64_t(period.StreakStep) + request.StreakStepDelta, 0, last));
}

}  // namespace

const Area MISSIONS([](CommandTable& commands) {
  commands.Add<GetMissionV2Save_Request>(&GetSave);
  commands.Add<ClaimMissionV2Reward_Request>(&Claim);
  commands.Add<ClaimMissionV2BonusReward_Request>(&ClaimBonus);
  commands.Add<ClaimMissionV2AllRewards_Request>(&ClaimAll);
  commands.Add<RerollMissionV2_Request>(&Reroll);
  commands.Add<CheatMissionV2Progress_Request>(&SetProgress);
  AddPeriodCheat<CheatMissionV2ResetRerolls_Request>(
      commands, [](auto& period, const auto&) { period.RerollsUsed = 0; });
  AddPeriodCheat<CheatMissionV2AdjustStreakStep_Request>(commands, &MoveStreak);
  AddPeriodCheat<CheatMissionV2AdjustTimePeriodRefresh_Request>(
      commands, [](auto& period, const auto& request) {
        period.EndTime = std::max<int64_t>(request.RefreshTimeValue, 1);
      });
});
const Area MISSION_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Missions>(); });
  deeds.On<GoalProgress>(&Advance);
});

}  // namespace Backend
