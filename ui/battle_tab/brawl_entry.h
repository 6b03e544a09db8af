// The way into the running brawl. With a new season of brawls, the crests of the old one are exchanged first. Whoever
// doesn't know brawls yet then reads what they are; the others choose their team.
#pragma once
#include "commands/player/type_amount.h"
#include "commands/rewards/reward.h"
#include "engine/core/listeners.h"

namespace Zal {

class BrawlEntry {
 public:
  // Nothing happens while no brawl runs.
  void Enter();

 private:
  void OnCrestsConverted(const Ptr<TypeAmount>& crests, const std::vector<Ptr<Reward>>& rewards);

  Engine::Listeners _conversion;
};

}  // namespace Zal
