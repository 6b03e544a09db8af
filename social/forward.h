#pragma once
#include <cstdint>

namespace Zal {

struct FriendActionDetails;
struct GamerInfo;
class GuildSharedSanctuaryList;
class SetLastUsedLanguage_Response;
class SharedSanctuaryData;
class Tier;
class TierTrack;
enum class FriendAction : int32_t;
enum class PresenceStatus : int32_t;
enum class SortingDirection : int32_t;
enum class UserSortingType : uint8_t;

}  // namespace Zal
