#pragma once
#include <cstdint>

namespace Zal {

struct GameContext;
struct GameSubcontext;
struct OrvLatLng;
class PushMessageArgs;
class PushTokenArgs;
enum class LegacyIconBadgeTab : int32_t;
enum class PlayerInfoTab : int32_t;
enum class TitleSortingType : int32_t;

}  // namespace Zal
