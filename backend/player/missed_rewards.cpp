/*
 * Files what a payout gave, amounts and collectibles alike, under one new id until the client
 * confirms it.
 */
#include "backend/player/missed_rewards.h"

#include "data/records/resources/collectible_type_data.h"

namespace Backend {

using namespace Zal;

std::string KeepUntilSeen(Account& player, const Payout& payout) {
  UnseenRewards& unseen = player.Get<UnseenRewards>();
  const std::string id = std::to_string(unseen.NextId);
  for (const auto& [type, amount] : payout.Given()) {
    if (amount <= 0) continue;
    TypeAmount& given = unseen.Rewards.Resources[id].List.emplace_back();
    given.ResourceType = type;
    given.ResourceAmount = amount;
  }
  for (const auto& reward : payout.Rewards()) {
    const auto collectible = reward->Get<std::string>(CollectibleParameters::COLLECTIBLE_ID);
    if (!collectible.empty()) unseen.Rewards.Collectibles[id].Ids.push_back(collectible);
  }
  const std::vector<std::string> ids = unseen.Rewards.Ids();
  // The newest id comes last, as all are equally long. If it isn't there, nothing was filed, and
  // the number stays free for the next payout.
  if (ids.empty() || ids.back() != id) return "";
  // Each call adds one id at most, so dropping one keeps the limit.
  if (ids.size() > UnseenRewards::MOST) unseen.Rewards.Remove(ids.front());
  unseen.NextId++;
  return id;
}

}  // namespace Backend
