// What the map puts on places.
#pragma once
#include <cstdint>

namespace Zal {

// The numbers are part of the contract with the provider of the places.
enum class MapObjectType : int32_t { SupplyDrop, PvEChallenge, Dino, Sanctuary };

}  // namespace Zal
