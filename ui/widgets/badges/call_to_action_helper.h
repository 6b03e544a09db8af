// What features call when something wants the player's attention, and when it no longer does: an operation
// for each situation, which knows the badges that are to show it. Saying the same twice changes nothing. Main
// thread only.
#pragma once
#include "base/liveops/glimra_event.h"
#include "commands/creatures/creature.h"
#include "data/records/forward.h"
#include "ui/widgets/badges/call_to_action.h"

namespace Zal {

class CallToActionHelper {
 public:
  using IdType = CallToActionId::IdType;
  using InteractionType = CallToAction::InteractionType;
  using LevelType = CallToAction::LevelType;

  // What badges and banners ask for by name
  static constexpr const char* BACK_TO_CAMPAIGN_BANNER = "BackToCampaignBanner";
  static constexpr const char* BOTTOM_BAR_PVP_INCUB_COST_REDUC_BANNER =
      "BottomBarPvpIncubatorCostReductionBanner";
  static constexpr const char* CREATURE_DISCOUNT_BANNER = "CreatureDiscountBanner";
  static constexpr const char* WEEKLY_DNA_REQUEST_BANNER = "weeklyDnaRequestBannerCTA";
  static constexpr const char* EXPEDITION_DRONE_UNLOCKED_CTA = "expedition_drone_unlocked";
  static constexpr const char* EXPEDITION_DRONE_EVENT_ALIVE_CTA = "expedition_drone_event_alive";

  // --- What there is
  static bool HasUnread(IdType category) { return GetUnreadCount(category) > 0; }
  static bool HasUnreadOfLevel(IdType category, LevelType level);
  static int32_t GetUnreadCount(IdType category);
  static void ClearCategory(IdType category);
  static void ClearCategoryOfLevel(IdType category, LevelType level);
  static void ClearMessage(const std::string& id);

  // --- The collection
  static void DispatchEvolveCreature(const Creature& creature);
  static void RemoveEvolveCreature(const Creature& creature);
  static void DispatchUnlockCreature(const Creature& creature);
  static void RemoveUnlockCreature(const Creature& creature);
  static void DispatchReturningSanctuaryCreature(const std::string& creatureId);
  static void RemoveReturningSanctuaryCreature(const std::string& creatureId);
  // For a skin, or an emote that is a picture; other collectibles have no badges.
  static void DispatchNewCollectible(const CollectibleTypeData& collectible);
  static void DispatchNewEmoteUnlocked(const EmoteData& emote);
  static void DispatchNewSkinUnlocked(const CreatureSkinData& skin);
  static void DispatchCreatureDiscount();
  static void RemoveCreatureDiscount() { ClearMessage(CREATURE_DISCOUNT_BANNER); }
  static void DispatchRecycling();
  static void RemoveRecycling();

  // --- Battles and the campaign
  static void DispatchSeasonalTournament(const std::string& trackingId);
  static void RemoveSeasonalTournament(const std::string& trackingId) { ClearMessage(trackingId); }
  static void DispatchLiveopsTournament(const std::string& trackingId);
  static void RemoveLiveopsTournament(const std::string& trackingId) { ClearMessage(trackingId); }
  static void DispatchChapterHasNewMissions(const std::string& chapterGuid, const std::string& missionGuid);
  static void RemoveChapterHasNewMissions(const std::string& chapterGuid, const std::string& missionGuid);
  static void DispatchCampaignTabAlert(const std::string& id);
  static void RemoveCampaignTabAlert(const std::string& id);
  static void DispatchCampaignShortcutBanner();
  static void RemoveCampaignShortcutBanner() { ClearMessage(BACK_TO_CAMPAIGN_BANNER); }
  static void DispatchBottomBarPvpIncubCostReducBanner();
  static void RemoveBottomBarPvpIncubCostReducBanner() {
    ClearMessage(BOTTOM_BAR_PVP_INCUB_COST_REDUC_BANNER);
  }
  static void DispatchCampaignPlayReminder();
  static void RemoveCampaignPlayReminder();
  static void DispatchPvpPlayReminder();
  static void RemovePvpPlayReminder();

  // --- News, mail and the store
  // Unless the player has looked at the news since the event began.
  static void DispatchNewsCenterItem(const Orvex::GlimraEvent& item);
  // Also remembers the start when it is the latest one (LatestNews).
  static bool PlayerSawEventWithStart(Orvex::DateTime startTime);
  static void DispatchNewsCenterBaseEventNotification(const std::string& trackingId);
  static void RemoveNewsCenterBaseEventNotification(const std::string& trackingId) {
    ClearMessage(trackingId);
  }
  static void DispatchMessage(int64_t messageId, bool hasCollectable);
  static void RemoveMessage(int64_t messageId);
  static void DispatchSpecialOffer(const Orvex::GlimraEvent& offer);

  // --- Friends and alliances. Their features choose the category.
  static void DispatchSocialMessage(const std::string& messageId, IdType category, LevelType level);
  // Goes when the player looks.
  static void DispatchClearSocialMessage(const std::string& messageId, IdType category, LevelType level);
  static void RemoveSocialMessage(const std::string& messageId) { ClearMessage(messageId); }
  static void DispatchLobbyChatMessage(const std::string& messageId, IdType category);
  static void RemoveLobbyChatMessage(const std::string& messageId) { ClearMessage(messageId); }
  // Each call counts.
  static void DispatchGuildDonation(const std::string& messageId);
  static void DispatchNewGuildMission(const std::string& missionTitle);
  static void DispatchCompletedGuildMission(const std::string& missionTitle);
  static void DispatchSharedSanctuary(const std::string& placeId);
  static void DispatchWeeklyDnaRequestBanner();
  static void DispatchWeeklyDnaRequestCollectBanner(const std::string& messageId);
  // Either of the two, also over the tab.
  static void RemoveWeeklyDnaRequestBanner(const std::string& messageId = WEEKLY_DNA_REQUEST_BANNER);
  static void DispatchSocialGiftRequestAvailable();
  static void DispatchAllianceChampionshipReward(const std::string& trackingId);

  // --- Missions, the battle pass, achievements, events
  static void DispatchNewMission(const std::string& missionId);
  static void RemoveNewMissionsCTA();
  static void DispatchMissionReadyToCollect(const std::string& missionId);
  static void RemoveMissionReadyToCollect(const std::string& missionId);
  static void RemoveAllMissionReadyToCollect();
  static void DispatchNewBattlePass(const std::string& eventId);
  static void RemoveNewBattlePassCTA();
  static void DispatchBattlePassRewardToCollect(const std::string& rewardId);
  static void RemoveBattlePassRewardCTA(const std::string& rewardId);
  static void DispatchPremiumPassAvailable();
  static void RemovePremiumPassAvailableCTA();
  static void DispatchAchievementClaimable(const std::string& achievementGroupGuid);
  static void RemoveAchievementClaimable(const std::string& groupGuid) { ClearMessage(groupGuid); }
  static void DispatchCommunityEventCTA(const std::string& guid, IdType category, InteractionType interaction,
                                        LevelType level);
  static void RemoveCommunityEventCTA(IdType category, LevelType level) {
    ClearCategoryOfLevel(category, level);
  }
  static void DispatchWelcomeBackItemToCollect(const std::string& trackingId);
  static void RemoveWelcomeBackItemToCollect(const std::string& trackingId) { ClearMessage(trackingId); }
  static void DispatchWelcomeBackReturnerPass(const std::string& trackingId);
  static void RemoveWelcomeBackReturnerPass(const std::string& trackingId) { ClearMessage(trackingId); }

  // --- Gifts and rewards that wait
  static void ShowDailyGift(bool isReady);
  static void ShowLoginCalendar(bool isReady);
  // On the tab of one of several: badges for the category with its tracking id.
  static void ShowTabOfLoginCalendar(const std::string& trackingId, bool isReady);
  static void ShowPurchaseGift(bool isReady);
  static void ShowFreeStoreItem(bool isReady);
  static void ShowGrowthGuideReward(bool isReady);

  // --- The tracker of creatures and its drones
  static void DispatchCreatureTrackerFeatureUnlocked();
  static void DispatchCreatureTrackerCreatureRemoved();
  static void DispatchCreatureTrackerSlotLevelReached(int32_t slotIndex);
  static void RemoveCreatureTrackerCtas();
  static void DispatchExpeditionDroneFeatureUnlockedCta();
  static void RemoveExpeditionDroneFeatureUnlockedCta() { ClearMessage(EXPEDITION_DRONE_UNLOCKED_CTA); }
  static void DispatchExpeditionDroneReadyToCollectCta(const std::string& creatureId);
  static void RemoveExpeditionDroneReadyToCollectCta(const std::string& creatureId);
  static void DispatchExpeditionDroneEventAlive();
  static void RemoveExpeditionDroneCtas();
};

}  // namespace Zal
