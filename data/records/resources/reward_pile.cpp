/*
 * Tells which reward of a pile comes next, and how often, by walking the stacks in order.
 */
#include "data/records/resources/reward_pile.h"

namespace Zal {

void RewardPileItem::Describe(Fields& fields) {
  fields("s", Stack);
  fields("r", Reward);
}

void RewardPile::Describe(Fields& fields) { fields("p", Pile); }

RewardPile::Position RewardPile::Find(int64_t iterator) const {
  for (const auto& item : Pile) {
    // With stacks of 2 and 3, an iterator of 3 becomes 1 and then -2: the second item is next and
    // is given 2 more times.
    iterator -= item.Stack;
    if (iterator < 0) return {&item, -iterator};
  }
  // An empty pile, or an iterator at or past the total, gives no item and 0 remaining.
  return {};
}

std::string RewardPile::GetNextRewardGuid(int64_t iterator) const {
  const Position position = Find(iterator);
  return position.Item ? position.Item->Reward.Guid : "";
}

Ptr<RewardData> RewardPile::GetNextReward(int64_t iterator) const {
  const Position position = Find(iterator);
  return position.Item ? position.Item->Reward.GetNoWarning() : nullptr;
}

int64_t RewardPile::GetPileRemaining(int64_t iterator) const { return Find(iterator).Remaining; }

int64_t RewardPile::GetMaxAmount() const {
  int64_t amount = 0;
  for (const auto& item : Pile) amount += item.Stack;
  return amount;
}

}  // namespace Zal
