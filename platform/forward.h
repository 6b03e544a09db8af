#pragma once
#include <cstdint>

namespace Zal {

struct OrvLatLng;
enum class LegacyIconBadgeTab : int32_t;
enum class PlayerInfoTab : int32_t;

}  // namespace Zal
