// Arenas: the ladder that players climb by winning trophies. Tournaments name the arena in which they are
// played.
#pragma once
#include "data/records/battles/ai_name.h"
#include "data/records/battles/arena_trophy_reset_data.h"
#include "data/records/record.h"

namespace Zal {

struct ITournamentMatchmakingList;

struct ArenaBasicStaticData : Record {
  int32_t TypeId = 0;
  std::string DevName;
  std::string LocalizedKeyName = "IDS_PLACEHOLDER";
  std::string ArenaSceneName = "Battle_Warehouse";
  ImageLink ArenaIcon;

  AssetIdentifier GetArenaIcon() const { return ArenaIcon.GetOr({"global", "Icon_Arena_0.png"}); }

  void Describe(Fields& fields) override;
};
using ArenaBasicStaticDataWrapper = AuthoredObjectWrapper<ArenaBasicStaticData>;

// One step of the daily coins: every victory of the day after the previous step's last one, up to its own,
// pays these coins.
struct DailyCoinReward : Record {
  int32_t DailyVictoryMax = 0;
  int32_t Coins = 0;

  void Describe(Fields& fields) override;
};

struct RewardBattleIncubatorListData : Record {
  std::vector<DataLink<RewardBattleIncubatorData>> RewardBattleIncubators;

  void Describe(Fields& fields) override;
};
using RewardBattleIncubatorListDataWrapper = AuthoredObjectWrapper<RewardBattleIncubatorListData>;

// A tier of the ladder.
struct ArenaStaticData : ArenaBasicStaticData {
  ImageLink StarIcon;
  int32_t StarCount = 0;
  int32_t TrophiesNeeded = 0;
  int32_t TrophiesToPrevious = 0;  // not in use: below TrophiesNeeded the player drops a tier
  int32_t MatchWinTrophies = 30;
  int32_t MatchLoseTrophies = 30;  // added, too: the data has 0 or less
  bool ForceAI = false;            // the opponent is always the computer
  bool HasFloor = false;
  int32_t CreatureLevelCap = 0;       // 0 for none
  int32_t SecondsToShowAiButton = 0;  // of matchmaking, before the player may choose the computer
  std::vector<DataLink<CreatureStaticData>> IncubatorUnlockedCreatureIcons;
  std::vector<DataLink<CreatureStaticData>> ExclusiveIncubatorUnlockedCreatureIcons;
  DataLink<RewardData> RewardArenaUnlocked;
  DataLink<RewardBattleIncubatorListData> RewardBattleIncubatorsList;
  DataLink<RewardBattleIncubatorListData> BrawlRewardBattleIncubatorsList;
  DataLink<RewardCurrencyData> DailyRewardType;
  std::vector<DailyCoinReward> DailyCoinRewards;
  DataLink<RewardIncubatorV2Data> DailyBattleIncubator;
  DataLink<RewardIncubatorV2Data> DailyBattleIncubatorVip;
  AIName AI = AIName::Little_Timmy;
  Ptr<Zal::ArenaTrophyResetData> ArenaTrophyResetData;

  AssetIdentifier GetStarIcon() const { return StarIcon.GetOr({"global", "Img_Star_Bronze.png"}); }
  // In the highest arenas, the trophies of the strongest opponent whom a player of this score can meet.
  int64_t GetTrophyCeiling(int64_t playerMatchmakingScore,
                           const Ptr<ITournamentMatchmakingList>& matchmakingList) const;

  void Describe(Fields& fields) override;
};
using ArenaStaticDataWrapper = AuthoredObjectWrapper<ArenaStaticData>;

}  // namespace Zal
