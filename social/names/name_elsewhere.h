// How a new player is called at Google, if he is signed in there and is no child: the tutorial offers him that name. Others
// see it only once he has taken it. Main thread only.
#pragma once
#include <string>

namespace Zal {

// Empty when there is none, or none that the game allows.
std::string NameElsewhere();

}  // namespace Zal
