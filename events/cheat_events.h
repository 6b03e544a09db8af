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
inline constinit Event<CheatDeckRetrievedHandler> CheatDeckRetrieved;
inline void FireCheatDeckRetrieved(const Ptr<Cheat_GetDeck_Response>& response) {
  CheatDeckRetrieved.Raise(response);
}

using SetCheatDeckHandler = Handler<>;
inline constinit Event<SetCheatDeckHandler> SetCheatDeck;
inline void OnSetCheatDeck() { SetCheatDeck.Raise(); }

using CheatSetAbilitiesHandler = Handler<const std::string&, const std::vector<int64_t>&>;
inline constinit Event<CheatSetAbilitiesHandler> OnCheatSetAbilitiesDone;
inline void FireCheatSetAbilitiesDone(const std::string& result,
                                      const std::vector<int64_t>& invalidAbilityPlayers) {
  OnCheatSetAbilitiesDone.Raise(result, invalidAbilityPlayers);
}

using CheatSetCombatMultiplierHandler = Handler<const std::string&>;
inline constinit Event<CheatSetCombatMultiplierHandler> CheatSetCombatMultiplierEvent;
inline void FireSetCombatMultiplier(const std::string& result) {
  CheatSetCombatMultiplierEvent.Raise(result);
}

using CheatSetSpeedTieHandler = Handler<const std::string&>;
inline constinit Event<CheatSetSpeedTieHandler> CheatSetSpeedTieEvent;
inline void FireSetSpeedTie(const std::string& result) { CheatSetSpeedTieEvent.Raise(result); }

using CheatEndMatchHandler = Handler<>;
inline constinit Event<CheatEndMatchHandler> CheatEndMatch;
inline void OnCheatEndMatch() { CheatEndMatch.Raise(); }

// --- Creatures
using DebugDiscoverCreatureHandler = Handler<const Ptr<DebugDiscoverCreature_Response>&>;
inline constinit Event<DebugDiscoverCreatureHandler> DebugDiscoverCreature;
inline void OnDebugDiscoverCreature(const Ptr<DebugDiscoverCreature_Response>& response) {
  DebugDiscoverCreature.Raise(response);
}

using DebugCreatureUnlockedHandler = Handler<>;
inline constinit Event<DebugCreatureUnlockedHandler> DebugCreatureUnlockedEvent;
inline void FireDebugCreatureUnlockedEvent() { DebugCreatureUnlockedEvent.Raise(); }

using DebugRemoveCreatureHandler = Handler<const std::vector<Ptr<Creature>>&>;
inline constinit Event<DebugRemoveCreatureHandler> DebugRemoveCreature;
inline void OnRemoveCreature(const std::vector<Ptr<Creature>>& creatures) {
  DebugRemoveCreature.Raise(creatures);
}

using DebugSetCreatureLvlHandler = Handler<const Ptr<DebugSetCreatureLvl_Response>&>;
inline constinit Event<DebugSetCreatureLvlHandler> DebugSetCreatureLvl;
inline void OnDebugSetCreatureLvl(const Ptr<DebugSetCreatureLvl_Response>& response) {
  DebugSetCreatureLvl.Raise(response);
}

using DebugSetAEPTierLevelHandler = Handler<const Ptr<Creature>&>;
inline constinit Event<DebugSetAEPTierLevelHandler> DebugSetAEPTierLevel;
inline void FireSetAEPTierLevel(const Ptr<Creature>& creature) { DebugSetAEPTierLevel.Raise(creature); }

using DebugRemoveAEPFromCreatureHandler = Handler<const Ptr<Creature>&>;
inline constinit Event<DebugRemoveAEPFromCreatureHandler> DebugRemoveAEPFromCreature;
inline void FireDebugRemoveAEPFromCreature(const Ptr<Creature>& creature) {
  DebugRemoveAEPFromCreature.Raise(creature);
}

using DebugBypassCreatureReleaseDateHandler = Handler<bool>;
inline constinit Event<DebugBypassCreatureReleaseDateHandler> DebugBypassCreatureReleaseDateEvent;
inline void OnDebugBypassCreatureReleaseDate(bool bypassEnabled) {
  DebugBypassCreatureReleaseDateEvent.Raise(bypassEnabled);
}

// --- The player's profile
using CheatBrawlTrophiesChangedHandler = Handler<>;
inline constinit Event<CheatBrawlTrophiesChangedHandler> CheatBrawlTrophiesChangedEvent;
inline void FireCheatBrawlTrophiesChangedEvent() { CheatBrawlTrophiesChangedEvent.Raise(); }

using CheatWinLossDrawRecordChangedHandler = Handler<>;
inline constinit Event<CheatWinLossDrawRecordChangedHandler> CheatWinLossDrawRecordChangedEvent;
inline void FireCheatWinLossDrawRecordChangedEvent() { CheatWinLossDrawRecordChangedEvent.Raise(); }

using CheatLastPlayedTimestampsChangedHandler = Handler<>;
inline constinit Event<CheatLastPlayedTimestampsChangedHandler> CheatLastPlayedTimestampsChangedEvent;
inline void FireCheatLastPlayedTimestampsChangedEvent() { CheatLastPlayedTimestampsChangedEvent.Raise(); }

using DebugDroneHighScoreChangedHandler = Handler<>;
inline constinit Event<DebugDroneHighScoreChangedHandler> DebugDroneHighScoreChangedEvent;
inline void FireDebugDroneHighScoreChangedEvent() { DebugDroneHighScoreChangedEvent.Raise(); }

// --- What the player works for
using CheatAchievementV2ProgressChangedHandler =
    Handler<const Dictionary<std::string, Ptr<AchievementV2Progress>>&>;
inline constinit Event<CheatAchievementV2ProgressChangedHandler> CheatAchievementV2ProgressChanged;
inline void FireCheatAchievementV2ProgressChanged(
    const Dictionary<std::string, Ptr<AchievementV2Progress>>& achievements) {
  CheatAchievementV2ProgressChanged.Raise(achievements);
}

using CheatCommunityEventsProgressUpdatedHandler = Handler<const std::string&>;
inline constinit Event<CheatCommunityEventsProgressUpdatedHandler> CheatCommunityEventsProgressUpdated;
inline void FireCheatCommunityEventsProgressUpdated(const std::string& counterUniqueId) {
  CheatCommunityEventsProgressUpdated.Raise(counterUniqueId);
}

using GrowthGuideCheatMissionProgressUpdatedHandler = Handler<const std::string&>;
inline constinit Event<GrowthGuideCheatMissionProgressUpdatedHandler>
    GrowthGuideCheatMissionProgressUpdatedEvent;
inline void FireGrowthGuideCheatMissionProgressUpdatedEvent(const std::string& missionGuid) {
  GrowthGuideCheatMissionProgressUpdatedEvent.Raise(missionGuid);
}

// --- Expeditions
using CheatAccelerateExpeditionDroneHandler = Handler<const Ptr<ExpeditionDroneRecord>&>;
inline constinit Event<CheatAccelerateExpeditionDroneHandler> CheatAccelerateExpeditionDroneEvent;
inline void FireCheatAccelerateExpeditionDroneEvent(const Ptr<ExpeditionDroneRecord>& record) {
  CheatAccelerateExpeditionDroneEvent.Raise(record);
}

using CheatResetEdTrainingDoneHandler = Handler<>;
inline constinit Event<CheatResetEdTrainingDoneHandler> CheatResetEdTrainingDoneEvent;
inline void FireCheatResetEdTrainingDoneEvent() { CheatResetEdTrainingDoneEvent.Raise(); }

using CheatResetSessionWithoutMercyCountHandler = Handler<>;
inline constinit Event<CheatResetSessionWithoutMercyCountHandler> CheatResetSessionWithoutMercyCountEvent;
inline void FireCheatResetSessionWithoutMercyCountEvent() { CheatResetSessionWithoutMercyCountEvent.Raise(); }

// --- The campaign
using CheatCompleteCampaignSpecialObjectivesHandler = Handler<const std::string&>;
inline constinit Event<CheatCompleteCampaignSpecialObjectivesHandler> CheatCompleteCampaignSpecialObjectives;
inline void FireCheatCompleteCampaignSpecialObjectives(const std::string& result) {
  CheatCompleteCampaignSpecialObjectives.Raise(result);
}

using ResetSpecialObjectivesHandler = Handler<>;
inline constinit Event<ResetSpecialObjectivesHandler> ResetSpecialObjectives;
inline void FireResetSpecialObjectives() { ResetSpecialObjectives.Raise(); }

using SetCompleteSpecialObjectivesHandler = Handler<>;
inline constinit Event<SetCompleteSpecialObjectivesHandler> SetCompleteSpecialObjectives;
inline void FireSetCompleteSpecialObjectives() { SetCompleteSpecialObjectives.Raise(); }

using SetCampaignProgressionReceivedHandler = Handler<>;
inline constinit Event<SetCampaignProgressionReceivedHandler> SetCampaignProgressionReceivedEvent;
inline void FireSetCampaignProgressionReceivedEvent() { SetCampaignProgressionReceivedEvent.Raise(); }

// --- Tours
using CheatUpdateTourHpStateHandler = Handler<const Ptr<TourSave>&, bool>;
inline constinit Event<CheatUpdateTourHpStateHandler> CheatUpdateTourHpStateEvent;
inline void FireCheatUpdateTourHpStateEvent(const Ptr<TourSave>& save, bool isOpponentsCreature) {
  CheatUpdateTourHpStateEvent.Raise(save, isOpponentsCreature);
}

using CheatUpdateTourNodeProgressHandler = Handler<const Ptr<TourSave>&>;
inline constinit Event<CheatUpdateTourNodeProgressHandler> CheatUpdateTourNodeProgressEvent;
inline void FireCheatUpdateTourNodeProgressEvent(const Ptr<TourSave>& save) {
  CheatUpdateTourNodeProgressEvent.Raise(save);
}

using CheatResetTourCompletionCountHandler = Handler<>;
inline constinit Event<CheatResetTourCompletionCountHandler> CheatResetTourCompletionCountEvent;
inline void FireCheatResetTourCompletionCountEvent() { CheatResetTourCompletionCountEvent.Raise(); }

using CheatResetTourReplayBoughtCountHandler = Handler<>;
inline constinit Event<CheatResetTourReplayBoughtCountHandler> CheatResetTourReplayBoughtCountEvent;
inline void FireCheatResetTourReplayBoughtCountEvent() { CheatResetTourReplayBoughtCountEvent.Raise(); }

// --- The trial isles
using ForceUpdateNodeHandler = Handler<const std::string&, NodeStatus>;
inline constinit Event<ForceUpdateNodeHandler> ForceUpdateNodeEvent;
inline void FireForceUpdateNodeEvent(const std::string& nodeId, NodeStatus newStatus) {
  ForceUpdateNodeEvent.Raise(nodeId, newStatus);
}

// Also when the player has chosen whether he is told the isle's story.
using CheatUpdateIOTSaveHandler = Handler<const Ptr<IOTSave>&>;
inline constinit Event<CheatUpdateIOTSaveHandler> CheatUpdateIOTSaveEvent;
inline void FireCheatUpdateIOTSaveEvent(const Ptr<IOTSave>& save) { CheatUpdateIOTSaveEvent.Raise(save); }

using CheatIOTResetTicketHandler = Handler<>;
inline constinit Event<CheatIOTResetTicketHandler> CheatIOTResetTicketEvent;
inline void FireCheatIOTResetTicketEvent() { CheatIOTResetTicketEvent.Raise(); }

// --- The store
using DebugSetTimedStoreItemTimerHandler = Handler<bool, const std::string&, int64_t>;
inline constinit Event<DebugSetTimedStoreItemTimerHandler> DebugSetTimedStoreItemTimerEvent;
inline void OnDebugSetTimedStoreItemTimer(bool success, const std::string& storeItemId, int64_t timestamp) {
  DebugSetTimedStoreItemTimerEvent.Raise(success, storeItemId, timestamp);
}

using SetDailyAdsLimitsHandler = Handler<const Ptr<DebugSetDailyAdsLimits_Response>&>;
inline constinit Event<SetDailyAdsLimitsHandler> OnSetDailyAdsLimits;
inline void FireSetDailyAdsLimits(const Ptr<DebugSetDailyAdsLimits_Response>& response) {
  OnSetDailyAdsLimits.Raise(response);
}

// Which of both was to begin anew.
using ContextualOfferResetHandler = Handler<bool, bool>;
inline constinit Event<ContextualOfferResetHandler> ContextualOfferReset;
inline void FireContextualOfferReset(bool globalCooldown, bool allOffers) {
  ContextualOfferReset.Raise(globalCooldown, allOffers);
}

// --- Players who return
using CheatAdjustReturnerPassProgressHandler = Handler<>;
inline constinit Event<CheatAdjustReturnerPassProgressHandler> OnCheatAdjustReturnerPassProgress;
inline void FireCheatAdjustReturnerPassProgress() { OnCheatAdjustReturnerPassProgress.Raise(); }

using WBTimeDividerRetrievedHandler = Handler<const Ptr<Cheat_GetWBTimeDivider_Response>&>;
inline constinit Event<WBTimeDividerRetrievedHandler> WBTimeDividerRetrieved;
inline void FireWBTimeDividerRetrieved(const Ptr<Cheat_GetWBTimeDivider_Response>& response) {
  WBTimeDividerRetrieved.Raise(response);
}

inline constinit Event<SetCheatDeckHandler> OnSetWBTimeDivider;
inline void FireSetWBTimeDivider() { OnSetWBTimeDivider.Raise(); }

}  // namespace Zal::EventDelegate
