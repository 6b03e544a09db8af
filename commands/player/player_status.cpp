#include "commands/player/player_status.h"

#include "data/records/battles/game_mode.h"
#include "engine/fields/fields.h"

namespace Zal {

using Engine::Fields;
using Engine::Optional;

void SanctuaryCreatureNeedsEntry::Describe(Fields& fields) {
  fields("sid", SanctuaryPlaceId, Optional{});
  fields("cid", CreatureGuid, Optional{});
  fields("coid", CreatureOwnerId, Optional{});
  fields("ctid", CaringTypeId, Optional{});
  fields("latsp", LastActionTimestamp, Optional{});
  fields("cnl", CurrentNeedLevel, Optional{});
}

void SanctuaryCreatureNeeds::Describe(Fields& fields) { fields("en", CreaturesNeeds, Optional{}); }

void LobbyStoredInvite::Describe(Fields& fields) {
  fields("lu", LoopUUID);
  fields("lblt", LobbyLat);
  fields("lbln", LobbyLng);
  fields("rdid", RaidDataId);
  fields("pid", InviterAccountId);
  fields("ppn", InviterGamerName);
  fields("pgi", InviterGamerIcon);
  fields("lbiet", InviteExpirationDate);
}

void HybridCreationData::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("usd", IsUsed);
}

void PlayerStatus::Describe(Fields& fields) {
  fields("lgt", FirstLoginDate);
  fields("level", Level);
  fields("exp", Experience);
  fields("nxexp", ExperienceToNextLevel);
  fields("trop", Trophies);
  fields("htrop", HighestTrophies);
  fields("btrop", BrawlTrophies);
  fields("bsn", BrawlSeasonNumber);
  fields("breid", BrawlCrestConversionEventId);
  fields("ms", MatchmakingScore);
  fields("urda", UnlockedRewardArena);
  fields("rel", ReadEventList);
  fields("sop", SpecialOfferPurchases);
  fields("ftsub", FirstTimeSubscription);
  fields("subrg", IsSubscriptionRewardsGiven);
  fields("lir", DefeatsInRow, Optional{});
  fields("ntsb", NbTimesSubscribed, Optional{});
  fields("lcoplu", LastConditionalOfferPlayerLevelUp, Optional{});
  fields("mtwc", MatchWinCount, Optional{});
  fields("mtlc", MatchLoseCount, Optional{});
  fields("mtdc", MatchDrawCount, Optional{});
  fields("bmtwc", BrawlMatchWinCount, Optional{});
  fields("bmtlc", BrawlMatchLoseCount, Optional{});
  fields("bmtdc", BrawlMatchDrawCount, Optional{});
  fields("pvecc", PVEChallengeCount, Optional{});
  fields("pvecbc", PVEChallengeBattleCount, Optional{});
  fields("narpt", NumberArPhotosTaken);
  fields("narvt", NumberArVideosTaken);
  fields("ptar", ReadARInvitation, Optional{});
  fields("hst", IsSanctuaryTutorialCompleted, Optional{});
  fields("srtd", IsRaidTutorialCompleted, Optional{});
  fields("lsnt", LastSeenNewsTab, Optional{});
  fields("ctss", CurrentTournamentSeasonSuscribedId, Optional{});
  fields("pcn", ProvidedCaringNeeds, Optional{});
  fields("noad", NumberOfActiveDay, Optional{});
  fields("nodsftr", TimestampSinceFreeTrialRefusal, Optional{});
  fields("tssafr", TimestampSinceAcceptingFreeTrial, Optional{});
  fields("lstt", LastSubscriptionType, Optional{});
  fields("cstt", CurrentSubscriptionType, Optional{});
  fields("iftrtc", IsFreeTrialRewardsToClaim, Optional{});
  fields("iftc", IsFreeTrialRewardsClaimed, Optional{});
  fields("cgid", CurrentAllianceChampionshipScoreId, Optional{});
  fields("cgcs", CurrentAllianceChampionshipScore, Optional{});
  fields("inphba", IsNotificationPermissionHasBeenAsked, Optional{});
  fields("mplist", MutedPlayerList, Optional{});
  fields("roind", HasRaidOfflineInviteNotificationDisabled, Optional{});
  fields("ril", RaidInviteList, Optional{});
  fields("hcl", HybridCreationList, Optional{});
  fields("title", Title, Optional{});
  fields("tspent", TotalSpent, Optional{});
  fields("sipls", StoreItemPurchaseLimits, Optional{});
  fields("trr", TotalRecruitsRemoved, Optional{});
  fields("csr", CanSeeRecombine, Optional{});
  fields("dssdl", DontShowStatIncreaseLeaveConfirm, Optional{});
  fields("dstaac", DontShowToggleAutoAssignConfirm, Optional{});
  fields("lit", LastIapTimestamp, Optional{});
  fields("gllg", GpsLessLocationGuid, Optional{});
  fields("glips", GpsLessInfoPopupSeen, Optional{});
  fields("glms", GpsLessMigrationStatus, Optional{});
  fields("hsbip", HasSeenBrawlInfoPopup, Optional{});
  fields("igge", IsGrowthGuideEligible, Optional{});
  fields("lpt", LastPlayedGameModeTimestamp);
  fields("cpsr", CurrentPvPSeasonalRank);
  fields("cpswls", CurrentPvPSeasonalWinLossScore);
}

int64_t PlayerStatus::GetPurchasesForSpecialOffer(const std::string& trackingId) const {
  return SpecialOfferPurchases.Get<int64_t>(trackingId);
}

int64_t PlayerStatus::GetLastPlayedTimestampForGameMode(GameMode gameMode) const {
  return LastPlayedGameModeTimestamp.Get<int64_t>(GameModeToString(gameMode));
}

}  // namespace Zal
