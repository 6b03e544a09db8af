/*
 * Makes an alliance's weekly missions from the game's records, keeps them over the change of
 * weeks, and tells each player how far they are. No timer ends a week: MissionsOf compares the
 * clock with the stored end whenever somebody asks, and then turns the present tracks into old
 * ones and begins new ones. So missions are to be reached through it, not by reading the state
 * directly. MissionsFor joins the alliance's progress with the player's own claims, which are kept
 * by the week in which a track began.
 */
#include "backend/alliances/missions.h"

#include <algorithm>

#include "backend/companions/companions.h"
#include "backend/framework/live_events.h"
#include "backend/messages/reliable_messages.h"
#include "backend/player/tally.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_ids.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/alliance_mission_event.h"
#include "data/records/events/objective_item.h"
#include "data/records/features/requirement_data.h"

namespace Backend {

using namespace Zal;
using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;
using Orvex::MS_PER_WEEK;

namespace {

int64_t AmountOf(const OrvexNet::GameServerMap& progress) {
  return progress.Get<int64_t>(AchievementV2RequirementParameters::REQUIREMENT_AMOUNT);
}

// The latest reset that isn't after now. With a reset on Friday at 0:00, first is 24 hours; 10
// hours into 1970, now - first is -14 hours, which the added week turns into 154, and the week
// began 144 hours before 1970. Without that addition, the remainder would stay negative and give a
// begin in the future.
int64_t BeginOfWeek(int64_t now) {
  const auto settings = GetConfiguration<WeeklyMissionConfigurationData>();
  // 1970 began on a Thursday.
  const int64_t day = settings ? int64_t(settings->WeekDay) - int64_t(WeekDayType::Thursday) : 0;
  const int64_t first = day * MS_PER_DAY + (settings ? settings->WeeklyMissionResetHour * MS_PER_HOUR : 0);
  return now - ((now - first) % MS_PER_WEEK + MS_PER_WEEK) % MS_PER_WEEK;
}

// Item is the place in the tier's record, where Data looks it up again, and not the place among
// the missions made, as empty items are left out. Without an objective the goal is 0, so the
// mission counts as done from the start and doesn't hold up its tier.
AllianceMission MakeMission(World& world, const TierItem& item, size_t place) {
  AllianceMission mission;
  mission.Item = int32_t(place);
  const auto count = int32_t(item.ObjectiveList.size());
  if (count > 1) mission.Objective = world.Random.Next(0, count);
  const auto objective = count > 0 ? item.ObjectiveList[size_t(mission.Objective)] : nullptr;
  mission.Goal = objective ? objective->GetObjectiveAmount() : 0;
  mission.Reward = item.ObjectiveReward.Guid;
  return mission;
}

// Without its record a track stays without tiers, and BeginWeek leaves it out.
AllianceTrack MakeTrack(World& world, const DataLink<TierTrackData>& link,
                        const AllianceMissionEvent::Incubators& incubators) {
  AllianceTrack track;
  track.Guid = link.Guid;
  const auto data = link.GetNoWarning();
  if (!data) return track;
  for (const auto& tierLink : data->TierList) {
    const auto tier = tierLink.GetNoWarning();
    if (!tier) continue;
    const size_t place = track.Tiers.size();
    AllianceTier& made = track.Tiers.emplace_back();
    made.Guid = tierLink.Guid;
    // An event's incubators replace those of the tiers as far as they go: with two of them and
    // three tiers, the third keeps its own.
    made.Incubator = place < incubators.size() ? incubators[place].Guid : tier->IncubatorReward.Guid;
    for (size_t i = 0; i < tier->TierItemList.size(); i++)
      if (tier->TierItemList[i]) made.Missions.push_back(MakeMission(world, *tier->TierItemList[i], i));
  }
  return track;
}

// The tracks of the live event that lasts longest, or the usual ones.
void BeginWeek(World& world, AllianceMissions& missions, int64_t week) {
  const auto settings = GetConfiguration<WeeklyMissionConfigurationData>();
  Engine::Ptr<AllianceMissionEvent> latest;
  for (const auto& event : EventsDuring<AllianceMissionEvent>(world, week, week + 1))
    if (!latest || event->Actual.UtcEndAt > latest->Actual.UtcEndAt) latest = event;
  // Has to be set before the tracks are added, as each takes its end from here.
  missions.Ends = week + MS_PER_WEEK;
  const auto add = [&](const char* name, const DataLink<TierTrackData>& track,
                       const AllianceMissionEvent::Incubators& incubators) {
    AllianceTrack made = MakeTrack(world, track, incubators);
    if (made.Tiers.empty()) return;
    made.Week = week;
    made.Ends = missions.Ends;
    missions.Tracks[std::string(GuildMissionsChanged::CURRENT) + name] = std::move(made);
  };
  constexpr const char *BATTLES = "Battle", *MAP = "Geo";
  if (latest) {
    add(BATTLES, latest->BattleTierTrack, latest->BattleTierRewardList);
    add(MAP, latest->GeoTierTrack, latest->GeoTierRewardList);
  } else if (settings) {
    add(BATTLES, settings->DefaultBattleTierTrack, {});
    add(MAP, settings->DefaultGeoTierTrack, {});
  }
}

// What was the present week's is the old one's.
void MakeOld(AllianceMissions& missions) {
  std::erase_if(missions.Tracks, [](const auto& entry) { return !AllianceMissions::IsCurrent(entry.first); });
  for (auto& [key, track] : std::exchange(missions.Tracks, {})) {
    const std::string name = key.substr(GuildMissionsChanged::CURRENT.size());
    missions.Tracks[std::string(GuildMissionsChanged::OLD) + name] = std::move(track);
  }
}

// The players' amounts are told as they are, while the total stops at the goal, so they may add up
// to more. Whoever has the most is the top contributor; among equals it is the first in the map,
// which sorts accounts as text, with "10" before "9". If nobody has done anything, none is set.
GuildMissionTierItemProgress ProgressOf(const AllianceMission& mission, int64_t account, bool isCollected) {
  GuildMissionTierItemProgress progress;
  progress.MissionIndex = mission.Item;
  progress.ObjectiveIndex = mission.Objective;
  progress.ObjectiveRewardGUID = mission.Reward;
  progress.TotalProgress = mission.Total();
  progress.IsCollectedMissionReward = isCollected;
  int64_t most = 0;
  for (const auto& [member, done] : mission.Members) {
    const int64_t amount = AmountOf(done);
    progress.PlayersProgress[member] = amount;
    if (member == std::to_string(account)) progress.PlayerProgress = amount;
    if (amount > most) {
      most = amount;
      progress.TopContributor = std::stoll(member);
    }
  }
  return progress;
}

GuildMissionTierTrackProgress ProgressOf(const AllianceTrack& track, int64_t account, const Claimed& claims) {
  GuildMissionTierTrackProgress progress;
  progress.TierTrackGuid = track.Guid;
  progress.LastEarnedTime = track.LastEarned;
  // With 2 of 5 done, the tiers 0 and 1 are completed, and only tier 1 can be told as collected,
  // since that claim is kept once for the whole track and not for each tier.
  const size_t done = track.CountDone();
  for (size_t i = 0; i < track.Tiers.size(); i++) {
    const AllianceTier& tier = track.Tiers[i];
    GuildMissionTierProgress& told = progress.GuildMissionTierList.emplace_back();
    told.TierGuid = tier.Guid;
    told.IncubatorRewardGUID = tier.Incubator;
    told.IsCompletedTier = i < done;
    // He may have been in another alliance that had come farther.
    told.IsUpgradedTier = i < done && claims.Has(MissionClaims::TierName(track, tier));
    told.IsCollectedTier = i + 1 == done && claims.Has(track.Guid);
    // Claims name a mission by its place in Missions, not by Item, so the order of a stored tier
    // must not change while its week can still be collected.
    for (size_t mission = 0; mission < tier.Missions.size(); mission++)
      told.ItemProgress.push_back(ProgressOf(tier.Missions[mission], account,
                                             claims.Has(MissionClaims::MissionName(track, tier, mission))));
  }
  return progress;
}

}  // namespace

// --- What is kept

void AllianceMission::Describe(Engine::Fields& fields) {
  fields("item", Item);
  fields("objective", Objective);
  fields("goal", Goal);
  fields("reward", Reward);
  fields("members", Members);
}

void AllianceTier::Describe(Engine::Fields& fields) {
  fields("tier", Guid);
  fields("incubator", Incubator);
  fields("missions", Missions);
}

void AllianceTrack::Describe(Engine::Fields& fields) {
  fields("track", Guid);
  fields("week", Week);
  fields("ends", Ends);
  fields("last_earned", LastEarned);
  fields("tiers", Tiers);
}

void AllianceMissions::Describe(Engine::Fields& fields) {
  fields("ends", Ends);
  fields("tracks", Tracks);
}

// The indexes were stored when the week began, so they are checked against the record as it is
// now. A negative one becomes a huge size_t and is refused by the same comparison.
Engine::Ptr<ObjectiveItem> AllianceMission::Data(const std::string& tier) const {
  const auto data = DataLink<TierData>(tier).GetNoWarning();
  if (!data || size_t(Item) >= data->TierItemList.size() || !data->TierItemList[size_t(Item)]) return nullptr;
  const auto& objectives = data->TierItemList[size_t(Item)]->ObjectiveList;
  return size_t(Objective) < objectives.size() ? objectives[size_t(Objective)] : nullptr;
}

// The last one to play may have done more than was left.
int64_t AllianceMission::Total() const {
  // With a goal of 100, members with 70 and 45 make 100, not 115.
  int64_t total = 0;
  for (const auto& [_, done] : Members) total += AmountOf(done);
  return std::min(total, Goal);
}

// Also true for a tier without missions, which therefore never becomes the open one.
bool AllianceTier::IsDone() const { return std::ranges::all_of(Missions, &AllianceMission::IsDone); }

// The number of tiers done is also the index of the first that isn't. The pointer leads into Tiers
// and is good only until that vector changes.
AllianceTier* AllianceTrack::OpenTier() {
  const size_t done = CountDone();
  return done < Tiers.size() ? &Tiers[done] : nullptr;
}

AllianceTier* AllianceTrack::Find(const std::string& tier) {
  const auto found = std::ranges::find(Tiers, tier, &AllianceTier::Guid);
  return found == Tiers.end() ? nullptr : &*found;
}

// Counts from the first tier up to the first gap: done, open, done makes 1. A later tier that is
// done counts only when all before it are.
size_t AllianceTrack::CountDone() const {
  return size_t(std::ranges::find_if_not(Tiers, &AllianceTier::IsDone) - Tiers.begin());
}

// Ends is the track's own, so it holds for old tracks as well: who came after last week's end sees
// this week's, but not last week's.
AllianceTrack* AllianceMissions::Find(const std::string& key, const AllianceMember& member) {
  const auto track = Tracks.find(key);
  return track == Tracks.end() || member.Since >= track->second.Ends ? nullptr : &track->second;
}

// Claims from exactly two weeks before the track's are still kept, and older ones are erased. The
// limit depends on the track asked for, so asking for an old track forgets less than asking for a
// present one. The reference stays good until its week is erased by a later call.
Claimed& MissionClaims::Of(const AllianceTrack& track) {
  std::erase_if(Weeks,
                [&](const auto& week) { return std::stoll(week.first) < track.Week - 2 * MS_PER_WEEK; });
  return Weeks[std::to_string(track.Week)];
}

AllianceMissions& MissionsOf(World& world, int64_t alliance) {
  auto& missions = world.States.Get<AllianceMissions>(std::to_string(alliance));
  // Negative while the week lasts. Three days before the end it is -3 days, and all stays; two
  // days after it, the tracks become old ones; ten days after it, they are dropped.
  const int64_t now = world.Clock.Time(), since = now - missions.Ends;
  // The next week may have begun early, by a clock that was a little ahead: what was earned before stays. One that ends even
  // later was begun by a wrong clock.
  if (since < 0 && since >= -2 * MS_PER_WEEK) return missions;
  const int64_t week = BeginOfWeek(now);
  // Nobody collects what is older than a week.
  if (since >= 0 && since < MS_PER_WEEK) {
    MakeOld(missions);
  } else {
    // Also the way for an alliance that has no missions yet: its Ends is 0, so the time since then
    // is far more than a week.
    missions.Tracks.clear();
  }
  BeginWeek(world, missions, week);
  return missions;
}

// The present tracks end now and become old ones, so their rewards can still be collected. The new
// ones don't get a full week but end at the next regular reset, as they are made for the week in
// which now lies.
void EndWeek(World& world, AllianceMissions& missions) {
  const int64_t now = world.Clock.Time();
  // Without this, somebody who joins after the cut but before the regular end would pass the check
  // in AllianceMissions::Find and have a part in the old tracks.
  for (auto& [key, track] : missions.Tracks) track.Ends = std::min(track.Ends, now);
  MakeOld(missions);
  BeginWeek(world, missions, BeginOfWeek(now));
  // Claims of a week that was cut short aren't those of the next one.
  for (auto& [key, track] : missions.Tracks)
    if (AllianceMissions::IsCurrent(key)) track.Week = now;
}

GuildMissionsChanged MissionsFor(Account& player) {
  GuildMissionsChanged news;
  const Alliance* const alliance = AllianceOf(player);
  if (!alliance) return news;
  // May begin a new week, so it has to come before Ends and the tracks are read.
  AllianceMissions& missions = MissionsOf(player.World, alliance->Id);
  news.NextGenerationTime = missions.Ends;
  for (const auto& [key, _] : missions.Tracks) {
    // The member is there, since AllianceOf has just found the alliance by him. Tracks that ended
    // before he came are left out of the news.
    const AllianceTrack* const track = missions.Find(key, *alliance->Find(player.Id));
    if (track) news.Tracks[key] = ProgressOf(*track, player.Id, player.Get<MissionClaims>().Of(*track));
  }
  return news;
}

// Only the latest counts.
void TellMissions(Account& player) {
  // The computer plays these, so there is nobody to tell.
  if (IsCompanion(player.Id)) return;
  ForgetReliableMessages(player, CommandIds::UPDATE_GUILD_MISSION);
  player.Push(MissionsFor(player));
}

}  // namespace Backend
