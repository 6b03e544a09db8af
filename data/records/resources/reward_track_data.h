// Rewards that players reach one after the other, or that wait for them.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/resources/reward_data.h"

namespace Zal {

struct RewardStep : Record {
  Ptr<Zal::Quantity> Quantity;
  DataLink<RewardData> Reward;
  bool HighValue = false;  // shown as something special

  Ptr<RewardStep> Clone() const;
  // It says how much of which reward.
  bool IsValid() const;

  void Describe(Fields& fields) override;
};

// The free or the paid track of a pass.
struct RewardTrackData : CompositeReward {
  std::vector<RewardStep> Track;

  Ptr<RewardData> GetFirstReward() const override;
  RewardsByGuid GetRewardsDict() override;

  void Describe(Fields& fields) override;
};
using RewardTrackDataWrapper = AuthoredObjectWrapper<RewardTrackData>;

// How live events name a track.
struct RewardTrackObject : Orvex::GlimraObject {
  DataLink<RewardTrackData> RewardTrack;

  void Describe(Fields& fields) override;
};

struct WeeklyRewardItem : Record {
  int32_t MinBattlePointRequirement = 0;
  DataLink<RewardIncubatorData> RewardIncubator;

  void Describe(Fields& fields) override;
};

// Incubators for the battle points of a week.
struct RewardWeeklyChallengeData : CompositeReward {
  std::vector<WeeklyRewardItem> List;

  Ptr<RewardData> GetFirstReward() const override;

  void Describe(Fields& fields) override;
};
using RewardWeeklyChallengeDataWrapper = AuthoredObjectWrapper<RewardWeeklyChallengeData>;

// Rewards that a player can collect some time after the purchase that they belong to.
struct DelayedRewards : Record {
  std::vector<RewardItem> Rewards;
  int32_t DelayInHours = 0;
  bool IsHighlighted = false;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
