// The battles of trial isles, whose enemies are scaled to the player.
#pragma once
#include "data/records/battles/pve_battle_data.h"

namespace Zal {

struct OpponentScalingData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_OPPO_SCALING";

  int32_t AttackAeps = 0;  // tiers of the enemies' boosts
  int32_t HealthAeps = 0;
  int32_t SpeedAeps = 0;
  int32_t MilestoneLevel = 0;
  int32_t PrestigeLevel = 0;
  bool ScaleRelative = false;  // the level follows the player's creatures, with the offset
  int32_t CreatureLevelSet = 0;
  int32_t CreatureLevelOffset = 0;

  // Between 1 and the highest level of the game.
  int32_t GetOpponentCreatureLevel(int32_t scalingLevel) const;

  void Describe(Fields& fields) override;
};
using OpponentScalingDataWrapper = AuthoredObjectWrapper<OpponentScalingData>;

struct IsleEnemyBattleData : Record {
  DataLink<CreatureStaticData> Creature;
  DataLink<Zal::OpponentScalingData> OpponentScaling;  // in place of the team's

  void Describe(Fields& fields) override;
};

struct IsleBattleData : Record, IPveBattleData {
  // An enemy as the battle gets it. Its level is set when the battle is set up.
  struct IsleBattleCreature : PVEBattleCreature {
    Ptr<OpponentScalingData> OverrideScalingData;  // its own scaling, or none

    void Describe(Fields& fields) override;
  };
  static constexpr std::string_view DATABASE_KEY = "DB_ISLE_BATTLE_DATA";
  static constexpr size_t MAX_SIZE = 4;  // of the enemy team

  AIName AiName = AIName::Little_Timmy;
  std::vector<DataLink<CreatureListData>> PlayerAllowedCreature;
  std::vector<Ptr<IsleEnemyBattleData>> EnemyTeamData;
  DataLink<Zal::OpponentScalingData> OpponentScalingData;  // of the whole team
  // How many of the player's best creatures set the level of the enemies.
  int32_t NbOfCreaturesUsedInScalingCalculation = 6;
  int32_t PlayerCreatureLimit = 4;
  KillCount WinCondition = KillCount::Three;
  KillCount LoseCondition = KillCount::Three;
  std::vector<Ptr<TeamSelectSlotData>> PlayerSlots;
  DataLink<GeolocArenaData> ArenaData;  // in place of the isle's

  bool IsValid(const std::string& errorPrefix) const override;
  AIName GetAiName() const override { return AiName; }
  bool GetSwapAllowed() const override { return true; }
  int32_t GetNumSwapCount() const override { return -1; }
  Ptr<TutorialBattleData> GetTutoBattleData() const override { return nullptr; }
  std::string GetTutoBattleDataGuid() const override { return ""; }
  // New creatures each time.
  std::vector<Ptr<IBattleCreatureData>> GetTeam() const override;
  KillCount GetWinCondition() const override { return WinCondition; }
  KillCount GetLoseCondition() const override { return LoseCondition; }
  int32_t GetPlayerCreatureLimit() const override { return PlayerCreatureLimit; }
  Ptr<IClampingRulesData> GetModifiersData() const override { return nullptr; }
  std::vector<Ptr<ITeamSelectSlotData>> GetPlayerSlots() const override {
    return {PlayerSlots.begin(), PlayerSlots.end()};
  }
  // However few creatures the player brings.
  int32_t GetBattleLoseCount() const override;

  void Describe(Fields& fields) override;
};
using IsleBattleDataWrapper = AuthoredObjectWrapper<IsleBattleData>;

}  // namespace Zal
