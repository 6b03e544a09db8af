#pragma once
#include <cstdint>

namespace Zal {

struct GameContext;
struct GameSubcontext;
struct OrvLatLng;
enum class LegacyIconBadgeTab : int32_t;
enum class PlayerInfoTab : int32_t;

}  // namespace Zal
