// Rewards that are neither an amount of a resource nor a list.
#pragma once
#include "commands/rewards/reward.h"
#include "data/records/forward.h"

namespace Zal {

class RewardBattlePassXp : public Reward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_BATTLE_PASS_XP; }

  int64_t Amount = 0;
  Ptr<Zal::BattlePassXpData> BattlePassXpData;

  void Read(const GameServerMap& networkObject) override;
  int64_t GetRewardAmount() const override { return Amount; }

  // For a list that is about to be shown while no battle pass runs: leaves its experience out, also within
  // the lists of the first level, which change. When there is nothing else at all, it stays.
  static void CleanBattlePassXpRewards(Rewards& rewards);
};

// An emote, a badge, a title or a skin.
class RewardCollectible : public Reward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_COLLECTIBLE; }

  std::string CollectibleId;    // its record's GUID
  std::string CollectibleType;  // as in CollectibleParameters

  void Read(const GameServerMap& networkObject) override;
  void SetData(const std::string& collectibleId, const std::string& collectibleType,
               const std::string& rwdType);
  int64_t GetRewardAmount() const override { return 1; }
  // Smaller ones are shown first.
  int32_t GetRewardCollectibleSortingValue() const;
};

// An incubator that opens after some time, or for a price.
class RewardBattleIncubator : public Reward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_BATTLE_INCUBATOR; }

  int64_t IncubatingTime = 0;                          // in seconds
  Ptr<RewardIncubatorV2Data> RewardIncubatorResource;  // what it holds; none for an unknown one
  std::string IncubatorAsset;                          // its picture
  int32_t MatchArenaLevel = 0;                         // of the arena that it was won in
  Ptr<CurrencyResourceData> OpenNeededCurrencyResource;
  int32_t OpenNeededCurrencyAmount = 0;

  void Read(const GameServerMap& networkObject) override;
  int64_t GetRewardAmount() const override { return 1; }
};

}  // namespace Zal
