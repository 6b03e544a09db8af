// What the player has spent in all. The game hears it at the login, and keeps it in the player's state, too.
#pragma once
#include <cstdint>

namespace Zal {

struct AmountSpent {
  // At the start, the login has the latest. The game server is told when the saved state says something else.
  static void TellAfterLogin(int64_t saved);
  // Later, either may lack a purchase that the other knows of: the larger amount holds for both.
  static void Agree(int64_t saved);
};

}  // namespace Zal
