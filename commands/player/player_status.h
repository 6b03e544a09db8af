// What the server knows of the player's account: level, trophies, counters, and what was seen or chosen.
// Some commands answer with a new one; it replaces the old one, or only what the command is about. Times are milliseconds since
// 1970.
#pragma once
#include <string>
#include <vector>

#include "net/protocol/game_server_map.h"

namespace Zal {

enum class GameMode : int32_t;

// What a creature in a sanctuary still needs of the player.
class SanctuaryCreatureNeedsEntry {
 public:
  void Describe(Engine::Fields& fields);

  std::string SanctuaryPlaceId;
  std::string CreatureGuid;  // its species
  int64_t CreatureOwnerId = 0;
  int32_t CaringTypeId = 0;  // the resource that cares for it, such as SorvelResourceType::Caring_Food
  int64_t LastActionTimestamp = 0;
  int32_t CurrentNeedLevel = 0;  // less with each care, which then brings less DNA
};

class SanctuaryCreatureNeeds {
 public:
  void Describe(Engine::Fields& fields);
  std::vector<SanctuaryCreatureNeedsEntry> CreaturesNeeds;
};

// An invitation to a raid that still waits for the player.
class LobbyStoredInvite {
 public:
  void Describe(Engine::Fields& fields);

  std::string LoopUUID;
  std::string LobbyLat, LobbyLng;
  std::string RaidDataId;
  int64_t InviterAccountId = 0;
  std::string InviterGamerName;
  int64_t InviterGamerIcon = 0;
  int64_t InviteExpirationDate = 0;
};

class HybridCreationData {
 public:
  void Describe(Engine::Fields& fields);
  std::string CreatureId;
  bool IsUsed = false;
};

class PlayerStatus : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override;

  // By the tracking id of the offer's event.
  int64_t GetPurchasesForSpecialOffer(const std::string& trackingId) const;
  // 0 for a mode that was never played.
  int64_t GetLastPlayedTimestampForGameMode(GameMode gameMode) const;

  int64_t FirstLoginDate = 0;
  int32_t Level = 0;
  int64_t Experience = 0;
  int64_t ExperienceToNextLevel = 0;
  int32_t Title = 0;

  // --- Battles
  int32_t Trophies = 0;
  int32_t HighestTrophies = 0;
  int32_t BrawlTrophies = 0;
  int32_t BrawlSeasonNumber = 0;
  std::string BrawlCrestConversionEventId;  // of the last one
  int32_t MatchmakingScore = 0;
  int32_t UnlockedRewardArena = 0;  // the highest arena whose rewards were granted
  int32_t DefeatsInRow = 0;
  int32_t MatchWinCount = 0;
  int32_t MatchLoseCount = 0;
  int32_t MatchDrawCount = 0;
  int32_t BrawlMatchWinCount = 0;
  int32_t BrawlMatchLoseCount = 0;
  int32_t BrawlMatchDrawCount = 0;
  int32_t PVEChallengeCount = 0;
  int32_t PVEChallengeBattleCount = 0;
  std::string CurrentTournamentSeasonSuscribedId;
  int64_t CurrentAllianceChampionshipScoreId = 0;  // the championship that the score belongs to
  int64_t CurrentAllianceChampionshipScore = 0;
  int64_t CurrentPvPSeasonalRank = 0;
  int64_t CurrentPvPSeasonalWinLossScore = 0;
  OrvexNet::GameServerMap LastPlayedGameModeTimestamp;  // by the mode's wire name

  // --- Store and subscription
  OrvexNet::GameServerMap SpecialOfferPurchases;    // how many, by tracking id
  OrvexNet::GameServerMap StoreItemPurchaseLimits;  // purchases of limited items
  int64_t TotalSpent = 0;
  int64_t LastIapTimestamp = 0;
  int32_t LastConditionalOfferPlayerLevelUp = 0;  // how far he has bought the offers for new levels
  bool FirstTimeSubscription = false;
  bool IsSubscriptionRewardsGiven = false;
  int64_t NbTimesSubscribed = 0;
  int32_t LastSubscriptionType = 0;
  int32_t CurrentSubscriptionType = 0;
  int64_t TimestampSinceFreeTrialRefusal = 0;
  int64_t TimestampSinceAcceptingFreeTrial = 0;
  bool IsFreeTrialRewardsToClaim = false;
  bool IsFreeTrialRewardsClaimed = false;

  // --- Others
  std::vector<int64_t> MutedPlayerList;  // account ids
  std::vector<LobbyStoredInvite> RaidInviteList;
  bool HasRaidOfflineInviteNotificationDisabled = false;
  SanctuaryCreatureNeeds ProvidedCaringNeeds;
  std::vector<HybridCreationData> HybridCreationList;
  int64_t TotalRecruitsRemoved = 0;
  int32_t NumberOfActiveDay = 0;
  int64_t NumberArPhotosTaken = 0;
  int64_t NumberArVideosTaken = 0;

  // --- What the player has seen and chosen
  std::vector<std::string> ReadEventList;  // ids of events
  int64_t LastSeenNewsTab = 0;             // when he last looked at the news, in seconds since 1970
  bool ReadARInvitation = false;
  bool IsSanctuaryTutorialCompleted = false;
  bool IsRaidTutorialCompleted = false;
  bool IsNotificationPermissionHasBeenAsked = false;
  bool HasSeenBrawlInfoPopup = false;
  bool CanSeeRecombine = false;
  bool IsGrowthGuideEligible = false;
  bool DontShowStatIncreaseLeaveConfirm = false;
  bool DontShowToggleAutoAssignConfirm = false;
  std::string GpsLessLocationGuid;  // where a player without GPS plays
  bool GpsLessInfoPopupSeen = false;
  bool GpsLessMigrationStatus = false;
};

}  // namespace Zal
