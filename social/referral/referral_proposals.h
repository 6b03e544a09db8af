// Proposes to bring a friend into the game: once at each of the occasions that ReferredFriendConfig lists, after it has come so
// often, and when the player is back on the map with nothing else to look at. Never on his first day.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/social/referred_friends.h"
#include "engine/scene/routine.h"

namespace Zal {

class ReferralProposals : public ComponentSingleton<ReferralProposals> {
 private:
  void OnCreated() override;
  // It has come once more.
  void Count(ReferredFriendScenario occasion);
  void Consider(ReferredFriendScenario occasion, int64_t amount);
  Engine::Routine Propose(Ptr<ReferredFriendTriggers> proposal);

  bool _isWaiting = false;  // to propose something
};

}  // namespace Zal
