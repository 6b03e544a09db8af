// The first three places stand out wherever players and alliances are ranked.
#pragma once
#include "engine/math/vector.h"

namespace Zal {

// Of gold, silver and bronze; white for all others.
constexpr Engine::Colour ColourOfRank(int32_t rank) {
  constexpr uint32_t GOLD = 0xFFD75E, SILVER = 0xD5E0EE, BRONZE = 0xE6A06B;
  return rank == 1   ? Engine::Hex(GOLD)
         : rank == 2 ? Engine::Hex(SILVER)
         : rank == 3 ? Engine::Hex(BRONZE)
                     : Engine::Colour();
}

}  // namespace Zal
