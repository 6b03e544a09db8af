// What an authored reward turns out to be this time: draws by weight, amounts out of ranges, the contents of
// an incubator. Asks the current rules for the player's level.
#pragma once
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

// Lists come as what is in them. Equal things are one entry with their sum.
std::vector<Drawn> Draw(const Engine::Ptr<Zal::RewardData>& reward, int64_t times,
                        Orvex::SeededRandom& random);
// 1 when there is none.
int64_t DrawAmount(const Zal::IQuantity* quantity, Orvex::SeededRandom& random);

}  // namespace Backend
