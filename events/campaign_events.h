// The campaign, tours and the trial isles.
#pragma once
#include "commands/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- The campaign's map. That of a tour raises some of this, too
using OnChapterSwitchHandler = Handler<>;
// Does not say which chapter is shown now, so a listener must ask the map.
inline constinit Event<OnChapterSwitchHandler> OnChapterSwitchEvent;
inline void FireOnChapterSwitch() { OnChapterSwitchEvent.Raise(); }

using GoBackToSagaMapHandler = Handler<>;
inline constinit Event<GoBackToSagaMapHandler> GoBackToSagaMap;
inline void FireGoBackToSagaMap() { GoBackToSagaMap.Raise(); }

using CampaignNodeAnimationExitedHandler = Handler<>;
inline constinit Event<CampaignNodeAnimationExitedHandler> CampaignNodeAnimationExitedEvent;
inline void FireCampaignNodeAnimationExitedEvent() { CampaignNodeAnimationExitedEvent.Raise(); }

using LoadingGateAnimationEnteredHandler = Handler<>;
// Entered and exited are two events with no data. Code that must wait until the gate animation is
// over belongs on the second one.
inline constinit Event<LoadingGateAnimationEnteredHandler> LoadingGateAnimationEnteredEvent;
inline void FireLoadingGateAnimationEnteredEvent() { LoadingGateAnimationEnteredEvent.Raise(); }

using LoadingGateAnimationExitedHandler = Handler<>;
inline constinit Event<LoadingGateAnimationExitedHandler> LoadingGateAnimationExitedEvent;
inline void FireLoadingGateAnimationExitedEvent() { LoadingGateAnimationExitedEvent.Raise(); }

using CampaignSceneCompletionAnimDoneHandler = Handler<>;
// On is part of this event's name, and the function that raises it puts Fire in front.
inline constinit Event<CampaignSceneCompletionAnimDoneHandler> OnCampaignSceneCompletionAnimDone;
inline void FireOnCampaignSceneCompletionAnimDone() { OnCampaignSceneCompletionAnimDone.Raise(); }

using CampaignCelebrationHandler = Handler<bool>;
// One event serves both cases of the flag, so a listener must read it before it celebrates the
// completion of all missions.
inline constinit Event<CampaignCelebrationHandler> CampaignCelebrationEvent;
inline void FireCampaignCelebrationEvent(bool areAllMissionsCompleted) {
  CampaignCelebrationEvent.Raise(areAllMissionsCompleted);
}

// The player has chosen his team, and the server is asked for the battle.
using CampaignMissionStartedHandler = Handler<const std::string&>;
// At this point the battle is only asked for. A listener must not take it as proof that the server
// agreed or that a battle is running.
inline constinit Event<CampaignMissionStartedHandler> CampaignMissionStarted;
inline void FireCampaignMissionStarted(const std::string& missionGuid) {
  CampaignMissionStarted.Raise(missionGuid);
}

// --- Its popups
using CampaignCelebrationPopupClosedHandler = Handler<>;
inline constinit Event<CampaignCelebrationPopupClosedHandler> CampaignCelebrationPopupClosedEvent;
inline void FireCampaignCelebrationPopupClosed() { CampaignCelebrationPopupClosedEvent.Raise(); }

using PopupCampaignDialogShownHandler = Handler<>;
inline constinit Event<PopupCampaignDialogShownHandler> PopupCampaignDialogShown;
inline void FirePopupCampaignDialogShown() { PopupCampaignDialogShown.Raise(); }

using PopupCampaignCourseStartAnimHandler = Handler<>;
inline constinit Event<PopupCampaignCourseStartAnimHandler> PopupCampaignCourseStartAnimEvent;
inline void FirePopupCampaignCourseStartAnimEvent() { PopupCampaignCourseStartAnimEvent.Raise(); }

// A popup has closed that may have lain over the one with a mission's objective.
using TriggerNormalAnimationStateHandler = Handler<>;
// Raised for a popup that only may have covered the objective, so a listener must cope with it
// when its animation is already in the normal state.
inline constinit Event<TriggerNormalAnimationStateHandler> TriggerNormalAnimationState;
inline void FireTriggerNormalAnimationState() { TriggerNormalAnimationState.Raise(); }

using CampaignMissionDifficultySelectedHandler = Handler<int32_t>;
// The index is passed on without a range check, so a listener must check it before using it to
// pick from a list.
inline constinit Event<CampaignMissionDifficultySelectedHandler> CampaignMissionDifficultySelected;
inline void FireCampaignMissionDifficultySelected(int32_t difficultyIndex) {
  CampaignMissionDifficultySelected.Raise(difficultyIndex);
}

// --- The player's progress in it
using CampaignProgressionReceivedHandler =
    Handler<const Ptr<CampaignProgression>&, const Ptr<CampaignProgression>&>;
// The old state comes first and the new one second, so a listener can compare them. Both have the
// same type, and a swapped call compiles: progress from 4 missions to 5 would look like a step
// back from 5 to 4.
inline constinit Event<CampaignProgressionReceivedHandler> CampaignProgressionReceivedEvent;
inline void FireCampaignProgressionReceivedEvent(const Ptr<CampaignProgression>& oldProgression,
                                                 const Ptr<CampaignProgression>& newProgression) {
  CampaignProgressionReceivedEvent.Raise(oldProgression, newProgression);
}

using CampaignProgressionBootstrapReceivedHandler = Handler<>;
// Brings neither an old nor a new state, unlike the event above. There is nothing to compare, and
// a listener has to read the progression from where it is kept.
inline constinit Event<CampaignProgressionBootstrapReceivedHandler> CampaignProgressionBootstrapReceivedEvent;
inline void FireCampaignProgressionBootstrapReceivedEvent() {
  CampaignProgressionBootstrapReceivedEvent.Raise();
}

// --- Tours
using TourMapRetrievedHandler = Handler<const Ptr<TourSave>&>;
// The alias speaks of a map, but what arrives is the TourSave.
inline constinit Event<TourMapRetrievedHandler> TourSaveRetrieved;
inline void FireTourSaveRetrieved(const Ptr<TourSave>& save) { TourSaveRetrieved.Raise(save); }

using ReplayTourHandler = Handler<const Ptr<TourSave>&>;
// Takes a TourSave just as TourSaveRetrieved does, so a handler fits both. The choice of event
// alone tells a replay from a retrieval.
inline constinit Event<ReplayTourHandler> ReplayTourEvent;
inline void FireReplayTourEvent(const Ptr<TourSave>& save) { ReplayTourEvent.Raise(save); }

using TourCreatureRestoreHandler = Handler<bool, const std::string&>;
// A failure is raised too, with the creature's guid, so a listener must test success before it
// shows the creature as restored.
inline constinit Event<TourCreatureRestoreHandler> TourCreatureRestoreEvent;
inline void FireTourCreatureRestoreEvent(bool success, const std::string& creatureGuid) {
  TourCreatureRestoreEvent.Raise(success, creatureGuid);
}

using OpenTourInfoPopupHandler = Handler<>;
inline constinit Event<OpenTourInfoPopupHandler> OpenTourInfoPopupEvent;
inline void FireOpenTourInfoPopupEvent() { OpenTourInfoPopupEvent.Raise(); }

// --- The trial isles
using IOTSaveRetrievedHandler = Handler<const Ptr<IOTSave>&>;
inline constinit Event<IOTSaveRetrievedHandler> IOTSaveRetrieved;
inline void FireIOTSaveRetrieved(const Ptr<IOTSave>& save) { IOTSaveRetrieved.Raise(save); }

// Without success, nobody is revived.
using IOTCompleteReviveNodeHandler = Handler<bool, const std::string&, const std::vector<std::string>&>;
// The node's id comes along on failure as well, so a listener can still tell which attempt has
// ended.
inline constinit Event<IOTCompleteReviveNodeHandler> IOTCompleteReviveNodeEvent;
inline void FireIOTCompleteReviveNodeEvent(bool success, const std::string& isleNodeId,
                                           const std::vector<std::string>& revivedCreatures) {
  IOTCompleteReviveNodeEvent.Raise(success, isleNodeId, revivedCreatures);
}

using IOTCreatureRestoreHandler = Handler<bool, const std::string&>;
// Has the same signature as TourCreatureRestoreEvent but is a separate event, so a restoration on
// an isle does not reach listeners of the tour's event.
inline constinit Event<IOTCreatureRestoreHandler> IOTCreatureRestoreEvent;
inline void FireIOTCreatureRestoreEvent(bool success, const std::string& creatureGuid) {
  IOTCreatureRestoreEvent.Raise(success, creatureGuid);
}

using IOTDroneStartedHandler = Handler<bool>;
// The name alone does not mean that a drone is under way: a failed start arrives here as well,
// with success set to false.
inline constinit Event<IOTDroneStartedHandler> IOTDroneStartedEvent;
inline void FireIOTDroneStartedEvent(bool success) { IOTDroneStartedEvent.Raise(success); }

using IOTDroneCompletedHandler = Handler<bool, const std::string&, const std::vector<std::string>&>;
// The flag tells whether the player won, not whether a request succeeded. nodesToUnlock is passed
// on whatever the flag says, and it may be empty.
inline constinit Event<IOTDroneCompletedHandler> IOTDroneCompletedEvent;
inline void FireIOTDroneCompletedEvent(bool playerWon, const std::string& nodeGuid,
                                       const std::vector<std::string>& nodesToUnlock) {
  IOTDroneCompletedEvent.Raise(playerWon, nodeGuid, nodesToUnlock);
}

using UnlockNodesAfterDroneCompletedHandler = Handler<>;
// Does not repeat the nodes. A listener that unlocks them now must have kept its own copy of the
// list from IOTDroneCompletedEvent.
inline constinit Event<UnlockNodesAfterDroneCompletedHandler> UnlockNodesAfterDroneCompletedEvent;
inline void FireUnlockNodesAfterDroneCompletedEvent() { UnlockNodesAfterDroneCompletedEvent.Raise(); }

// --- A sign of what a place on an isle asks for explains itself
using OpenIOTSpecialObjectiveTooltipHandler = Handler<const Ptr<IOTSpecialObjectiveData>&>;
// The objective itself is passed, so the tooltip can be filled without a lookup. No position comes
// with it, so a listener must find out elsewhere where to draw.
inline constinit Event<OpenIOTSpecialObjectiveTooltipHandler> OpenIOTSpecialObjectiveTooltipEvent;
inline void FireOpenIOTSpecialObjectiveTooltipEvent(const Ptr<IOTSpecialObjectiveData>& objective) {
  OpenIOTSpecialObjectiveTooltipEvent.Raise(objective);
}

using OpenIOTRuleTooltipHandler = Handler<const Ptr<IConstraint>&>;
// Takes the constraint through its interface, so one tooltip event serves different kinds of rule.
// It is separate from the objective's event above, and a tooltip for both must subscribe to each.
inline constinit Event<OpenIOTRuleTooltipHandler> OpenIOTRuleTooltipEvent;
inline void FireOpenIOTRuleTooltipEvent(const Ptr<IConstraint>& constraint) {
  OpenIOTRuleTooltipEvent.Raise(constraint);
}

}  // namespace Zal::EventDelegate
