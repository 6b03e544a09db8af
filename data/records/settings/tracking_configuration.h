// Under which names, and for which players, the game reports events and facts about the player to analytics.
#pragma once
#include "data/records/record.h"

namespace Zal {

// The players for whom something is reported: one match is enough, and none at all silences it.
struct TrackingCondition : Record {
  // Which players are sample users depends on SampleUserGenerationRatio in the configuration.
  bool SampleUser = false;
  // The flags widen the audience and don't narrow it: with SampleUser and PayingUser both set, a
  // paying player who isn't a sample user is reported too.
  bool PayingUser = false;
  // The data sets it as "geo". The condition holds no zones itself but relies on the
  // configuration's LocationZones.
  bool Coordinate = false;  // within one of the configuration's zones

  void Describe(Fields& fields) override;
};

// An event as the data describes it, with "n" for the name and "r" for the condition. {"n":
// "level_up"} gives a named event without a condition, and {"r": {"geo": true}} one that is bound
// to the zones.
struct TrackingEvent : Record {
  // Remains when the data gives an event but no "n": Born in the tests is called this although its
  // condition was read. The name therefore doesn't tell whether an event is tracked; the pointer
  // in TrackingConfiguration does.
  std::string Name = "undefined";
  // A missing condition and an empty one are opposites. Without "r" the pointer stays null and all
  // players are reported, whereas a condition with its three flags at false matches nobody.
  Ptr<TrackingCondition> LogConditions;  // always reported without

  void Describe(Fields& fields) override;
};

// Built like TrackingEvent, but for a fact about the player instead of something that happens.
struct UserProperty : Record {
  // Starts empty, so a property without a name in the data isn't called "undefined" as an event
  // would be.
  std::string Name;
  Ptr<TrackingCondition> LogConditions;

  void Describe(Fields& fields) override;
};

// An event or a property that the data leaves out is never reported.
struct TrackingConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "TRACK_CFG";

  // With 10, ten of a hundred players are sample users; 25 would make it a quarter. It matters
  // just to conditions that set SampleUser.
  int32_t SampleUserGenerationRatio = 10;  // the percentage of players who are sample users
  // Shared by the conditions of events and properties, and read from "geo" at the top level, which
  // is not the "geo" flag within a condition. A zone may cross the 180th meridian by having a left
  // longitude greater than its right one, as from 170 to -170. Its border is outside: with a top
  // latitude of 50, a point at 50 isn't contained.
  std::vector<Ptr<LocationZone>> LocationZones;

  // These stay null until the data names them, so a pointer has to be checked before its Name is
  // read. Data with just "eLevelUp" and "eBorn" fills LevelUp and Born and leaves SessionStart
  // null. The key is not the member's name, so a new event needs its own key in the description as
  // well as a member here.
  Ptr<TrackingEvent> AppLaunched, SessionStart, SessionEnd, Born, LevelUp, GainFocus, DroneStart, DroneEnd,
      LoseFocus, Pause, Unpause, StartBattle, BattleEnd, Unlock, Evolve, Fusion, MapObjectOpened,
      RaidMatchmakingEnd, RaidLobbyEnd, ResourceChanged, ResourceChangedWW, PredownloadSteps, BootstrapSteps,
      BootstrapStart, BootstrapStateCompleted, BootstrapStateError, BootstrapEnd, BootstrapCancel,
      GamerIdChanged, ChoicePopupClosed, ArEndOfSession, VIPSignUp, LeaderboardOpen, DebugInfo, FTUEDebugInfo,
      AchievementComplete, MissionBegin, MissionEnd, MissionReroll, GuildMissionBegin, GuildMissionEnd,
      PVEChallengeBegin, PVEChallengeBattleEnd, PVEChallengeEnd, PVEChallengesExpired, FriendListAction,
      ScentCapsuleActivate, TosShown, TosValidated, MultiLoginButtonShown, MultiLoginButtonPressed,
      MultiloginCollision, MultiloginCollisionResolution, MultiLoginConflict, MultiLoginConflictResolution,
      AddCredentialError, GuildAction, GiftingCreate, GiftingDonate, GiftingCollect, ButtonClick,
      LiveOpsTournamentBegin, LiveOpsTournamentBattleEnd, LiveOpsTournamentEnd, AllianceChampionshipEnd,
      SeasonBegin, SeasonBattleEnd, RaidBattleEnd, SeasonEnd, AEPUse, SanctuaryPlaceCreature, SanctuaryEvolve,
      SanctuaryCare, MatchmakingStart, MatchmakingEnd, MarketOpen, StoreItemClicked, IncubatorPreviewOpened,
      IncubatorDinoListPreviewOpened, CampaignModeBegin, CampaignModeEnd, CampaignModeAllMissionsCleared,
      CampaignModeBattleEnd, EmoteMessageSent, ClassDisplayOpened, CollectibleUnlocked, NewsCenterEvent,
      AdRequested, AdCompleted, CampaignAssigned, FtueAssigned, FtueStepStarted, FtueStepCompeted,
      FtueSubStepStarted, GameInteraction, TTETrackBattleEnd, TTETrackBegin, TTETrackEnd, TTEBegin, TTEEnd,
      TTETrackButtonReplay, TteCreatureRevive, IDFAPrompt, WelcomeBackGift, DailyLoginCollect,
      BattlePassExpCollect, BattlePassStart, BattlePassProgress, ClearRecycling, Recycle, PrestigeLevelUp,
      PrestigeUnlock, MilestoneUnlock, OmegaStatsChange, OmegaResetStats, LoginCalendarGiftCollected,
      LoginCalendarStarted, LoginCalendarNewRewardReady, ContextualOfferShown, ContextualOfferPurchase,
      BrawlBegin, BrawlBattleEnd, XsollaPurchase, ConsentStateUpdated, GrowthGuideStart, GrowthGuideComplete,
      GrowthGuideDayActive, GrowthGuideDayComplete, GrowthGuideMissionComplete, FeatureUnlock,
      CollectExpeditionDrone, SendExpeditionDrone, UnlockExpeditionDroneBpSlot,
      CreatureTrackerExpeditionDroneButton, CreatureTrackerExpeditionDroneTabSelected,
      ExpeditionDroneSpeedupByAds, ExpeditionDroneSpeedupByHardcash, ExpeditionDroneFtue,
      CommunityEventsFirstHubEntry, CommunityEventsFinalRewardCollected,
      CommunityEventsMinimumParticipationReached, CommunityEventsContribution, GenericDnaConversion,
      FtciFirstTimePopupSeen, FtciGiftGranted, FtciRewardCollect, FtciLastRewardCollected, IOTBegin, IOTOpen,
      IOTCreatureRevive, IOTReviveNodeComplete, IOTBattleNodeComplete, IOTBossNodeComplete, IOTBattleEnd;

  // Null when left out, as with the events. The key for Level is "pLevel" where LevelUp has
  // "eLevelUp", which keeps properties and events apart in the one flat object they share.
  // PayingUser here is a property to report and has nothing to do with the flag of the same name
  // in TrackingCondition, which selects players.
  Ptr<UserProperty> UserCreationEpoch, UserCreationDate, IsSampleUser, Level, CustomerId, AccountId,
      TotalSpent, FirstPlatform, FirstLoginType, LoginType, PrimaryLoginType, SessionId, UnlockedCreatures,
      LockedCreatures, TrophyBalance, GameName, StoreId, FacebookId, GameCenterId, Language, Arena,
      CurrentArenaOrder, IncubatorUsed, TopAnrena, Experience, ExperienceTotal, NbVerifiedTransaction,
      SessionCount, PlayedDay, HardcashBalance, SoftcashBalance, DartBalance, AppLaunchCount, FTUEResumeCount,
      AppVersion, FirstAppVersion, NetworkReachability, PayingUser, FirstCreatureUnlocked, DeviceModel,
      UserStatus, NotificationActivated, DeviceCount, DeviceOrder, TeamCreatures, BattlePlayed, BattleLost,
      BattleWon, FreeTrialUsed, SubscriptionGiftCollected, NbTimesSubscribed, NbArPhoto, NbArVideo,
      CreatureNames, CreatureRarities, CreatureDnas, CreaturLevel, NumberDroneEnd, NumberGeoObjectOpen,
      GamerId, GamerIdTag, NbSubscription, CurrentSubscriptionSubContext, BalancingVersion, TodaySessionCount,
      NbFriends, FriendsAccountIds, ScriptingDefineSymbolsForGroup, AdditionalDefines, Compiler,
      Configuration, NbAchievements, NbAchievementsUnlocked, NbAchievementsInProgress,
      PlayerCurrentAchievementId, NbPVEChallenge, NbPVEChallengeBattlePlayed, BatterySaveMode,
      LocationProviders, SettingMusic, SettingSoundEffect, NbScentCapsulesActivated, BalanceScentCapsules,
      ScentCapsuleName, NbDailyBattleIncubators, PlayerTimeDuration, GuildStatus, GuildId, GuildName,
      NbGuildMember, GuildMemberIds, GuildType, NbrGiftCreated, NbrDonationMade, IsCheater,
      NbDailyMissionCompleted, TotalDailyMissionTrackPp, TotalDailyMissionDnaTrackPp,
      TotalDailyMissionGeoTrackPp, TotalDailyMissionBattleTrackPp, NbMessageSent, CurrentGuildMissionTier,
      DiagonalScreenSize, NbLotParticipated, NbLotBattlePlayed, CreatureAttributesTiers, BalanceAEPHealth,
      BalanceAEPAttack, BalanceAEPSpeed, BalanceAEPHealthResetToken, BalanceAEPAttackResetToken,
      BalanceAEPSpeedResetToken, SanctuaryNbcreaturesplaced, BalanceCaringFood, BalanceCaringPlay,
      BalanceCaringInteraction, SanctuaryNbCareAction, CurrentSeasonHighScore, CurrentSeason, DroneSetting,
      NbUnlockedEmotes, NbLockedEmotes, UnlockedEmoteIds, EmoteDeck, AdParticipation, PellithClub,
      NbUnlockedTitles, NbLockedTitles, UnlockedTitleNames, UnlockedTitleGuids, PlayerCurrentTitleName,
      PlayerCurrentTitleGuid, PlayerCurrentBadgeName, PlayerCurrentBadgeGuid, FtueDataId, FtueMainStepStarted,
      FtueMainStepName, FtueSubStepName, FtueCompleted, IdfaAllowed, NativeIdfaStatus, CurrentIdfaStage,
      NumberIdfaPromptsReceived, SkAdNConversionValue, MentorId, RecruitIds, NumberRecruitsRemoved,
      BookMarkListSize, ReturnerPassVip, ReturnerPassNode, ReturnerPassStart, CurrentBattlePassNode,
      BattlePassExp, CurrentBattlePassSeasonName, BattlePassPremiumUser, BattlePassPaidTrackUser;

  void Describe(Fields& fields) override;

 private:
  // Takes the same Fields as Describe, so what it describes belongs to this record: in the data
  // the events lie beside "geo" and aren't nested in an object of their own.
  void DescribeEvents(Fields& fields);
  void DescribeUserProperties(Fields& fields);
};
using TrackingConfigurationWrapper = AuthoredObjectWrapper<TrackingConfiguration>;

}  // namespace Zal
