#pragma once
#include <cstdint>

namespace Zal {

struct ArSessionEndParameters;
class BattlePassSave;
class GrowthGuideSave;
class IAllianceChampionshipEvent;
class IConstraint;
class IOTSave;
class IPointOfInterestEvent;
struct IPveChallengeData;
struct IRewardItem;
class ITournamentEvent;
class LobbyData;
class LobbyMessage;
class LobbyPlayer;
class MailboxItemData;
class PvPIncubatorCostReductionEvent;
class RaidInvite;
class SpecialOfferEventAdapter;
class Tier;
class TierTrack;
class TourSave;
enum class AchievementHoldSource : int32_t;
enum class BonusAdChoice : int32_t;
enum class SocialTab : int32_t;
enum class WelcomeBackTabId : int32_t;

}  // namespace Zal
