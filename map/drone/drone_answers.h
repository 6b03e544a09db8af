// What the server said last when a drone started, for developers: world.Get<LastDroneStart>().Answer
#pragma once
#include <string>

namespace Zal {

struct LastDroneStart {
  std::string Answer;
  // The map has loaded its places anew, which it does once while the game runs.
  bool HasReloadedMap = false;
};

}  // namespace Zal
