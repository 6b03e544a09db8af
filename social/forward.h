#pragma once
#include <cstdint>

namespace Zal {

class AcquireSocialResource_Response;
class AddOrUpdateReferredFriend_Response;
class CollectGift_Response;
class ConsumeSocialResource_Response;
class CreateGift_Response;
class DebugEditGift_Response;
class DonateGift_Response;
class FriendActionParameters;
class GamerIdChangeEventParameters;
struct GamerInfo;
class GetDonationInfo_Response;
class GetLastLogin_Response;
class GetProfileInfo_Response;
class GetSocialResources_Response;
class GuildActionParameters;
class GuildMissionProgress;
class GuildMissionTierTrackProgress;
class GuildSharedSanctuaryList;
class MatchmakingActionParameters;
class RAFTokenCreated_Response;
class SetLastUsedLanguage_Response;
class SharedSanctuaryData;
class ShortProfileInfo;
class SocialInfo;
enum class AllianceChampionshipTab : int32_t;  // AllianceChampionship::Tab
enum class PresenceStatus : int32_t;
enum class SortingDirection : int32_t;
enum class UserSortingType : uint8_t;

}  // namespace Zal
