/*
 * Collects the tips that a player may see and gives each its share of the group's weight.
 * TipsGroupData asks its tiers in turn: a plain tier returns its whole list, a trophy tier first
 * looks at the running game's highest trophies. The shares come last, once the number of tips is
 * known.
 */
#include "data/records/settings/loading_tips_data.h"

#include "data/framework/running_game.h"

namespace Zal {

void LoadingTipsData::Describe(Fields& fields) {
  fields("t", Body);
  fields("i", Icon);
}

void TipsGroupTier::Describe(Fields& fields) { fields("tl", TipList); }

void TipsGroupTierTrophy::Describe(Fields& fields) {
  fields("minVl", MinVal);
  fields("maxVl", MaxVal);
  // The base adds the key "tl"; without this call the tier's list of tips would not be described.
  TipsGroupTier::Describe(fields);
}

void TipsGroupData::Describe(Fields& fields) {
  fields("gwght", Weight);
  fields("gtl", GroupTiersList);
}

std::vector<Ptr<LoadingTipsData>> TipsGroupTierTrophy::GetPlayerTips() const {
  const int64_t trophies = RunningGame::Current().HighestTrophies();
  // The tier gives its whole list or nothing. With both bounds at their default of 0, only a
  // player with 0 trophies passes.
  if (trophies < MinVal || trophies > MaxVal) return {};
  return TipList;
}

std::vector<TipsGroupData::WeightedTip> TipsGroupData::GetPlayerWeightedTips() const {
  std::vector<WeightedTip> tips;
  for (const auto& link : GroupTiersList) {
    const Ptr<TipsGroupTier> tier = link.Get();
    // A link that yields no tier is skipped, so the other tiers still count.
    if (!tier) continue;
    for (const auto& tip : tier->GetPlayerTips()) tips.push_back({tip, 0});
  }
  // A second pass, since the share depends on the final count: a weight of 3 over 4 tips gives
  // 0.75 each. Without tips the loop does not run, so nothing is divided by zero. A tip listed in
  // two matching tiers is there twice and gets two shares.
  for (WeightedTip& tip : tips) tip.Weight = Weight / static_cast<float>(tips.size());
  return tips;
}

}  // namespace Zal
