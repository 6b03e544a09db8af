/*
 * Describes the raid records and answers who the boss is and which reward comes next. Rewards
 * depend on the day: the raid's GUID and the current day form an id, the running game returns the
 * wins counted under that id, and the pile turns them into a reward or a remainder. A new day
 * means a new id, and so a separate count.
 */
#include "data/records/battles/raid_data.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"

namespace Zal {

void RaidData::RaidAIPlayerData::Describe(Fields& fields) {
  fields("rdainm", AIName);
  fields("rdct", Creature);
}

void RaidData::Describe(Fields& fields) {
  fields("rn", Name);
  fields("rdpc", HumanPlayerCount);
  fields("rdrd", RulesData);
  fields("rdaipy", AiPlayers);
  fields("rdr", RewardPile);
}

void RaidMatchmakingConfigData::Describe(Fields& fields) {
  fields("aot", AllowedOfflineTime);
  fields("pjwt", PlayerJoinWaitTime);
  fields("rci", RoleChangeInterval);
  fields("fcot", FindableCoolOffTime);
}

Ptr<PVEBattleCreature> RaidData::GetBoss() const {
  return AiPlayers.empty() ? nullptr : AiPlayers.front().Creature;
}

Ptr<CreatureStaticData> RaidData::GetBossStaticData() const {
  const Ptr<PVEBattleCreature> boss = GetBoss();
  return boss ? boss->GetCreatureStaticData() : nullptr;
}

Ptr<CreatureStaticData> RaidData::GetBossStaticData(const std::string& raidGuid) {
  const Ptr<RaidData> raid = DataLink<RaidData>(raidGuid).GetNoWarning();
  return raid ? raid->GetBossStaticData() : nullptr;
}

int32_t RaidData::GetBossLevel() const {
  const Ptr<PVEBattleCreature> boss = GetBoss();
  return boss ? boss->Level : -1;
}

std::string RaidData::GetRaidIdOfDay(Orvex::DateTime day, const std::string& guid) {
  // Taking only the date makes each moment of a day give the same id. Any time on 2 January 1970
  // gives 86400, so the GUID "abc" becomes "86400_abc".
  const auto seconds = (day.Date() - Orvex::DateTime(1970, 1, 1)).Ticks / Orvex::TimeSpan::TICKS_PER_SECOND;
  return std::to_string(seconds) + "_" + guid;
}

std::string RaidData::GetRaidIdFromCurrentDay(const std::string& guid) {
  return GetRaidIdOfDay(RunningGame::Current().TimeOfDay(), guid);
}

std::string RaidData::GetRaidDataIdFromRaidId(const std::string& raidId) {
  // The number in front never contains "_", so the first one is the separator and the rest belongs
  // to the GUID: "86400_a_b" gives "a_b".
  const size_t day = raidId.find('_');
  return day == raidId.npos ? "" : raidId.substr(day + 1);
}

int64_t RaidData::GetWinsToday() const {
  std::string guid;
  // The record doesn't know its own GUID, so it looks for itself in the table. The comparison is
  // by address: a copy of a record isn't found, and the GUID then stays empty.
  for (const auto& [id, raid] : GetTable<RaidData>()) {
    if (raid.Get() == this) guid = id;
  }
  return RunningGame::Current().RaidWins(GetRaidIdFromCurrentDay(guid));
}

Ptr<RewardData> RaidData::GetNextReward(int64_t wins) const {
  return RewardPile ? RewardPile->GetNextReward(wins) : nullptr;
}

int64_t RaidData::GetRemainingReward() const {
  return RewardPile ? RewardPile->GetPileRemaining(GetWinsToday()) : 0;
}

void RaidData::OpenRewardPreview() const {
  // A raid without a pile and a pile with no further reward both give null here, so either one
  // leads to the message and no preview opens.
  if (const Ptr<RewardData> reward = GetNextPlayerReward()) {
    RunningGame::Current().OpenIncubatorPreview(reward);
  } else {
    LogWrapper::LogError("Raid reward could not be found");
  }
}

}  // namespace Zal
