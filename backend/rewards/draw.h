// What an authored reward turns out to be this time: draws by weight, amounts out of ranges, the contents of
// an incubator. Asks the current rules for the player's level.
#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/values/seeded_random.h"
#include "data/records/resources/reward_data.h"

namespace Backend {

// So many of a single reward; or an incubator, with what is in it.
struct Drawn {
  Engine::Ptr<Zal::RewardData> Reward;
  int64_t Amount = 1;
  std::vector<Drawn> Contents = {};
};

// Lists come as what is in them. Equal single rewards are one entry with their sum. The ways get, for each of those that was
// drawn, the GUIDs of the lists' entries that led to it, as "first-second"; incubators have none.
std::vector<Drawn> Draw(const Engine::Ptr<Zal::RewardData>& reward, int64_t times,
                        Orvex::SeededRandom& random, std::vector<std::string>* ways = nullptr);
// 1 when there is none.
int64_t DrawAmount(const Zal::IQuantity* quantity, Orvex::SeededRandom& random);

// The place of one of these, each as likely as its weight; none when nothing has a weight.
template <class Item, class Weight>
std::optional<size_t> DrawByWeight(const std::vector<Item>& items, Weight weight,
                                   Orvex::SeededRandom& random) {
  const auto weightOf = [&](const Item& item) { return std::max(int32_t(std::invoke(weight, item)), 0); };
  int32_t total = 0;
  for (const Item& item : items) total += weightOf(item);
  if (total == 0) return std::nullopt;
  int32_t place = random.Next(0, total);
  size_t i = 0;
  for (; place >= weightOf(items[i]); i++) place -= weightOf(items[i]);
  return i;
}

}  // namespace Backend
