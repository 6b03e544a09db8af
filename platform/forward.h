#pragma once
#include <cstdint>

namespace Zal {

struct GameContext;
struct GameSubcontext;
struct OrvLatLng;
class PushMessageArgs;
class PushTokenArgs;
enum class LegacyIconBadgeTab : int32_t;  // LegacyIconBadgeToggleController::Tab
enum class PlayerInfoTab : int32_t;       // PlayerInfoTabSystem::Tabs
enum class TitleSortingType : int32_t;    // SortingTitleController::SortingType

}  // namespace Zal
