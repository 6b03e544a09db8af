// Exchanges the crests that the player has left of last season's brawls, once for each exchange that runs, and shows him what
// he gets. It doesn't go on when its owner is gone meanwhile.
#pragma once
#include "commands/player/type_amount.h"
#include "commands/rewards/reward.h"
#include "core/params/callback.h"
#include "engine/core/listeners.h"

namespace Zal {

class CrestExchange {
 public:
  // Calls back when he has seen it, or as soon as it is known that he gets nothing.
  void Begin(Callback<> whenDone = nullptr);
  void Stop() { _listeners.Clear(); }

 private:
  void Show(const Engine::Ptr<TypeAmount>& crests, const std::vector<Engine::Ptr<Reward>>& rewards);

  Callback<> _whenDone;
  Engine::Listeners _listeners;
};

}  // namespace Zal
