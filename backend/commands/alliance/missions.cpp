// What members do for the missions of their alliance, and what they collect for them.
#include "backend/alliances/missions.h"

#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/objectives.h"
#include "backend/goals/play_deeds.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "data/records/settings/tracking_configuration.h"

namespace Backend {

using namespace Zal;

namespace {

// The player must be in an alliance, as this isn't checked here. Members without a session are
// passed over.
void TellMembersThere(const Account& one) {
  World& world = one.World;
  for (const AllianceMember& member : AllianceOf(one)->Members)
    if (world.FindSession(member.Account)) {
      Account player(world, member.Account);
      TellMissions(player);
    }
}

// --- Playing for them

// Answers whether there is more of it now.
bool Advance(Account& player, const GoalProgress& done, const std::string& tier, AllianceMission& mission) {
  // Works on a copy of what the member has done and writes it back only when the deed has added
  // something. A deed that doesn't fit therefore leaves no entry, by which the caller tells
  // whether he is new to the mission.
  const auto objective = mission.Data(tier);
  const auto requirement = objective ? RequirementOf(*objective) : nullptr;
  // A mission that is done takes nothing more. Of 70 and then 40 drops opened for a goal of 100,
  // the second member is credited with 30.
  if (!requirement || mission.IsDone()) return false;
  const std::string account = std::to_string(player.Id);
  const auto known = mission.Members.find(account);
  OrvexNet::GameServerMap progress;
  if (known != mission.Members.end()) {
    progress = known->second;
  } else {
    // His first contribution: the goal sets up its starting state before the deed is added to it.
    BeginGoal(player, *requirement, progress);
  }
  if (!done.AddTo(player, *requirement, progress)) return false;
  mission.Members[account] = progress;
  return true;
}

// Offers one deed to the open tier of each track of this week. A mission of that tier takes it if
// its objective fits, so one deed can help several missions.
void Advance(Account& player, const GoalProgress& done) {
  const Alliance* const alliance = AllianceOf(player);
  if (!alliance) return;
  int64_t helped = 0;
  bool isDone = false;
  for (auto& [key, track] : MissionsOf(player.World, alliance->Id).Tracks) {
    // Chosen once per track before the missions are gone through. A deed that finishes this tier
    // isn't counted for the next one as well.
    AllianceTier* const tier = AllianceMissions::IsCurrent(key) ? track.OpenTier() : nullptr;
    if (!tier) continue;
    for (AllianceMission& mission : tier->Missions) {
      // Has to be read before Advance, which adds the entry.
      const bool isNew = !mission.Members.contains(std::to_string(player.Id));
      if (!Advance(player, done, tier->Guid, mission)) continue;
      track.LastEarned = player.World.Clock.Time();
      if (isNew) helped++;
      if (mission.IsDone()) isDone = true;
    }
  }
  // Otherwise they hear of it when they next ask.
  if (isDone) TellMembersThere(player);
  // Once for each mission that he has helped for the first time, and not before the walk through
  // the tracks is over.
  for (; helped > 0; helped--) player.Did(AllianceMissionHelped());
}

// --- Collecting

AllianceTrack& TrackFor(const Account& player, const std::string& key) {
  const Alliance* const alliance = AllianceOf(player);
  // Find is given his membership too, so a track can be withheld from him: a week that ended
  // before he joined counts as unknown. Callers get a track or the command is refused.
  AllianceTrack* const track =
      alliance ? MissionsOf(player.World, alliance->Id).Find(key, *alliance->Find(player.Id)) : nullptr;
  if (!track) throw Refused(CommandResults::INPUT_INVALID);
  return *track;
}

// Of each that is done, once.
bool PayMission(Account& player, Payout& payout, ICommand_Response_Results& answer,
                const AllianceTrack& track, const AllianceTier& tier, size_t place) {
  const AllianceMission& mission = tier.Missions[place];
  Claimed& claims = player.Get<MissionClaims>().Of(track);
  // The order matters: Take sets the mark, so it must not be reached for a mission that isn't
  // done, or its reward would be lost. It answers false when the mark was there already.
  if (!mission.IsDone() || !claims.Take(MissionClaims::MissionName(track, tier, place))) return false;
  payout.Give(DataLink<RewardData>(mission.Reward).GetNoWarning());
  // Who did nothing has no entry and is tracked with 0, but is paid like the others.
  const auto own = mission.Members.find(std::to_string(player.Id));
  const int64_t done = own == mission.Members.end()
                           ? 0
                           : own->second.Get<int64_t>(AchievementV2RequirementParameters::REQUIREMENT_AMOUNT);
  Track(answer, &TrackingConfiguration::GuildMissionEnd,
        {{"mission", tier.Guid},
         {"mission_number", int64_t(place) + 1},
         {"mission_objective", mission.Goal},
         {"amount_contributed", done}});
  return true;
}

// Tells three failures apart: no such mission, none of those meant is done, and all that are done
// were collected before.
void Claim(Session& session, const ClaimGuildMission_Request& request, ClaimGuildMission_Response& answer) {
  Account& player = *session.Player;
  AllianceTrack& track = TrackFor(player, request.GuildMissionTierTrackKey);
  const AllianceTier* const tier = track.Find(request.GuildMissionTierGuid);
  if (!tier) throw Refused(CommandResults::INPUT_INVALID);
  const auto isMeant = [&request](const AllianceMission& mission) {
    // An index of -1 means all missions of the tier; otherwise it is compared with the item of the
    // mission, not with its place in the list.
    return request.GuildMissionIndex == -1 || mission.Item == request.GuildMissionIndex;
  };
  const auto isReady = [&](const AllianceMission& mission) { return isMeant(mission) && mission.IsDone(); };
  if (std::ranges::none_of(tier->Missions, isMeant)) throw Refused(CommandResults::INPUT_INVALID);
  if (std::ranges::none_of(tier->Missions, isReady)) throw Refused(CommandResults::FAIL_TO_CLAIM);
  Payout payout(player);
  bool isPaid = false;
  // The |= doesn't stop at the first success, so with -1 each finished mission is paid. Those
  // collected before are passed over.
  for (size_t i = 0; i < tier->Missions.size(); i++)
    isPaid |= isMeant(tier->Missions[i]) && PayMission(player, payout, answer, track, *tier, i);
  if (!isPaid) throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  payout.Tell(answer);
  TellMissions(player);
}

void Upgrade(Session& session, const ClaimGuildMissionTierUpgrade_Request& request,
             ClaimGuildMissionTierUpgrade_Response& answer) {
  Account& player = *session.Player;
  AllianceTrack& track = TrackFor(player, request.GuildMissionTierTrackKey);
  const AllianceTier* const tier = track.Find(request.GuildMissionTierGuid);
  if (!tier) throw Refused(CommandResults::TIER_GUID_NOT_FOUND);
  // The place of the tier in the track must lie below the number of tiers done. With one tier
  // done, the first (0) passes and the second (1) is refused.
  if (size_t(tier - track.Tiers.data()) >= track.CountDone()) throw Refused(CommandResults::FAIL_TO_CLAIM);
  if (!player.Get<MissionClaims>().Of(track).Take(MissionClaims::TierName(track, *tier)))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  Payout payout(player);
  // Adds what he hasn't collected of this tier. Missions he claimed one by one carry their mark
  // and aren't paid twice.
  for (size_t i = 0; i < tier->Missions.size(); i++) PayMission(player, payout, answer, track, *tier, i);
  payout.Tell(answer);
  TellMissions(player);
}

// Closes a past week for one member: the incubator of the highest tier reached, once, and with it
// the rewards of finished missions that he left lying.
void ClaimIncubator(Session& session, const ClaimGuildMissionTier_Request& request,
                    ClaimGuildMissionTier_Response& answer) {
  Account& player = *session.Player;
  AllianceTrack& track = TrackFor(player, request.GuildMissionTierTrackKey);
  const size_t done = track.CountDone();
  // This week's track can still rise, so it has to wait. At least one tier must be done, also
  // because the place below is done - 1.
  if (AllianceMissions::IsCurrent(request.GuildMissionTierTrackKey) || done == 0)
    throw Refused(CommandResults::FAIL_TO_CLAIM);
  // The mark for the incubator is the Guid of the track itself, beside those for its tiers and
  // missions.
  if (!player.Get<MissionClaims>().Of(track).Take(track.Guid))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  Payout payout(player);
  payout.Incubators = CollectingIncubatorRequirement::IncubatorType::AllianceMissions;
  // With three tiers done this is the incubator of the third, at place 2; those of the lower tiers
  // aren't given in addition.
  payout.Give(DataLink<RewardData>(track.Tiers[done - 1].Incubator).GetNoWarning());
  // The track is gone for him now, with all that he hasn't collected.
  for (const AllianceTier& tier : track.Tiers)
    for (size_t i = 0; i < tier.Missions.size(); i++) PayMission(player, payout, answer, track, tier, i);
  payout.Tell(answer);
  TellMissions(player);
}

// --- For developers

void SetAmount(AllianceMission& mission, int64_t account, int64_t amount) {
  // Makes an entry for a member who has none, and never stores less than 0.
  mission.Members[std::to_string(account)][AchievementV2RequirementParameters::REQUIREMENT_AMOUNT] =
      std::max<int64_t>(amount, 0);
}

// The player's own, as long as he has some. All together, it stays between nothing and what is asked.
void AddAmount(AllianceMission& mission, int64_t account, int64_t change) {
  // Example with a goal of 100, where he has 1 and another member 99, and 100 are to be taken
  // away. His own would become -99 and is set to 0, and the 99 still missing are taken from the
  // other, so the total is 0.
  constexpr std::string_view AMOUNT = AchievementV2RequirementParameters::REQUIREMENT_AMOUNT;
  const int64_t total = mission.Total();
  // Without the max, a total of 120 for a goal of 100 would turn an addition of 5 into a loss of
  // 20.
  change = std::clamp(change, -total, std::max<int64_t>(mission.Goal - total, 0));
  const int64_t own = mission.Members[std::to_string(account)].Get<int64_t>(AMOUNT);
  SetAmount(mission, account, own + change);
  // What his own amount couldn't cover. It is 0 when something is added, and the loop then changes
  // nobody.
  int64_t toTake = std::max<int64_t>(-own - change, 0);
  for (auto& [_, member] : mission.Members) {
    const int64_t taken = std::min(member.Get<int64_t>(AMOUNT), toTake);
    if (taken > 0) member[AMOUNT] = member.Get<int64_t>(AMOUNT) - taken;
    toTake -= taken;
  }
}

// This week's.
AllianceTrack& TrackWith(const Account& player, const std::string& tier) {
  // The track returned does hold the tier, so callers use the result of Find without a check. No
  // alliance and an unknown tier are refused alike.
  if (const Alliance* const alliance = AllianceOf(player)) {
    for (auto& [key, track] : MissionsOf(player.World, alliance->Id).Tracks)
      if (AllianceMissions::IsCurrent(key) && track.Find(tier)) return track;
  }
  throw Refused(CommandResults::FAIL_TO_SET);
}

void SetTier(Session& session, const SetGuildMissionTier_Request& request, SetGuildMissionTier_Response&) {
  RequireDeveloper(session);
  Account& player = *session.Player;
  AllianceTrack& track = TrackWith(player, request.GuildMissionTierGuid);
  for (AllianceMission& mission : track.Find(request.GuildMissionTierGuid)->Missions) {
    // Clears what all members have done, also when the tier is to be completed. The whole goal is
    // then booked to the developer alone.
    mission.Members.clear();
    if (request.IsMissionTierCompleted) SetAmount(mission, player.Id, mission.Goal);
  }
  Claimed& claims = player.Get<MissionClaims>().Of(track);
  // Erased first, so that the mark is gone if it isn't wanted and Take starts without it if it is.
  // This concerns the incubator of the track and this player only.
  std::erase(claims.Names, track.Guid);
  if (request.IsMissionTierRewardCollected) claims.Take(track.Guid);
  TellMembersThere(player);
}

void SetMission(Session& session, const SetGuildMission_Request& request, SetGuildMission_Response&) {
  RequireDeveloper(session);
  Account& player = *session.Player;
  AllianceTrack& track = TrackWith(player, request.GuildMissionTierGuid);
  // If no mission has this index, nothing changes and the command still succeeds.
  for (AllianceMission& mission : track.Find(request.GuildMissionTierGuid)->Missions)
    if (mission.Item == request.GuildMissionIndex) AddAmount(mission, player.Id, request.Amount);
  TellMembersThere(player);
}

}  // namespace

const Area ALLIANCE_MISSIONS([](CommandTable& commands) {
  commands.Add<GetGuildMissionList_Request>(
      [](Session& session, const GetGuildMissionList_Request& request, GetGuildMissionList_Response&) {
        const Alliance* const alliance = AllianceOf(*session.Player);
        if (!alliance) throw Refused(CommandResults::LIST_EMPTY);
        if (request.GenerateNewGuildMission) {
          RequireDeveloper(session);
          // The week is ended before the missions are told, so the answer already shows the new
          // one.
          EndWeek(*session.World, MissionsOf(*session.World, alliance->Id));
        }
        TellMissions(*session.Player);
        // Sends the companions of the alliance out a little later, so what they do isn't in the
        // list just told.
        session.Player->Did(AllianceProgressSeen{alliance->Id});
      });
  commands.Add<ClaimGuildMission_Request>(&Claim);
  commands.Add<ClaimGuildMissionTierUpgrade_Request>(&Upgrade);
  commands.Add<ClaimGuildMissionTier_Request>(&ClaimIncubator);
  commands.Add<SetGuildMissionTier_Request>(&SetTier);
  commands.Add<SetGuildMission_Request>(&SetMission);
});
const Area ALLIANCE_MISSION_DEEDS([](Deeds& deeds) {
  deeds.On<GoalProgress>([](Account& player, const GoalProgress& done) { Advance(player, done); });
  deeds.On<AllianceLeft>([](Account& player, const AllianceLeft& deed) {
    // The missions go only with the alliance itself. After a member has left, what he contributed
    // still counts for the others.
    if (deed.HasEnded) player.World.States.Remove<AllianceMissions>(std::to_string(deed.Alliance));
  });
  // Drops his marks of collecting; what he contributed isn't touched by this handler.
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<MissionClaims>(); });
});

}  // namespace Backend
