// Results of the developers' commands on the game server.
#pragma once
#include "commands/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "map/forward.h"
#include "social/forward.h"

namespace Zal::EventDelegate {

// --- Battles
using CheatDeckRetrievedHandler = Handler<const Ptr<Cheat_GetDeck_Response>&>;
extern Event<CheatDeckRetrievedHandler> CheatDeckRetrieved;
inline void FireCheatDeckRetrieved(const Ptr<Cheat_GetDeck_Response>& response) {
  CheatDeckRetrieved.Raise(response);
}

using SetCheatDeckHandler = Handler<>;
extern Event<SetCheatDeckHandler> SetCheatDeck;
inline void OnSetCheatDeck() { SetCheatDeck.Raise(); }

using CheatSetAbilitiesHandler = Handler<const std::string&, const std::vector<int64_t>&>;
extern Event<CheatSetAbilitiesHandler> OnCheatSetAbilitiesDone;
inline void FireCheatSetAbilitiesDone(const std::string& result,
                                      const std::vector<int64_t>& invalidAbilityPlayers) {
  OnCheatSetAbilitiesDone.Raise(result, invalidAbilityPlayers);
}

using CheatSetCombatMultiplierHandler = Handler<const std::string&>;
extern Event<CheatSetCombatMultiplierHandler> CheatSetCombatMultiplierEvent;
inline void FireSetCombatMultiplier(const std::string& result) {
  CheatSetCombatMultiplierEvent.Raise(result);
}

using CheatSetSpeedTieHandler = Handler<const std::string&>;
extern Event<CheatSetSpeedTieHandler> CheatSetSpeedTieEvent;
inline void FireSetSpeedTie(const std::string& result) { CheatSetSpeedTieEvent.Raise(result); }

using CheatEndMatchHandler = Handler<>;
extern Event<CheatEndMatchHandler> CheatEndMatch;
inline void OnCheatEndMatch() { CheatEndMatch.Raise(); }

// --- Creatures
using DebugDiscoverCreatureHandler = Handler<const Ptr<DebugDiscoverCreature_Response>&>;
extern Event<DebugDiscoverCreatureHandler> DebugDiscoverCreature;
inline void OnDebugDiscoverCreature(const Ptr<DebugDiscoverCreature_Response>& response) {
  DebugDiscoverCreature.Raise(response);
}

using DebugCreatureUnlockedHandler = Handler<>;
extern Event<DebugCreatureUnlockedHandler> DebugCreatureUnlockedEvent;
inline void FireDebugCreatureUnlockedEvent() { DebugCreatureUnlockedEvent.Raise(); }

using DebugRemoveCreatureHandler = Handler<const Ptr<DebugRemoveCreature_Response>&>;
extern Event<DebugRemoveCreatureHandler> DebugRemoveCreature;
inline void OnRemoveCreature(const Ptr<DebugRemoveCreature_Response>& response) {
  DebugRemoveCreature.Raise(response);
}

using DebugSetCreatureLvlHandler = Handler<const Ptr<DebugSetCreatureLvl_Response>&>;
extern Event<DebugSetCreatureLvlHandler> DebugSetCreatureLvl;
inline void OnDebugSetCreatureLvl(const Ptr<DebugSetCreatureLvl_Response>& response) {
  DebugSetCreatureLvl.Raise(response);
}

using DebugSetAEPTierLevelHandler = Handler<const Ptr<Creature>&>;
extern Event<DebugSetAEPTierLevelHandler> DebugSetAEPTierLevel;
inline void FireSetAEPTierLevel(const Ptr<Creature>& creature) { DebugSetAEPTierLevel.Raise(creature); }

using DebugRemoveAEPFromCreatureHandler = Handler<const Ptr<Creature>&>;
extern Event<DebugRemoveAEPFromCreatureHandler> DebugRemoveAEPFromCreature;
inline void FireDebugRemoveAEPFromCreature(const Ptr<Creature>& creature) {
  DebugRemoveAEPFromCreature.Raise(creature);
}

using DebugBypassCreatureReleaseDateHandler = Handler<bool>;
extern Event<DebugBypassCreatureReleaseDateHandler> DebugBypassCreatureReleaseDateEvent;
inline void OnDebugBypassCreatureReleaseDate(bool bypassEnabled) {
  DebugBypassCreatureReleaseDateEvent.Raise(bypassEnabled);
}

// --- The player's profile
using CheatBrawlTrophiesChangedHandler = Handler<>;
extern Event<CheatBrawlTrophiesChangedHandler> CheatBrawlTrophiesChangedEvent;
inline void FireCheatBrawlTrophiesChangedEvent() { CheatBrawlTrophiesChangedEvent.Raise(); }

using CheatWinLossDrawRecordChangedHandler = Handler<>;
extern Event<CheatWinLossDrawRecordChangedHandler> CheatWinLossDrawRecordChangedEvent;
inline void FireCheatWinLossDrawRecordChangedEvent() { CheatWinLossDrawRecordChangedEvent.Raise(); }

using CheatLastPlayedTimestampsChangedHandler = Handler<>;
extern Event<CheatLastPlayedTimestampsChangedHandler> CheatLastPlayedTimestampsChangedEvent;
inline void FireCheatLastPlayedTimestampsChangedEvent() { CheatLastPlayedTimestampsChangedEvent.Raise(); }

using CheatAchievementV2ProgressChangedHandler =
    Handler<const Dictionary<std::string, Ptr<AchievementV2Progress>>&>;
extern Event<CheatAchievementV2ProgressChangedHandler> CheatAchievementV2ProgressChanged;
inline void FireCheatAchievementV2ProgressChanged(
    const Dictionary<std::string, Ptr<AchievementV2Progress>>& achievements) {
  CheatAchievementV2ProgressChanged.Raise(achievements);
}

using DebugDroneHighScoreChangedHandler = Handler<>;
extern Event<DebugDroneHighScoreChangedHandler> DebugDroneHighScoreChangedEvent;
inline void FireDebugDroneHighScoreChangedEvent() { DebugDroneHighScoreChangedEvent.Raise(); }

// --- Expeditions
using CheatAccelerateExpeditionDroneHandler = Handler<const Ptr<ExpeditionDroneRecord>&>;
extern Event<CheatAccelerateExpeditionDroneHandler> CheatAccelerateExpeditionDroneEvent;
inline void FireCheatAccelerateExpeditionDroneEvent(const Ptr<ExpeditionDroneRecord>& record) {
  CheatAccelerateExpeditionDroneEvent.Raise(record);
}

using CheatResetEdTrainingDoneHandler = Handler<>;
extern Event<CheatResetEdTrainingDoneHandler> CheatResetEdTrainingDoneEvent;
inline void FireCheatResetEdTrainingDoneEvent() { CheatResetEdTrainingDoneEvent.Raise(); }

using CheatResetSessionWithoutMercyCountHandler = Handler<>;
extern Event<CheatResetSessionWithoutMercyCountHandler> CheatResetSessionWithoutMercyCountEvent;
inline void FireCheatResetSessionWithoutMercyCountEvent() { CheatResetSessionWithoutMercyCountEvent.Raise(); }

// --- The campaign, tours and the trial isles
using SetCampaignProgressionReceivedHandler = Handler<>;
extern Event<SetCampaignProgressionReceivedHandler> SetCampaignProgressionReceivedEvent;
inline void FireSetCampaignProgressionReceivedEvent() { SetCampaignProgressionReceivedEvent.Raise(); }

using SetCompleteSpecialObjectivesHandler = Handler<>;
extern Event<SetCompleteSpecialObjectivesHandler> SetCompleteSpecialObjectives;
inline void FireSetCompleteSpecialObjectives() { SetCompleteSpecialObjectives.Raise(); }

using ResetSpecialObjectivesHandler = Handler<>;
extern Event<ResetSpecialObjectivesHandler> ResetSpecialObjectives;
inline void FireResetSpecialObjectives() { ResetSpecialObjectives.Raise(); }

using CheatCompleteCampaignSpecialObjectivesHandler = Handler<const std::string&>;
extern Event<CheatCompleteCampaignSpecialObjectivesHandler> CheatCompleteCampaignSpecialObjectives;
inline void FireCheatCompleteCampaignSpecialObjectives(const std::string& result) {
  CheatCompleteCampaignSpecialObjectives.Raise(result);
}

using CheatResetTourCompletionCountHandler = Handler<>;
extern Event<CheatResetTourCompletionCountHandler> CheatResetTourCompletionCountEvent;
inline void FireCheatResetTourCompletionCountEvent() { CheatResetTourCompletionCountEvent.Raise(); }

using CheatResetTourReplayBoughtCountHandler = Handler<>;
extern Event<CheatResetTourReplayBoughtCountHandler> CheatResetTourReplayBoughtCountEvent;
inline void FireCheatResetTourReplayBoughtCountEvent() { CheatResetTourReplayBoughtCountEvent.Raise(); }

using CheatUpdateTourHpStateHandler = Handler<const Ptr<TourSave>&, bool>;
extern Event<CheatUpdateTourHpStateHandler> CheatUpdateTourHpStateEvent;
inline void FireCheatUpdateTourHpStateEvent(const Ptr<TourSave>& save, bool isOpponentCreature) {
  CheatUpdateTourHpStateEvent.Raise(save, isOpponentCreature);
}

using CheatUpdateTourNodeProgressHandler = Handler<const Ptr<TourSave>&>;
extern Event<CheatUpdateTourNodeProgressHandler> CheatUpdateTourNodeProgressEvent;
inline void FireCheatUpdateTourNodeProgressEvent(const Ptr<TourSave>& save) {
  CheatUpdateTourNodeProgressEvent.Raise(save);
}

using CheatUpdateIOTSaveHandler = Handler<const Ptr<IOTSave>&>;
extern Event<CheatUpdateIOTSaveHandler> CheatUpdateIOTSaveEvent;
inline void FireCheatUpdateIOTSaveEvent(const Ptr<IOTSave>& save) { CheatUpdateIOTSaveEvent.Raise(save); }

using CheatIOTResetTicketHandler = Handler<>;
extern Event<CheatIOTResetTicketHandler> CheatIOTResetTicketEvent;
inline void FireCheatIOTResetTicketEvent() { CheatIOTResetTicketEvent.Raise(); }

// --- Live events, offers and the store
using CheatCommunityEventsProgressUpdatedHandler = Handler<const std::string&>;
extern Event<CheatCommunityEventsProgressUpdatedHandler> CheatCommunityEventsProgressUpdated;
inline void FireCheatCommunityEventsProgressUpdated(const std::string& counterUniqueId) {
  CheatCommunityEventsProgressUpdated.Raise(counterUniqueId);
}

using ContextualOfferResetHandler = Handler<bool, bool>;
extern Event<ContextualOfferResetHandler> ContextualOfferReset;
inline void FireContextualOfferReset(bool globalCooldown, bool allOffers) {
  ContextualOfferReset.Raise(globalCooldown, allOffers);
}

using GrowthGuideCheatMissionProgressUpdatedHandler = Handler<const std::string&>;
extern Event<GrowthGuideCheatMissionProgressUpdatedHandler> GrowthGuideCheatMissionProgressUpdatedEvent;
inline void FireGrowthGuideCheatMissionProgressUpdatedEvent(const std::string& missionGuid) {
  GrowthGuideCheatMissionProgressUpdatedEvent.Raise(missionGuid);
}

using DebugSetTimedStoreItemTimerHandler = Handler<bool, const std::string&, int64_t>;
extern Event<DebugSetTimedStoreItemTimerHandler> DebugSetTimedStoreItemTimerEvent;
inline void OnDebugSetTimedStoreItemTimer(bool success, const std::string& storeItemId, int64_t timestamp) {
  DebugSetTimedStoreItemTimerEvent.Raise(success, storeItemId, timestamp);
}

// --- The returner's pass
using CheatAdjustReturnerPassProgressHandler = Handler<>;
extern Event<CheatAdjustReturnerPassProgressHandler> OnCheatAdjustReturnerPassProgress;
inline void FireCheatAdjustReturnerPassProgress() { OnCheatAdjustReturnerPassProgress.Raise(); }

using WBTimeDividerRetrievedHandler = Handler<const Ptr<Cheat_GetWBTimeDivider_Response>&>;
extern Event<WBTimeDividerRetrievedHandler> WBTimeDividerRetrieved;
inline void FireWBTimeDividerRetrieved(const Ptr<Cheat_GetWBTimeDivider_Response>& response) {
  WBTimeDividerRetrieved.Raise(response);
}

extern Event<SetCheatDeckHandler> OnSetWBTimeDivider;
inline void FireSetWBTimeDivider() { OnSetWBTimeDivider.Raise(); }

// --- Gifts and referred friends
using DebugGiftEditedHandler = Handler<const Ptr<DebugEditGift_Response>&>;
extern Event<DebugGiftEditedHandler> DebugGiftEdited;
inline void OnDebugGiftEdited(const Ptr<DebugEditGift_Response>& response) {
  DebugGiftEdited.Raise(response);
}

using DebugRafInfoUpdatedHandler = Handler<const std::string&>;
extern Event<DebugRafInfoUpdatedHandler> DebugRafInfoUpdated;
inline void FireDebugRafInfoUpdated(const std::string& result) { DebugRafInfoUpdated.Raise(result); }

}  // namespace Zal::EventDelegate
