/*
 * Lists the fields of arenas and their rewards under the short keys of the data, and computes how
 * high a player's opponents can stand. ArenaStaticData describes its own fields and then those of
 * its base. The trophy ceiling combines the arena's threshold with the matchmaking list that the
 * caller passes in.
 */
#include "data/records/battles/arena_static_data.h"

#include "data/records/battles/tournament_matchmaking_list.h"

namespace Zal {

void ArenaBasicStaticData::Describe(Fields& fields) {
  fields("ti", TypeId);
  fields("dn", DevName);
  fields("lkn", LocalizedKeyName);
  fields("asn", ArenaSceneName);
  fields("ai", ArenaIcon);
}

void DailyCoinReward::Describe(Fields& fields) {
  fields("dvm", DailyVictoryMax);
  fields("coin", Coins);
}

void RewardBattleIncubatorListData::Describe(Fields& fields) { fields("rbi", RewardBattleIncubators); }

void ArenaStaticData::Describe(Fields& fields) {
  fields("si", StarIcon);
  fields("sc", StarCount);
  fields("tn", TrophiesNeeded);
  fields("ttp", TrophiesToPrevious);
  fields("mwtrop", MatchWinTrophies);
  fields("mltrop", MatchLoseTrophies);
  fields("fai", ForceAI);
  fields("hf", HasFloor);
  fields("clc", CreatureLevelCap);
  fields("mmai", SecondsToShowAiButton);
  fields("iuci", IncubatorUnlockedCreatureIcons);
  fields("exiuci", ExclusiveIncubatorUnlockedCreatureIcons);
  fields("rau", RewardArenaUnlocked);
  fields("rbil", RewardBattleIncubatorsList);
  fields("brbil", BrawlRewardBattleIncubatorsList);
  fields("drt", DailyRewardType);
  fields("dcr", DailyCoinRewards);
  fields("dbi", DailyBattleIncubator);
  fields("dbiv", DailyBattleIncubatorVip);
  fields("ainame", AI);
  fields("trd", ArenaTrophyResetData);
  // Without this call, the type, names, scene and icon of the arena would be left out.
  ArenaBasicStaticData::Describe(fields);
}

// Adds the widest distance in the player's bracket to TrophiesNeeded: 5000 with distances of 100
// and 300 gives 5300.
int64_t ArenaStaticData::GetTrophyCeiling(int64_t playerMatchmakingScore,
                                          const Ptr<ITournamentMatchmakingList>& matchmakingList) const {
  const auto bracket = matchmakingList ? matchmakingList->GetBracket(playerMatchmakingScore) : nullptr;
  // Stays 0 without a list or a bracket, so the result is then TrophiesNeeded itself.
  int64_t distance = 0;
  if (bracket) {
    for (const auto& parameters : bracket->GetMatchmakingParameters()) {
      distance = std::max<int64_t>(distance, parameters->Distance);
    }
  }
  return TrophiesNeeded + distance;
}

}  // namespace Zal
