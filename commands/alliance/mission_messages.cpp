/*
 * Ties the alliance mission requests and the server's update to their command ids and names the
 * keys of their fields. The state is nested: GuildMissionsChanged holds tracks by key, a track
 * holds tiers, and a tier holds the progress of its missions. Claims point back into that state by
 * track key and by the GUID of a tier or track. The answers to these requests add no fields here;
 * the new state comes with GuildMissionsChanged.
 */
#include "commands/alliance/mission_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetGuildMissionList_Request> GET_LIST(CommandIds::GET_GUILD_MISSION_LIST);
const SfcCommand<ClaimGuildMission_Request> CLAIM(CommandIds::CLAIM_GUILD_MISSION);
const SfcCommand<ClaimGuildMissionTierUpgrade_Request> UPGRADE(CommandIds::CLAIM_GUILD_MISSION_TIER_UPGRADE);
const SfcCommand<ClaimGuildMissionTier_Request> CLAIM_TIER(CommandIds::CLAIM_GUILD_MISSION_TIER);
const SfcCommand<SetGuildMissionTier_Request> SET_TIER(CommandIds::SET_GUILD_MISSION_TIER);
const SfcCommand<SetGuildMission_Request> SET_MISSION(CommandIds::SET_GUILD_MISSION);
const SfcServerMessage<GuildMissionsChanged> CHANGED(CommandIds::UPDATE_GUILD_MISSION);

// Shared by the requests below, so that the same thing has the same key in each. TRACK_GUID and
// TIER_GUID differ by a single "t" and are easily mixed up.
constexpr const char *TRACK_KEY = "gmtkey", *TRACK_GUID = "gmttguid", *TIER_GUID = "gmtguid", *INDEX = "gmi";
}  // namespace

void GuildMissionTierItemProgress::Describe(Fields& fields) {
  fields("tc", TopContributor, Optional{});
  fields("tp", TotalProgress, Optional{});
  fields("pp", PlayerProgress, Optional{});
  fields("icmr", IsCollectedMissionReward, Optional{});
  fields("mi", MissionIndex, Optional{});
  fields("oi", ObjectiveIndex, Optional{});
  fields("orguid", ObjectiveRewardGUID, Optional{});
  // Goes by account, with the account number as text because the map's keys are strings, whereas
  // TopContributor is a plain number.
  fields("ppm", PlayersProgress, Optional{});
}

void GuildMissionTierProgress::Describe(Fields& fields) {
  // The same key "tg" stands for the track's GUID one level up. Only the nesting tells them apart.
  fields("tg", TierGuid, Optional{});
  fields("ip", ItemProgress, Optional{});
  fields("ict", IsCompletedTier, Optional{});
  fields("iutr", IsUpgradedTier, Optional{});
  fields("ictr", IsCollectedTier, Optional{});
  fields("irguid", IncubatorRewardGUID, Optional{});
}

void GuildMissionTierTrackProgress::Describe(Fields& fields) {
  fields("tg", TierTrackGuid, Optional{});
  fields("let", LastEarnedTime, Optional{});
  fields("tl", GuildMissionTierList, Optional{});
}

void GuildMissionsChanged::Describe(Fields& fields) {
  fields("gmtm", Tracks, Optional{});
  fields("ngt", NextGenerationTime, Optional{});
  SfcServerEvent::Describe(fields);
}

void GetGuildMissionList_Request::Describe(Fields& fields) {
  fields("gngm", GenerateNewGuildMission, Optional{});
  SfcRequestFor::Describe(fields);
}

void ClaimGuildMission_Request::Describe(Fields& fields) {
  fields(TRACK_KEY, GuildMissionTierTrackKey, Optional{});
  fields(TIER_GUID, GuildMissionTierGuid, Optional{});
  // An index such as 2 claims that one mission and -1 claims all that are done. The member starts
  // at 0, so a caller who wants all must set it.
  fields(INDEX, GuildMissionIndex, Optional{});
  OperationRequest::Describe(fields);
}

// Carries no mission index, since the upgrade concerns the tier as a whole.
void ClaimGuildMissionTierUpgrade_Request::Describe(Fields& fields) {
  fields(TRACK_KEY, GuildMissionTierTrackKey, Optional{});
  fields(TIER_GUID, GuildMissionTierGuid, Optional{});
  OperationRequest::Describe(fields);
}

void ClaimGuildMissionTier_Request::Describe(Fields& fields) {
  fields(TRACK_KEY, GuildMissionTierTrackKey, Optional{});
  // Names the track and not a tier: the reward is for the highest tier reached, and the request
  // doesn't say which that is.
  fields(TRACK_GUID, GuildMissionTierTrackGUID, Optional{});
  OperationRequest::Describe(fields);
}

void SetGuildMissionTier_Request::Describe(Fields& fields) {
  fields(TIER_GUID, GuildMissionTierGuid, Optional{});
  // Both flags are states to be set, and false means "none done" or "not collected". To change one
  // of them, fill in the other with what it should stay.
  fields("imtcm", IsMissionTierCompleted, Optional{});
  fields("imtcl", IsMissionTierRewardCollected, Optional{});
  SfcRequestFor::Describe(fields);
}

void SetGuildMission_Request::Describe(Fields& fields) {
  fields(TIER_GUID, GuildMissionTierGuid, Optional{});
  fields(INDEX, GuildMissionIndex, Optional{});
  // Signed: 5 adds to the player's progress, -5 takes progress away.
  fields("a", Amount, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
