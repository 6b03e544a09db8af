// Whom the player knows in a network outside the game, as the device tells it: their ids there. Empty where he is in none.
//
//   world.Get<OutsideNetwork>().FriendIds = {...};          // the application
#pragma once
#include <string>
#include <vector>

namespace Zal {

struct OutsideNetwork {
  std::vector<std::string> FriendIds;
};

}  // namespace Zal
