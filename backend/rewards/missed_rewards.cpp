#include "backend/rewards/missed_rewards.h"

#include "backend/framework/rules.h"
#include "backend/player/battle_pass_season.h"
#include "commands/rewards/reward_parameters.h"
#include "data/records/resources/collectible_type_data.h"

namespace Backend {

using namespace Zal;

namespace {

// What isn't counted among the resources, also in an incubator that the client would have opened.
void KeepThings(const OrvexNet::GameServerMap& reward, const std::string& id, UnseenRewards& unseen) {
  const OrvexNet::SessionValue* const contents = reward.Find(RewardParameters::REWARD_ARRAY);
  if (contents && !contents->IsNull())
    for (const OrvexNet::SessionValue& each : *contents->ToList())
      if (const auto* const map = each.If<Ptr<OrvexNet::GameServerMap>>()) KeepThings(**map, id, unseen);
  const auto collectible = reward.Get<std::string>(CollectibleParameters::COLLECTIBLE_ID);
  if (!collectible.empty()) unseen.Rewards.Collectibles[id].Ids.push_back(collectible);
  if (unseen.Season.empty() ||
      reward.Get<std::string>(RewardParameters::REWARD_TYPE) != RewardParameters::REWARD_BATTLE_PASS_XP)
    return;
  const auto points = reward.Get<int64_t>(RewardParameters::AMOUNT);
  if (points > 0) unseen.Rewards.PassPoints[id] += points;
}

}  // namespace

UnseenRewards& UnseenRewards::Of(Account& player) {
  const Rules rules(player);
  const std::string season = SeasonThatGainsPoints(player);
  UnseenRewards& unseen = player.Get<UnseenRewards>();
  if (std::exchange(unseen.Season, season) != season)
    unseen.Rewards.PassPoints.clear(), unseen.Rewards.Passes.clear();
  return unseen;
}

std::string KeepUntilSeen(Account& player, const Payout& payout) {
  UnseenRewards& unseen = UnseenRewards::Of(player);
  const std::string id = std::to_string(unseen.NextId);
  for (const auto& [type, amount] : payout.Given()) {
    if (amount <= 0) continue;
    TypeAmount& given = unseen.Rewards.Resources[id].List.emplace_back();
    given.ResourceType = type;
    given.ResourceAmount = amount;
  }
  for (const auto& reward : payout.Rewards()) KeepThings(*reward, id, unseen);
  const std::vector<std::string> ids = unseen.Rewards.Ids();
  if (ids.empty() || ids.back() != id) return "";
  if (ids.size() > UnseenRewards::MOST) unseen.Rewards.Remove(ids.front());
  unseen.NextId++;
  return id;
}

std::string KeepPassUntilSeen(Account& player, const std::string& item, std::string id) {
  UnseenRewards& unseen = UnseenRewards::Of(player);
  if (id.empty()) id = std::to_string(unseen.NextId++);
  if (!unseen.Season.empty()) unseen.Rewards.Passes[id] = item;
  return id;
}

}  // namespace Backend
