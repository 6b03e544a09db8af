// New creatures and stronger ones: unlocking, evolving and fusing.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "creatures/forward.h"
#include "data/records/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- DNA flows into a creature and out of it
using StartLerpDownHandler = Handler<const Ptr<Parameters>&>;
// The filling and draining events come as a pair with the same signature, Down here and Up below.
// What the parameters hold is settled between sender and handler and is not visible in the type.
inline constinit Event<StartLerpDownHandler> StartLerpDown;
// The functions of this header too pass their arguments straight to Raise, without a check and
// without a result; null parameters arrive as null.
inline void OnStartLerpDown(const Ptr<Parameters>& parameters) { StartLerpDown.Raise(parameters); }

using StartLerpUpHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<StartLerpUpHandler> StartLerpUp;
inline void OnStartLerpUp(const Ptr<Parameters>& parameters) { StartLerpUp.Raise(parameters); }

using StatsUpdateHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<StatsUpdateHandler> StatsUpdateEvent;
inline void FireStatsUpdateEvent(const Ptr<Parameters>& parameters) { StatsUpdateEvent.Raise(parameters); }

// --- Unlocking a creature
using UnlockPressedHandler = Handler<>;
// Reports the press alone, without the creature. The details of the unlock travel with
// StartUnlockFlowEvent, which must be fired separately.
inline constinit Event<UnlockPressedHandler> UnlockPressedEvent;
inline void FireUnlockPressed() { UnlockPressedEvent.Raise(); }

using StartUnlockFlowHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<StartUnlockFlowHandler> StartUnlockFlowEvent;
inline void FireStartUnlockFlowEvent(const Ptr<Parameters>& parameters) {
  StartUnlockFlowEvent.Raise(parameters);
}

using TriggerRarityBannerHandler = Handler<const Ptr<RarityStaticData>&>;
inline constinit Event<TriggerRarityBannerHandler> TriggerRarityBanner;
inline void FireTriggerRarityBanner(const Ptr<RarityStaticData>& rarity) {
  TriggerRarityBanner.Raise(rarity);
}

// It stands in the lab, with its stats beside it.
using CreateDinoAnimEndHandler = Handler<>;
inline constinit Event<CreateDinoAnimEndHandler> CreateDinoAnimEndEvent;
inline void FireCreateDinoAnimEndEvent() { CreateDinoAnimEndEvent.Raise(); }

using UnlockFlowEndedHandler = Handler<>;
// Ends the flow on the screen and carries no result. The server's answer comes with
// CreatureUnlockedEvent, and nothing here fixes which of the two is raised first, so a handler
// that needs both must wait for both.
inline constinit Event<UnlockFlowEndedHandler> UnlockFlowEndedEvent;
inline void FireUnlockFlowEndedEvent() { UnlockFlowEndedEvent.Raise(); }

using CreatureUnlockedHandler = Handler<const Ptr<UnlockCreature_Response>&>;
inline constinit Event<CreatureUnlockedHandler> CreatureUnlockedEvent;
inline void FireCreatureUnlockedEvent(const Ptr<UnlockCreature_Response>& response) {
  CreatureUnlockedEvent.Raise(response);
}

using SecondCreatureUnlockedHandler = Handler<>;
inline constinit Event<SecondCreatureUnlockedHandler> SecondCreatureUnlockedEvent;
inline void FireSecondCreatureUnlockedEvent() { SecondCreatureUnlockedEvent.Raise(); }

// --- Evolving it
using SavePreviousStatLevelsHandler = Handler<const Dictionary<EAttributeType, int32_t>&>;
inline constinit Event<SavePreviousStatLevelsHandler> SavePreviousStatLevelsEvent;
// Must be fired before the sender changes the levels. The dictionary is passed by reference, so it
// is no snapshot until a handler copies it: if attack goes from 3 to 4, the copy has to be made
// while it still says 3.
inline void FireSavePreviousStatLevelsEvent(const Dictionary<EAttributeType, int32_t>& statLevels) {
  SavePreviousStatLevelsEvent.Raise(statLevels);
}

using StartEvolveFlowHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<StartEvolveFlowHandler> StartEvolveFlowEvent;
inline void FireStartEvolveFlowEvent(const Ptr<Parameters>& parameters) {
  StartEvolveFlowEvent.Raise(parameters);
}

using CreatureEvolveVfxHandler = Handler<>;
inline constinit Event<CreatureEvolveVfxHandler> CreatureEvolveVfxEvent;
inline void FireCreatureEvolveVfxEvent() { CreatureEvolveVfxEvent.Raise(); }

using EvolveFlowEndedHandler = Handler<bool>;
inline constinit Event<EvolveFlowEndedHandler> EvolveFlowEndedEvent;
// False means that the flow ended without a new level, which is still an end. Handlers that only
// release the screen should act on both values.
inline void FireEvolveFlowEndedEvent(bool hasLevelUp) { EvolveFlowEndedEvent.Raise(hasLevelUp); }

using CreatureEvolvedHandler = Handler<const Ptr<EvolveCreature_Response>&>;
// Brings the server's response, which EvolveFlowEndedEvent does not; that one has just the bool.
inline constinit Event<CreatureEvolvedHandler> CreatureEvolvedEvent;
inline void FireCreatureEvolvedEvent(const Ptr<EvolveCreature_Response>& response) {
  CreatureEvolvedEvent.Raise(response);
}

// --- Fusing two creatures' DNA into a hybrid's
using StartFusionCameraHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<StartFusionCameraHandler> StartFusionCamera;
inline void OnStartFusionCamera(const Ptr<Parameters>& parameters) { StartFusionCamera.Raise(parameters); }

using FusionAmountDisplayedHandler = Handler<>;
inline constinit Event<FusionAmountDisplayedHandler> FusionAmountDisplayed;
inline void FireFusionAmountDisplayed() { FusionAmountDisplayed.Raise(); }

using FusionErrorMessageHandler = Handler<const std::string&>;
// The string is an id of the error and not a text for the player, so a handler has to turn it into
// one before showing it.
inline constinit Event<FusionErrorMessageHandler> FusionErrorMessageEvent;
inline void FireFusionErrorMessageEvent(const std::string& errorId) {
  FusionErrorMessageEvent.Raise(errorId);
}

using FusionResultCompleteHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<FusionResultCompleteHandler> FusionResultComplete;
inline void FireFusionResultComplete(const Ptr<Parameters>& parameters) {
  FusionResultComplete.Raise(parameters);
}

using FusionSectionRefreshedHandler = Handler<>;
inline constinit Event<FusionSectionRefreshedHandler> FusionSectionRefreshedEvent;
inline void FireFusionSectionRefreshedEvent() { FusionSectionRefreshedEvent.Raise(); }

using CreatureFusedHandler = Handler<const Ptr<FusionCreature_Response>&>;
// Covers the single fusion. Several at once have a response type of their own and raise
// CreatureMultiFusedEvent, so whoever follows all fusions needs a handler for each.
inline constinit Event<CreatureFusedHandler> CreatureFusedEvent;
inline void FireCreatureFusedEvent(const Ptr<FusionCreature_Response>& response) {
  CreatureFusedEvent.Raise(response);
}

// --- Several fusions at once
using OpenMultiFusionMenuHandler = Handler<>;
inline constinit Event<OpenMultiFusionMenuHandler> OpenMultiFusionMenuEvent;
inline void FireOpenMultiFusionMenuEvent() { OpenMultiFusionMenuEvent.Raise(); }

using CloseMultiFusionMenuHandler = Handler<>;
inline constinit Event<CloseMultiFusionMenuHandler> CloseMultiFusionMenuEvent;
inline void FireCloseMultiFusionMenuEvent() { CloseMultiFusionMenuEvent.Raise(); }

using MultiFusionButtonStateHandler = Handler<bool>;
// Sets the button's state to the value given and does not toggle it, so repeating a value is
// harmless to a handler that just stores it.
inline constinit Event<MultiFusionButtonStateHandler> MultiFusionButtonStateEvent;
inline void FireMultiFusionButtonState(bool active) { MultiFusionButtonStateEvent.Raise(active); }

// True when he knew before that he can fuse many at once, and has just created the hybrid.
using CheckToPlayMultiFusionRevealHandler = Handler<bool>;
inline constinit Event<CheckToPlayMultiFusionRevealHandler> CheckToPlayMultiFusionRevealEvent;
// The event is raised for false as well. In that case nothing is forced, and it is left to the
// handler whether there is something to reveal.
inline void FireCheckToPlayMultiFusionRevealEvent(bool forceReveal) {
  CheckToPlayMultiFusionRevealEvent.Raise(forceReveal);
}

using BatchOptionChangedHandler = Handler<int64_t>;
// The batch value has 64 bits. A handler that keeps it in an int32_t would lose anything above
// 2147483647.
inline constinit Event<BatchOptionChangedHandler> BatchOptionChangedEvent;
inline void FireBatchOptionChangedEvent(int64_t batchValue) { BatchOptionChangedEvent.Raise(batchValue); }

using MaxFusionTimesChangedHandler = Handler<int64_t>;
// Tells how many fusions are possible at most, apart from the batch chosen. When this falls from
// 10 to 4, a chosen batch of 10 no longer fits, and BatchOptionChangedEvent is not raised by this
// function.
inline constinit Event<MaxFusionTimesChangedHandler> MaxFusionTimesChangedEvent;
inline void FireMaxFusionTimesChangedEvent(int64_t fusionTimes) {
  MaxFusionTimesChangedEvent.Raise(fusionTimes);
}

using MultiFusionSuccessHandler = Handler<>;
// Tells of success alone. Results are in the response that CreatureMultiFusedEvent carries, and
// neither function raises the other's event.
inline constinit Event<MultiFusionSuccessHandler> MultiFusionSuccess;
inline void FireMultiFusionSuccessEvent() { MultiFusionSuccess.Raise(); }

using CreatureMultiFusedHandler = Handler<const Ptr<MultiFusionCreature_Response>&>;
inline constinit Event<CreatureMultiFusedHandler> CreatureMultiFusedEvent;
inline void FireCreatureMultiFusedEvent(const Ptr<MultiFusionCreature_Response>& response) {
  CreatureMultiFusedEvent.Raise(response);
}

// --- The conversion that shows a fusion
using StartDnaConversionFlowHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<StartDnaConversionFlowHandler> StartDnaConversionFlowEvent;
inline void FireStartDnaConversionFlowEvent(const Ptr<Parameters>& parameters) {
  StartDnaConversionFlowEvent.Raise(parameters);
}

using StartDnaConversionLerpHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<StartDnaConversionLerpHandler> StartDnaConversionLerp;
inline void OnStartDnaConversionLerp(const Ptr<Parameters>& parameters) {
  StartDnaConversionLerp.Raise(parameters);
}

using StartIconDrainHandler = Handler<>;
// Draining takes no parameters while refilling does, so a handler of the drain has to know already
// which icons it is to empty.
inline constinit Event<StartIconDrainHandler> StartIconDrainEvent;
inline void FireStartIconDrainEvent() { StartIconDrainEvent.Raise(); }

using StartRefillIconHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<StartRefillIconHandler> StartRefillIconEvent;
inline void FireStartRefillIconEvent(const Ptr<Parameters>& parameters) {
  StartRefillIconEvent.Raise(parameters);
}

using ConversionFlowEndedHandler = Handler<>;
// The counterpart of StartDnaConversionFlowEvent, without its parameters. Handlers that need them
// at the end must keep them from the start.
inline constinit Event<ConversionFlowEndedHandler> ConversionFlowEndedEvent;
inline void FireConversionFlowEndedEvent() { ConversionFlowEndedEvent.Raise(); }

// --- Generic DNA becomes the DNA of a creature
using SetInConversionFlowHandler = Handler<bool>;
// True on the way in and false on the way out. Each path that leaves the conversion has to fire
// false, or listeners go on believing that it is still running.
inline constinit Event<SetInConversionFlowHandler> SetInConversionFlow;
inline void FireSetInConversionFlow(bool isInConversion) { SetInConversionFlow.Raise(isInConversion); }

using HideOrShowGenericDnaPanelHandler = Handler<bool>;
// True shows the panel and false hides it, though the name puts hiding first.
inline constinit Event<HideOrShowGenericDnaPanelHandler> HideOrShowGenericDnaPanel;
inline void FireHideOrShowGenericDnaPanel(bool show) { HideOrShowGenericDnaPanel.Raise(show); }

using GenericDnaConversionAnimMidwayStateHandler = Handler<>;
inline constinit Event<GenericDnaConversionAnimMidwayStateHandler> GenericDnaConversionAnimIsMidway;
// Function and event names differ here: this raises GenericDnaConversionAnimIsMidway, and the end
// of the same animation is raised separately below.
inline void FireGenericDnaConversionMidwayState() { GenericDnaConversionAnimIsMidway.Raise(); }

using GenericDnaConversionAnimDoneHandler = Handler<>;
// The animation's end and the conversion's end are two events. This one has no payload; the
// response and the DNA spent come with GenericDnaConversionDoneEvent.
inline constinit Event<GenericDnaConversionAnimDoneHandler> GenericDnaConversionAnimDone;
inline void FireGenericDnaConversionAnimDone() { GenericDnaConversionAnimDone.Raise(); }

using LeaveGenericDnaConversionHandler = Handler<>;
inline constinit Event<LeaveGenericDnaConversionHandler> LeaveGenericDnaConversion;
inline void FireLeaveGenericDnaConversion() { LeaveGenericDnaConversion.Raise(); }

using GenericDnaConversionDoneHandler = Handler<const Ptr<ConvertGenericDNA_Response>&, int64_t>;
inline constinit Event<GenericDnaConversionDoneHandler> GenericDnaConversionDoneEvent;
// The amount is the generic DNA that was given up and not the creature's DNA gained. It is passed
// beside the response, so the sender must still know it when the answer arrives.
inline void FireGenericDnaConversionDoneEvent(const Ptr<ConvertGenericDNA_Response>& response,
                                              int64_t spentGenericDna) {
  GenericDnaConversionDoneEvent.Raise(response, spentGenericDna);
}

}  // namespace Zal::EventDelegate
