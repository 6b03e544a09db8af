// Rewards that the player receives one after the other, such as for each further win of a raid.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct RewardPileItem : Record {
  int64_t Stack = 0;  // how many times in a row the reward is given
  DataLink<RewardData> Reward;

  void Describe(Fields& fields) override;
};

struct RewardPile : Record {
  std::vector<RewardPileItem> Pile;

  // The iterator counts what the player has received. Past the end there is nothing.
  std::string GetNextRewardGuid(int64_t iterator) const;
  Ptr<RewardData> GetNextReward(int64_t iterator) const;
  int64_t GetMaxAmount() const;
  // How many times the next reward is still given.
  int64_t GetPileRemaining(int64_t iterator) const;

  void Describe(Fields& fields) override;

 private:
  struct Position {
    const RewardPileItem* Item = nullptr;
    int64_t Remaining = 0;
  };
  Position Find(int64_t iterator) const;
};

}  // namespace Zal
