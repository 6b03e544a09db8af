// Achievements. Each opens once the player has those that come before it; what he does for them is heard as deeds. The older
// ones are chains of steps, which are collected one after the other.
#include "net/services/achievements.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/login.h"
#include "backend/goals/adjust_goal.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/older_achievements.h"
#include "backend/messages/reliable_messages.h"
#include "backend/rewards/payout.h"
#include "commands/achievements/achievement_messages.h"
#include "commands/framework/command_ids.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/resources/reward_list.h"

namespace Backend {

using namespace Zal;
using State = AchievementV2Progress::State;

namespace {

// Whether the step is reached isn't kept here: Tell works it out from Progress each time, against
// the step's CompletionCap. Only the fact of being collected needs a flag of its own.
struct OlderStep {
  void Describe(Engine::Fields& fields) {
    fields("progress", Progress);
    fields("collected", IsCollected);
  }
  OrvexNet::GameServerMap Progress;
  bool IsCollected = false;
};
// Both maps go by the guid of the static data and are filled by AchievementsOf as the data allows.
// An entry stays even if its data is gone later, which is why readers look the data up again and
// check it for null.
struct Achievements {
  static constexpr const char* KIND = "achievements";
  void Describe(Engine::Fields& fields) {
    fields("achievements", ByGuid);
    fields("steps", Steps);
  }
  AchievementsByGuid ByGuid;
  std::map<std::string, OlderStep> Steps;
};

// ReadyToCollect counts as well as Complete, so the next achievement opens without the reward of
// this one having been claimed. One without an entry is not reached.
bool HasReached(const Achievements& achievements, const std::string& guid) {
  const auto progress = achievements.ByGuid.find(guid);
  return progress != achievements.ByGuid.end() && !progress->second.Is(State::InProgress);
}

// An achievement with no prerequisites opens at once, as all_of is true for an empty list. The
// check for a requirement matters to Begin, which dereferences it unasked.
bool IsOpen(const Achievements& achievements, const AchievementV2Data& data) {
  return data.ReadyForRelease && data.Requirement &&
         std::ranges::all_of(data.PrerequisiteAchievements,
                             [&](const auto& before) { return HasReached(achievements, before.Guid); });
}

// The requirement must not be null. The state is set after BeginGoal, because what that fills in
// may already be enough, and the achievement then starts as ReadyToCollect.
void Begin(Account& player, const std::string& guid, const AchievementV2Data& data,
           Achievements& achievements) {
  AchievementV2Progress& progress = achievements.ByGuid[guid];
  BeginGoal(player, *data.Requirement, progress.Progress);
  progress.SetState(IsReached(*data.Requirement, progress.Progress) ? State::ReadyToCollect
                                                                    : State::InProgress);
}

// Answers which ones have opened.
AchievementsByGuid OpenNext(Account& player, Achievements& achievements) {
  // Passes over the table go on until one opens nothing, so the order of the table doesn't matter.
  // If it lists C, B, A, where C needs B and B needs A, and A and B are reached at once, the
  // passes open A, then B, then C, and the fourth ends the loop. It must end, since each opening
  // adds an entry that later passes skip.
  AchievementsByGuid opened;
  // What he has done already may reach one at once, and open another one that stands before it.
  for (bool hasOpened = true; hasOpened;) {
    hasOpened = false;
    for (const auto& [guid, data] : GetTable<AchievementV2Data>()) {
      if (achievements.ByGuid.contains(guid) || !IsOpen(achievements, *data)) continue;
      Begin(player, guid, *data, achievements);
      opened[guid] = achievements.ByGuid[guid];
      hasOpened = true;
    }
  }
  return opened;
}

// Readers and writers come through here, so that data which is new since the last call gets its
// entries first. What OpenNext answers is dropped here; only Advance pushes what has opened.
Achievements& AchievementsOf(Account& player) {
  Achievements& achievements = player.Get<Achievements>();
  OpenNext(player, achievements);
  for (const auto& [guid, step] : GetTable<AbstractAchievement>()) {
    // A step that has an entry gets no requirement here and so isn't begun a second time. One
    // whose data yields no requirement gets no entry, and ClaimStep refuses it as INVALID.
    const auto requirement = achievements.Steps.contains(guid) ? nullptr : RequirementOf(*step);
    if (requirement) BeginGoal(player, *requirement, achievements.Steps[guid].Progress);
  }
  return achievements;
}

// The amount told stops at the cap, while the tally itself may go beyond it: 120 with a cap of 10
// is told as 10. The smaller value is taken in 64 bits before the cast, so a large tally is cut to
// the cap instead of wrapping around.
AchievementProgress Tell(const AbstractAchievement& data, const OlderStep& step) {
  AchievementProgress told;
  const auto requirement = RequirementOf(data);
  const int64_t amount = requirement ? requirement->GetCurrentAmount(step.Progress) : 0;
  told.CurrentProgress = static_cast<int32_t>(std::min<int64_t>(amount, data.CompletionCap));
  told.IsCollected = step.IsCollected;
  return told;
}

// --- What the player does

void Advance(Account& player, const GoalProgress& done) {
  Achievements& achievements = AchievementsOf(player);
  UpdateAchievementV2_Response changed;
  for (auto& [guid, progress] : achievements.ByGuid) {
    const auto data = DataLink<AchievementV2Data>(guid).GetNoWarning();
    // AddTo has to stand last, because it changes the progress: an achievement that is reached or
    // complete is passed over before it can count further.
    if (!data || !data->Requirement || !progress.Is(State::InProgress) ||
        !done.AddTo(player, *data->Requirement, progress.Progress))
      continue;
    if (IsReached(*data->Requirement, progress.Progress)) progress.SetState(State::ReadyToCollect);
    changed.ModifiedAchievements[guid] = progress;
  }
  // This must follow the loop, as IsOpen goes by the states set there. The merge loses nothing,
  // since OpenNext answers only guids that had no entry before and the loop only those that had
  // one. AddTo isn't called for what opens here, so it starts with what BeginGoal gives it.
  changed.ModifiedAchievements.merge(OpenNext(player, achievements));
  if (!changed.ModifiedAchievements.empty()) player.Push(changed);

  UpdateAchievement_Response further;
  for (auto& [guid, step] : achievements.Steps) {
    const auto data = DataLink<AbstractAchievement>(guid).GetNoWarning();
    // Steps count until they are collected, whatever their place in the chain. One deed can
    // therefore move several steps of a chain, even while the first still waits to be claimed.
    const auto requirement = data && !step.IsCollected ? RequirementOf(*data) : nullptr;
    if (requirement && done.AddTo(player, *requirement, step.Progress))
      further.ModifiedAchievements[guid] = Tell(*data, step);
  }
  if (!further.ModifiedAchievements.empty()) player.Push(further);
}

// --- Rewards

void Claim(Session& session, const ClaimAchievementV2_Request& request, ClaimAchievementV2_Response& answer) {
  Achievements& achievements = AchievementsOf(*session.Player);
  const auto progress = achievements.ByGuid.find(request.AchievementGuid);
  const auto data = DataLink<AchievementV2Data>(request.AchievementGuid).GetNoWarning();
  // INVALID means that there is nothing to claim by this guid, because it hasn't opened or its
  // data is gone. An achievement that is there but unfinished, or already paid, gets the other
  // refusal below.
  if (progress == achievements.ByGuid.end() || !data) throw Refused(CommandResults::INVALID);
  if (!progress->second.Is(State::ReadyToCollect)) throw Refused(CommandResults::ACHIEVEMENT_FAIL_TO_CLAIM);
  // Complete is what keeps a later claim from being paid, since only ReadyToCollect passes the
  // check above. It is set before the copy for the answer is made, so the client gets the new
  // state.
  progress->second.SetState(State::Complete);
  answer.AchievementGuid = request.AchievementGuid;
  answer.ModifiedAchievements[request.AchievementGuid] = progress->second;
  Payout payout(*session.Player);
  payout.Give(data->Rewards.Get());
  payout.Tell(answer);
}

// Only once all before it in its chain are collected.
bool IsNextStep(const Achievements& achievements, const std::string& guid) {
  // Each chain is walked from its start and left at the first uncollected step that isn't the one
  // asked for. With step 1 collected and step 2 not, asking for 2 passes over 1 and finds it,
  // while asking for 3 stops at 2. A collected step is found too, so the caller has to rule that
  // out itself. A step in no chain is never next.
  for (const auto& [_, group] : GetTable<AchievementGroupStaticData>()) {
    for (const auto& step : group->AchievementList) {
      if (step.Guid == guid) return !group->IsDisabled;
      const auto before = achievements.Steps.find(step.Guid);
      if (before == achievements.Steps.end() || !before->second.IsCollected) break;
    }
  }
  return false;
}

void ClaimStep(Session& session, const ClaimAchievement_Request& request, ClaimAchievement_Response& answer) {
  Achievements& achievements = AchievementsOf(*session.Player);
  const auto step = achievements.Steps.find(request.AchievementGuid);
  const auto data = DataLink<AbstractAchievement>(request.AchievementGuid).GetNoWarning();
  if (step == achievements.Steps.end() || !data) throw Refused(CommandResults::INVALID);
  // The client's wish to skip the condition counts only in a world for developers. It waives the
  // amount alone: the order of the chain and the single collection still hold.
  const bool isForced = request.AchievementSkipCondition && session.World->IsForDevelopers;
  if (step->second.IsCollected || !IsNextStep(achievements, request.AchievementGuid) ||
      (!isForced && Tell(*data, step->second).CurrentProgress < data->CompletionCap))
    throw Refused(CommandResults::ACHIEVEMENT_FAIL_TO_CLAIM);
  // Set before Tell, which copies the flag into the answer.
  step->second.IsCollected = true;
  answer.AchievementGuid = request.AchievementGuid;
  answer.ModifiedAchievements[request.AchievementGuid] = Tell(*data, step->second);
  Payout payout(*session.Player);
  payout.Give(data->Reward.Get());
  payout.Tell(answer);
}

void SetProgress(Session& session, const CheatAchievementV2Progress_Request& request,
                 CheatAchievementV2Progress_Response& answer) {
  RequireDeveloper(session);
  Achievements& achievements = AchievementsOf(*session.Player);
  // The section, the single guid and SetAll add to one another; none replaces the others.
  std::vector<std::string> wanted = request.AchievementSection;
  if (!request.AchievementGuid.empty()) wanted.push_back(request.AchievementGuid);
  if (request.SetAll)
    for (const auto& [guid, _] : GetTable<AchievementV2Data>()) wanted.push_back(guid);
  // IsCompleted wins over whatever kind of adjustment the request names.
  const std::string adjustment =
      request.IsCompleted ? GoalAdjustment::COMPLETE : request.AchievementAdjustType;
  answer.AchievementMap.emplace();
  for (const std::string& guid : wanted) {
    const auto data = DataLink<AchievementV2Data>(guid).GetNoWarning();
    if (!data || !data->Requirement) continue;
    // Also one that hasn't opened for him yet.
    if (!achievements.ByGuid.contains(guid)) Begin(*session.Player, guid, *data, achievements);
    AchievementV2Progress& progress = achievements.ByGuid[guid];
    // AdjustGoal gets the whole entry, state included, as nothing here sets the state afterwards.
    // What this lets open is begun by the next call of AchievementsOf.
    AdjustGoal(*session.Player, *data->Requirement, progress, {adjustment, request.ProgressValue});
    (*answer.AchievementMap)[guid] = progress;
  }
  // Unknown guids among known ones are merely left out. The request is refused only when none was
  // usable, and then nothing has been adjusted.
  if (answer.AchievementMap->empty()) throw Refused(CommandResults::INVALID);
}

// --- What platforms show of them

constexpr const char* GOOGLE = "GPLAY";
constexpr int64_t PLATFORM_POINTS = 5;

// What clients count themselves. It is for the platforms only, and pays nothing.
struct ReportedAchievements {
  static constexpr const char* KIND = "reported achievements";
  void Describe(Engine::Fields& fields) { fields("progress", Progress); }
  // The highest value reported so far, by the key the platform sees, which is the guid of an
  // achievement or of a chain.
  std::map<std::string, int64_t> Progress;
};

OrvexNet::Achievement MakePlatformAchievement(const std::string& guid) {
  OrvexNet::Achievement shown;
  shown.Key = guid;
  shown.Systems = {{GOOGLE, "com.orvex.tamrik2.ach_" + guid, PLATFORM_POINTS}};
  return shown;
}

// A chain counts its steps.
OrvexNet::Achievement Show(const std::string& guid, const AchievementGroupStaticData& group,
                           const Achievements& achievements) {
  OrvexNet::Achievement shown = MakePlatformAchievement(guid);
  shown.Title = group.LocalizedKeyTitle;
  shown.Description = group.LocalizedKeyDescription;
  shown.MaxProgress = std::ssize(group.AchievementList);
  // A step counts once it is reached, collected or not: with two of three steps reached and none
  // claimed, this gives 2 of 3. A step whose data is gone still counts towards the maximum.
  shown.Progress = std::ranges::count_if(group.AchievementList, [&](const auto& link) {
    const auto step = achievements.Steps.find(link.Guid);
    const auto data = link.GetNoWarning();
    return data && step != achievements.Steps.end() &&
           Tell(*data, step->second).CurrentProgress >= data->CompletionCap;
  });
  return shown;
}

// The requirement must not be null; ShowAll checks that before it calls.
OrvexNet::Achievement Show(const std::string& guid, const AchievementV2Data& data,
                           const Ach2VisibilityTypeData& visibility, const Achievements& achievements) {
  OrvexNet::Achievement shown = MakePlatformAchievement(guid);
  const auto progress = achievements.ByGuid.find(guid);
  const bool isReached = HasReached(achievements, guid);
  shown.Order = data.SuggestedProgression;
  shown.Title = !isReached && visibility.TitleHidden ? visibility.TitleHiddenKey : data.TitleKey;
  shown.Description =
      !isReached && visibility.DescriptionHidden ? visibility.DescriptionHiddenKey : data.DescriptionKey;
  shown.UnlockDescription = data.DescriptionKey;
  shown.Hidden = !isReached && !visibility.VisibleWhenLocked;
  // At least 1, because TellPlatform takes progress equal to the maximum as unlocked, and a target
  // of 0 would unlock with nothing done.
  shown.MaxProgress = std::max<int64_t>(data.Requirement->GetTargetAmount(), 1);
  // A reached one shows as full whatever its tally says. One that hasn't opened keeps the progress
  // it was made with.
  if (isReached)
    shown.Progress = *shown.MaxProgress;
  else if (progress != achievements.ByGuid.end())
    shown.Progress = data.Requirement->GetCurrentAmount(progress->second.Progress);
  return shown;
}

// Those that players may know of, with how far this one has come.
std::vector<OrvexNet::Achievement> ShowAll(Account& player) {
  std::vector<OrvexNet::Achievement> all;
  const Achievements& achievements = AchievementsOf(player);
  for (const auto& [guid, group] : GetTable<AchievementGroupStaticData>()) {
    // An empty chain would show 0 of 0 and so count as unlocked.
    if (!group->IsDisabled && !group->AchievementList.empty())
      all.push_back(Show(guid, *group, achievements));
  }
  for (const auto& [guid, data] : GetTable<AchievementV2Data>()) {
    const auto visibility = data->VisibilityType.GetNoWarning();
    const bool isForAdults = data->SectionType == AchievementV2SectionType::Social;
    if (data->ReadyForRelease && data->Requirement && !data->Requirement->IsAchievementDeprecated() &&
        visibility && !(isForAdults && IsChild(player)))
      all.push_back(Show(guid, *data, *visibility, achievements));
  }
  // A report can only raise what the server has counted: 3 counted and 5 reported shows 5, while 5
  // counted and 3 reported stays 5.
  const auto& reported = player.Get<ReportedAchievements>().Progress;
  for (OrvexNet::Achievement& shown : all) {
    if (const auto known = reported.find(shown.Key); known != reported.end())
      shown.Progress = std::max(shown.Progress, known->second);
  }
  return all;
}

void TellPlatform(Session& session, const OrvexNet::AchievementGetRequest& request,
                  OrvexNet::AchievementGetResponse& answer) {
  for (const OrvexNet::Achievement& shown : ShowAll(*session.Player)) {
    // Only what has a key on at least one of the systems asked for is told. A request that names
    // no system gets empty lists.
    if (std::ranges::none_of(request.Keys, [&](const auto& system) { return !shown.KeyOn(system).empty(); }))
      continue;
    // Full progress is tested first, then anything from 0 up is in progress, and a negative value
    // means locked.
    OrvexNet::AchievementList& list = shown.Progress >= *shown.MaxProgress ? answer.Unlocked
                                      : shown.Progress >= 0                ? answer.InProgress
                                                                           : answer.Locked;
    list.Add(shown);
  }
}

// Only what ShowAll shows this player can be reported; any other key is turned away before an
// entry is made for it. A new entry starts at 0 and never falls: after a report of 7, one of 5
// leaves 7.
void TakeReport(Session& session, const OrvexNet::AchievementUpdateRequest& request,
                OrvexNet::AchievementUpdateResponse& answer) {
  const auto all = ShowAll(*session.Player);
  const auto shown = std::ranges::find(all, request.Key, &OrvexNet::Achievement::Key);
  if (shown == all.end()) throw BadRequest("There is no such achievement.");
  int64_t& reported = session.Player->Get<ReportedAchievements>().Progress[request.Key];
  reported = std::max(reported, request.Value);
  // The list was made before this report was stored, so the two have to be compared once more.
  answer.Unlocked = std::max(reported, shown->Progress) >= *shown->MaxProgress;
}

}  // namespace

const Area PLATFORM_ACHIEVEMENTS([](CommandTable& commands) {
  commands.Add<OrvexNet::AchievementGetRequest>(&TellPlatform);
  commands.Add<OrvexNet::AchievementUpdateRequest>(&TakeReport);
});
const Area ACHIEVEMENTS([](CommandTable& commands) {
  commands.Add<GetAchievementV2List_Request>(
      [](Session& session, const GetAchievementV2List_Request&, GetAchievementV2List_Response& answer) {
        answer.AchievementMap = AchievementsOf(*session.Player).ByGuid;
        // The answer already holds the state that waiting updates would tell, so they needn't be
        // sent any more. The same goes for the older steps below.
        ForgetReliableMessages(*session.Player, CommandIds::UPDATE_ACHIEVEMENTV2);
      });
  commands.Add<GetAchievementList_Request>(
      [](Session& session, const GetAchievementList_Request&, GetAchievementList_Response& answer) {
        answer.AchievementMap.emplace();
        for (const auto& [guid, step] : AchievementsOf(*session.Player).Steps) {
          if (const auto data = DataLink<AbstractAchievement>(guid).GetNoWarning())
            (*answer.AchievementMap)[guid] = Tell(*data, step);
        }
        ForgetReliableMessages(*session.Player, CommandIds::UPDATE_ACHIEVEMENT);
      });
  commands.Add<ClaimAchievementV2_Request>(&Claim);
  commands.Add<ClaimAchievement_Request>(&ClaimStep);
  commands.Add<CheatAchievementV2Progress_Request>(&SetProgress);
});
const Area ACHIEVEMENT_DEEDS([](Deeds& deeds) {
  // Both kinds go, or old reports would still raise what the platforms show. The next call of
  // AchievementsOf begins everything afresh.
  deeds.On<ProfileReset>(
      [](Account& player, const ProfileReset&) { player.Forget<Achievements, ReportedAchievements>(); });
  deeds.On<GoalProgress>(&Advance);
});

}  // namespace Backend
