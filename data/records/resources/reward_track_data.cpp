/*
 * Ties the fields of stepwise, weekly and delayed rewards to their data keys, and answers what the
 * first reward is and what a track holds.
 */
#include "data/records/resources/reward_track_data.h"

#include "data/records/resources/reward_incubator_data.h"

namespace Zal {

void RewardStep::Describe(Fields& fields) {
  fields("q", Quantity);
  fields("r", Reward);
  fields("v", HighValue);
}

void RewardTrackData::Describe(Fields& fields) {
  fields("rt", Track);
  RewardData::Describe(fields);
}

void RewardTrackObject::Describe(Fields& fields) { fields("rt", RewardTrack); }

void WeeklyRewardItem::Describe(Fields& fields) {
  fields("mr", MinBattlePointRequirement);
  fields("ri", RewardIncubator);
}

void RewardWeeklyChallengeData::Describe(Fields& fields) {
  fields("wrl", List);
  RewardData::Describe(fields);
}

void DelayedRewards::Describe(Fields& fields) {
  fields("r", Rewards);
  fields("d", DelayInHours);
  fields("h", IsHighlighted);
}

Ptr<RewardStep> RewardStep::Clone() const {
  // Copying the record copies only the pointer to the quantity. Without the clone in the next
  // line, a change to the copy's amount would reach this step too.
  auto clone = New<RewardStep>(*this);
  if (Quantity) clone->Quantity = Quantity->Clone();
  return clone;
}

// A guid alone isn't enough: the link must lead to a reward that is held.
bool RewardStep::IsValid() const { return Quantity && Reward.GetNoWarning(); }

Ptr<RewardData> RewardTrackData::GetFirstReward() const {
  // Later steps aren't tried when the first link leads nowhere.
  return Track.empty() ? nullptr : Track.front().Reward.GetNoWarning();
}

RewardData::RewardsByGuid RewardTrackData::GetRewardsDict() {
  RewardsByGuid rewards;
  for (const RewardStep& step : Track) AddWithAllBelow(rewards, step.Reward);
  return rewards;
}

Ptr<RewardData> RewardWeeklyChallengeData::GetFirstReward() const {
  return List.empty() ? nullptr : List.front().RewardIncubator.GetNoWarning();
}

}  // namespace Zal
