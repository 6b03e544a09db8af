#include "ui/widgets/badges/call_to_action_helper.h"

#include "core/util/localize.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/social/emote_data.h"
#include "events/creature_sheet_events.h"
#include "session/player/player_save.h"
#include "session/time/time_util.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"

namespace Zal {

namespace {

using Id = CallToActionId;
using Flag = CallToAction::InteractionType;
using Level = CallToAction::LevelType;

constexpr const char *EVOLVE = "_evolve", *UNLOCK = "_unlock", *COLLECTABLE = "_collectable",
                     *RETURNING = "_returningSanctuary", *FOR_COLLECTION_BUTTON = "_ctaForCollectionButton",
                     *FOR_ROSTER_TOGGLES = "_ctaForRosterToggles", *FOR_TAB = "_ctaForTab",
                     *FOR_BUTTONS = "_ctaForButtons";
constexpr const char *RECYCLING = "recycling", *CAMPAIGN_PLAY_REMINDER = "campaign_play_reminder",
                     *PVP_PLAY_REMINDER = "pvp_play_reminder";

void File(const std::string& key, Id id, Flag flag, Level level, std::string message = "") {
  CallToActionDispatcher::Instance().Dispatch({std::move(id), flag, level, std::move(message), key});
}

std::string KeyOverSocialTab(const std::string& key) { return key + "_tab"; }

// Until he goes there, where it has a badge of its own.
void ShowOverSocialTab(const std::string& key, const char* locId) {
  File(KeyOverSocialTab(key), Id::Guild, Flag::Clear, Level::Special, Localize(locId));
}

// Something to collect that is either there or not.
void Show(const std::string& key, Id id, bool isReady) {
  if (isReady)
    File(key, std::move(id), Flag::Nothing, Level::Collectable);
  else
    CallToActionHelper::ClearMessage(key);
}

std::string KeyOfMessage(int64_t messageId) { return std::to_string(messageId) + "_message"; }

// What a creature can do is shown on the collection's tab and on the button that opens it.
void FileForCreature(const std::string& key, Level level) {
  File(key + FOR_ROSTER_TOGGLES, Id::CreatureRoster, Flag::Nothing, level);
  File(key + FOR_COLLECTION_BUTTON, Id::Roster, Flag::Clear, level);
}
void RemoveForCreature(const std::string& key) {
  CallToActionHelper::ClearMessage(key + FOR_ROSTER_TOGGLES);
  CallToActionHelper::ClearMessage(key + FOR_COLLECTION_BUTTON);
}

std::string KeyOfChapter(const std::string& chapterGuid, const std::string& missionGuid) {
  return "CMission_" + chapterGuid + "_" + missionGuid;
}
std::string KeyOfDrone(const std::string& creatureId) {
  return "expedition_drone_ready_to_collect_" + creatureId;
}

}  // namespace

// --- What there is

int32_t CallToActionHelper::GetUnreadCount(IdType category) {
  const auto isInCategory = [category](const CallToAction& action) { return action.Id.Id == category; };
  return static_cast<int32_t>(CallToActionDispatcher::Instance().Find(isInCategory).size());
}

bool CallToActionHelper::HasUnreadOfLevel(IdType category, LevelType level) {
  const auto matches = [category, level](const CallToAction& action) {
    return action.Id.Id == category && action.Level == level;
  };
  return !CallToActionDispatcher::Instance().Find(matches).empty();
}

void CallToActionHelper::ClearCategory(IdType category) {
  CallToActionDispatcher& dispatcher = CallToActionDispatcher::Instance();
  dispatcher.Remove(
      dispatcher.Find([category](const CallToAction& action) { return action.Id.Id == category; }));
}

void CallToActionHelper::ClearCategoryOfLevel(IdType category, LevelType level) {
  CallToActionDispatcher& dispatcher = CallToActionDispatcher::Instance();
  dispatcher.Remove(dispatcher.Find([category, level](const CallToAction& action) {
    return action.Id.Id == category && action.Level == level;
  }));
}

void CallToActionHelper::ClearMessage(const std::string& id) {
  CallToActionDispatcher::Instance().RemoveKey(id);
}

// --- The collection

void CallToActionHelper::DispatchEvolveCreature(const Creature& creature) {
  FileForCreature(creature.CreatureDataId + EVOLVE, Level::CallToAction);
}
void CallToActionHelper::RemoveEvolveCreature(const Creature& creature) {
  RemoveForCreature(creature.CreatureDataId + EVOLVE);
}
void CallToActionHelper::DispatchUnlockCreature(const Creature& creature) {
  FileForCreature(creature.CreatureDataId + UNLOCK, Level::Collectable);
}
void CallToActionHelper::RemoveUnlockCreature(const Creature& creature) {
  RemoveForCreature(creature.CreatureDataId + UNLOCK);
}

void CallToActionHelper::DispatchReturningSanctuaryCreature(const std::string& creatureId) {
  File(creatureId + RETURNING, Id::Roster, Flag::Nothing, Level::Collectable);
}
void CallToActionHelper::RemoveReturningSanctuaryCreature(const std::string& creatureId) {
  ClearMessage(creatureId + RETURNING);
}

void CallToActionHelper::DispatchNewCollectible(const CollectibleTypeData& collectible) {
  if (const auto* const emote = dynamic_cast<const EmoteData*>(&collectible)) {
    if (emote->TypeEmote == TypeEmote::Image) DispatchNewEmoteUnlocked(*emote);
  } else if (const auto* const skin = dynamic_cast<const CreatureSkinData*>(&collectible)) {
    DispatchNewSkinUnlocked(*skin);
    EventDelegate::FireDisplayCTANewSkinEvent(skin->Id, true);
  }
}

void CallToActionHelper::DispatchNewEmoteUnlocked(const EmoteData& emote) {
  const bool willBeSeen =
      Navigation_Persistent_Datas::Instance().CollectibleTeamTabToOpen == CollectibleTeamTab::MyEmotes;
  if (!willBeSeen) File(emote.Id + FOR_ROSTER_TOGGLES, Id::EmoteRoster, Flag::Clear, Level::CallToAction);
  File(emote.Id + FOR_COLLECTION_BUTTON, Id::Roster, Flag::Clear, Level::Collectable);
}

void CallToActionHelper::DispatchNewSkinUnlocked(const CreatureSkinData& skin) {
  File(skin.Id, Id::SkinRoster, Flag::Nothing, Level::CallToAction);
  File(skin.Id, Id::Roster, Flag::Nothing, Level::Collectable);
}

void CallToActionHelper::DispatchCreatureDiscount() {
  File(CREATURE_DISCOUNT_BANNER, Id::Roster, Flag::Clear, Level::Special);
}

void CallToActionHelper::DispatchRecycling() {
  File(RECYCLING, Id::Recycle, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::RemoveRecycling() { ClearMessage(RECYCLING); }

// --- Battles and the campaign

void CallToActionHelper::DispatchSeasonalTournament(const std::string& trackingId) {
  File(trackingId, Id::Battle, Flag::Clear, Level::Special, Localize("IDS_SEASON_BANNER"));
}
void CallToActionHelper::DispatchLiveopsTournament(const std::string& trackingId) {
  File(trackingId, Id::LiveopsTournament, Flag::Nothing, Level::Collectable);
}

void CallToActionHelper::DispatchChapterHasNewMissions(const std::string& chapterGuid,
                                                       const std::string& missionGuid) {
  File(KeyOfChapter(chapterGuid, missionGuid), {Id::CampaignMission, chapterGuid}, Flag::Nothing,
       Level::Collectable);
}
void CallToActionHelper::RemoveChapterHasNewMissions(const std::string& chapterGuid,
                                                     const std::string& missionGuid) {
  ClearMessage(KeyOfChapter(chapterGuid, missionGuid));
}

void CallToActionHelper::DispatchCampaignTabAlert(const std::string& id) {
  File("CAlert_" + id, Id::CampaignAlert, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::RemoveCampaignTabAlert(const std::string& id) { ClearMessage("CAlert_" + id); }

void CallToActionHelper::DispatchCampaignShortcutBanner() {
  File(BACK_TO_CAMPAIGN_BANNER, Id::Battle, Flag::Nothing, Level::Special);
}
void CallToActionHelper::DispatchBottomBarPvpIncubCostReducBanner() {
  File(BOTTOM_BAR_PVP_INCUB_COST_REDUC_BANNER, Id::Battle, Flag::Clear, Level::Special);
}

void CallToActionHelper::DispatchCampaignPlayReminder() {
  File(CAMPAIGN_PLAY_REMINDER, Id::CampaignPlayReminder, Flag::Nothing, Level::Info);
}
void CallToActionHelper::RemoveCampaignPlayReminder() { ClearMessage(CAMPAIGN_PLAY_REMINDER); }
void CallToActionHelper::DispatchPvpPlayReminder() {
  File(PVP_PLAY_REMINDER, Id::PvpPlayReminder, Flag::Nothing, Level::Info);
}
void CallToActionHelper::RemovePvpPlayReminder() { ClearMessage(PVP_PLAY_REMINDER); }

// --- News, mail and the store

void CallToActionHelper::DispatchNewsCenterItem(const Orvex::GlimraEvent& item) {
  if (PlayerSawEventWithStart(item.Actual.UtcBeginAt)) return;
  File(item.TrackingId, Id::NewsCenter, Flag::Clear, Level::Info);
}

bool CallToActionHelper::PlayerSawEventWithStart(Orvex::DateTime startTime) {
  int64_t& latest = Navigation_Persistent_Datas::Instance().LatestNews;
  latest = std::max(latest, startTime.ToUnixSeconds());
  return startTime.ToUnixSeconds() <= PlayerSave::Instance().PlayerStatus->LastSeenNewsTab;
}

void CallToActionHelper::DispatchNewsCenterBaseEventNotification(const std::string& trackingId) {
  File(trackingId, Id::NewsCenter2, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::RemoveMessage(int64_t messageId) { ClearMessage(KeyOfMessage(messageId)); }

void CallToActionHelper::DispatchMessage(int64_t messageId, bool hasCollectable) {
  File(KeyOfMessage(messageId), Id::MessageCenter, Flag::Clear,
       hasCollectable ? Level::Collectable : Level::CallToAction);
}
void CallToActionHelper::DispatchSpecialOffer(const Orvex::GlimraEvent& offer) {
  File(offer.TrackingId, Id::Store, Flag::Clear, Level::Special, Localize("IDS_STORE_SPECIAL_OFFER"));
}

// --- Friends and alliances

void CallToActionHelper::DispatchSocialMessage(const std::string& messageId, IdType category,
                                               LevelType level) {
  File(messageId, category, Flag::Nothing, level);
}
void CallToActionHelper::DispatchClearSocialMessage(const std::string& messageId, IdType category,
                                                    LevelType level) {
  File(messageId, category, Flag::Clear, level);
}
void CallToActionHelper::DispatchLobbyChatMessage(const std::string& messageId, IdType category) {
  File(messageId, category, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::DispatchGuildDonation(const std::string& messageId) {
  File(messageId + std::to_string(TimeUtil::GetCurrentTime()), Id::GuildDonation, Flag::Nothing,
       Level::CallToAction);
}
void CallToActionHelper::DispatchNewGuildMission(const std::string& missionTitle) {
  File(missionTitle, Id::GuildMissions, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::DispatchCompletedGuildMission(const std::string& missionTitle) {
  File(missionTitle + COLLECTABLE, Id::GuildMissions, Flag::Nothing, Level::Collectable);
}
void CallToActionHelper::DispatchSharedSanctuary(const std::string& placeId) {
  File(placeId, Id::SharedSanctuary, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::DispatchWeeklyDnaRequestBanner() {
  File(WEEKLY_DNA_REQUEST_BANNER, Id::WeeklyDnaRequest, Flag::Clear, Level::Special);
  ShowOverSocialTab(WEEKLY_DNA_REQUEST_BANNER, "IDS_DNA_OF_THE_WEEK");
}
void CallToActionHelper::DispatchWeeklyDnaRequestCollectBanner(const std::string& messageId) {
  File(messageId, Id::WeeklyDnaRequest, Flag::Clear, Level::Special);
  ShowOverSocialTab(messageId, "IDS_COLLECT_DNA");
}
void CallToActionHelper::RemoveWeeklyDnaRequestBanner(const std::string& messageId) {
  ClearMessage(messageId);
  ClearMessage(KeyOverSocialTab(messageId));
}
void CallToActionHelper::DispatchSocialGiftRequestAvailable() {
  File("socialGiftRequestBadgeCTA", Id::WeeklyDnaRequest, Flag::Clear, Level::CallToAction);
}
void CallToActionHelper::DispatchAllianceChampionshipReward(const std::string& trackingId) {
  File(trackingId, Id::ChampionshipReward, Flag::Nothing, Level::Collectable);
}

// --- Missions, the battle pass, achievements, events

void CallToActionHelper::DispatchNewMission(const std::string& missionId) {
  File(missionId, Id::MissionV2Tab, Flag::Clear, Level::CallToAction);
  File(missionId, Id::MissionV2BattlePassButton, Flag::Clear, Level::CallToAction);
}
void CallToActionHelper::RemoveNewMissionsCTA() {
  ClearCategoryOfLevel(Id::MissionV2BattlePassButton, Level::CallToAction);
  ClearCategoryOfLevel(Id::MissionV2Tab, Level::CallToAction);
}

void CallToActionHelper::DispatchMissionReadyToCollect(const std::string& missionId) {
  File(missionId + COLLECTABLE + FOR_TAB, Id::MissionV2Tab, Flag::Nothing, Level::Collectable);
  File(missionId + COLLECTABLE + FOR_BUTTONS, Id::MissionV2BattlePassButton, Flag::Nothing,
       Level::Collectable);
}
void CallToActionHelper::RemoveMissionReadyToCollect(const std::string& missionId) {
  ClearMessage(missionId + COLLECTABLE + FOR_TAB);
  ClearMessage(missionId + COLLECTABLE + FOR_BUTTONS);
}
void CallToActionHelper::RemoveAllMissionReadyToCollect() {
  ClearCategoryOfLevel(Id::MissionV2BattlePassButton, Level::Collectable);
  ClearCategoryOfLevel(Id::MissionV2Tab, Level::Collectable);
}

void CallToActionHelper::DispatchNewBattlePass(const std::string& eventId) {
  File(eventId, Id::BattlePassTab, Flag::Clear, Level::CallToAction);
}
void CallToActionHelper::RemoveNewBattlePassCTA() {
  ClearCategoryOfLevel(Id::BattlePassTab, Level::CallToAction);
}
void CallToActionHelper::DispatchBattlePassRewardToCollect(const std::string& rewardId) {
  File(rewardId + COLLECTABLE, Id::BattlePassReward, Flag::Nothing, Level::Collectable);
}
void CallToActionHelper::RemoveBattlePassRewardCTA(const std::string& rewardId) {
  ClearMessage(rewardId + COLLECTABLE);
}
void CallToActionHelper::DispatchPremiumPassAvailable() {
  File("PremiumPassAvailable", Id::BattlePassPaidTrack, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::RemovePremiumPassAvailableCTA() {
  ClearCategoryOfLevel(Id::BattlePassPaidTrack, Level::CallToAction);
}

void CallToActionHelper::DispatchAchievementClaimable(const std::string& achievementGroupGuid) {
  File(achievementGroupGuid, Id::ClaimableAchievement, Flag::Nothing, Level::Collectable);
}
void CallToActionHelper::DispatchCommunityEventCTA(const std::string& guid, IdType category,
                                                   InteractionType interaction, LevelType level) {
  File(guid, category, interaction, level);
}
void CallToActionHelper::DispatchWelcomeBackItemToCollect(const std::string& trackingId) {
  File(trackingId, Id::WelcomeBackFreeItemToCollect, Flag::Nothing, Level::Collectable);
}
void CallToActionHelper::DispatchWelcomeBackReturnerPass(const std::string& trackingId) {
  File(trackingId, Id::WelcomeBackReturnerPass, Flag::Nothing, Level::Collectable);
}

// --- Gifts and rewards that wait

void CallToActionHelper::ShowDailyGift(bool isReady) { Show("DailyGift", Id::DailyGift, isReady); }
void CallToActionHelper::ShowLoginCalendar(bool isReady) {
  Show("LoginCalendar", Id::LoginCalendar, isReady);
}

void CallToActionHelper::ShowTabOfLoginCalendar(const std::string& trackingId, bool isReady) {
  Show("LoginCalendar" + trackingId, {Id::LoginCalendar, trackingId}, isReady);
}

void CallToActionHelper::ShowFreeStoreItem(bool isReady) { Show("FreeStoreItem", Id::Store, isReady); }
void CallToActionHelper::ShowPurchaseGift(bool isReady) { Show("PurchaseGift", Id::Ftci, isReady); }

void CallToActionHelper::ShowGrowthGuideReward(bool isReady) {
  Show("GrowthGuide", Id::GrowthGuide, isReady);
}

// --- The tracker of creatures and its drones

void CallToActionHelper::DispatchCreatureTrackerFeatureUnlocked() {
  File("creature_tracker_unlock", Id::CreatureTracker, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::DispatchCreatureTrackerCreatureRemoved() {
  File("creature_tracker_removed", Id::CreatureTracker, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::DispatchCreatureTrackerSlotLevelReached(int32_t slotIndex) {
  File("creature_tracker_slot_" + std::to_string(slotIndex), Id::CreatureTracker, Flag::Nothing,
       Level::CallToAction);
}
void CallToActionHelper::RemoveCreatureTrackerCtas() {
  ClearCategoryOfLevel(Id::CreatureTracker, Level::CallToAction);
}

void CallToActionHelper::DispatchExpeditionDroneFeatureUnlockedCta() {
  File(EXPEDITION_DRONE_UNLOCKED_CTA, Id::ExpeditionDrone, Flag::Nothing, Level::CallToAction);
}
void CallToActionHelper::DispatchExpeditionDroneReadyToCollectCta(const std::string& creatureId) {
  File(KeyOfDrone(creatureId), Id::ExpeditionDrone, Flag::Nothing, Level::Collectable);
}
void CallToActionHelper::RemoveExpeditionDroneReadyToCollectCta(const std::string& creatureId) {
  ClearMessage(KeyOfDrone(creatureId));
}
void CallToActionHelper::DispatchExpeditionDroneEventAlive() {
  File(EXPEDITION_DRONE_EVENT_ALIVE_CTA, Id::ExpeditionDrone, Flag::Clear, Level::CallToAction);
}
void CallToActionHelper::RemoveExpeditionDroneCtas() {
  ClearCategoryOfLevel(Id::ExpeditionDrone, Level::CallToAction);
}

}  // namespace Zal
