// How a new player is called at Google, if he is signed in there and is no child: the tutorial offers him that name. Others
// see it only once he has taken it. Main thread only.
#pragma once
#include <string>

namespace Zal {

struct NameElsewhere {
  // Before the game gives him a name, by which his account at Google is called from then on.
  static void Remember();
  // Empty when there is none, or none that the game allows.
  static std::string Get();
};

}  // namespace Zal
