// A raid: up to four players together against a boss and its helpers. Each further win on the same day brings
// the next reward of the raid's pile.
#pragma once
#include "base/values/time.h"
#include "data/records/battles/pve_battle_data.h"
#include "data/records/resources/reward_pile.h"

namespace Zal {

struct RaidData : Record {
  struct RaidAIPlayerData : Record {
    Zal::AIName AIName = Zal::AIName::Norman;
    Ptr<PVEBattleCreature> Creature;

    void Describe(Fields& fields) override;
  };

  std::string Name = "IDS_PLACEHOLDER";
  int32_t HumanPlayerCount = 1;
  Ptr<ClampingRulesData> RulesData;
  std::vector<RaidAIPlayerData> AiPlayers;  // the first one is the boss
  Ptr<Zal::RewardPile> RewardPile;

  Ptr<PVEBattleCreature> GetBoss() const;
  Ptr<CreatureStaticData> GetBossStaticData() const;
  // None for a raid that isn't there, either.
  static Ptr<CreatureStaticData> GetBossStaticData(const std::string& raidGuid);
  int32_t GetBossLevel() const;  // -1 without a boss
  bool HasRuleModifiers() const { return RulesData && RulesData->HasModifiers(); }

  // A raid's id on a day: the day's first second since 1970, "_" and the record's GUID.
  static std::string GetRaidIdOfDay(Orvex::DateTime day, const std::string& guid);
  static std::string GetRaidIdFromCurrentDay(const std::string& guid);
  // The GUID in such an id, which may hold more "_"; empty for a text without one.
  static std::string GetRaidDataIdFromRaidId(const std::string& raidId);

  Ptr<RewardData> GetNextReward(int64_t wins) const;
  // What the player's next win of the day brings; none after the last reward.
  Ptr<RewardData> GetNextPlayerReward() const { return GetNextReward(GetWinsToday()); }
  // How many more wins bring that same reward.
  int64_t GetRemainingReward() const;
  // Shows what is in the next reward, an incubator.
  void OpenRewardPreview() const;

  void Describe(Fields& fields) override;

 private:
  int64_t GetWinsToday() const;
};
using RaidDataWrapper = AuthoredObjectWrapper<RaidData>;

// How long the lobby waits while it gathers players, in milliseconds.
struct RaidMatchmakingConfigData : Record {
  static constexpr std::string_view CONFIG_KEY = "RAID_MM_CFG";

  int64_t AllowedOfflineTime = 10'000;
  int64_t PlayerJoinWaitTime = 3000;
  int64_t RoleChangeInterval = 7000;   // a lobby waits to be found or searches, as a draw decides each time
  int64_t FindableCoolOffTime = 3000;  // after it waited to be found

  void Describe(Fields& fields) override;
};
using RaidMatchmakingConfigDataWrapper = AuthoredObjectWrapper<RaidMatchmakingConfigData>;

}  // namespace Zal
