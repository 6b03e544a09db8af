// The drone: a mini-game of darts that collects DNA. Expeditions do it without the player.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "map/forward.h"

namespace Zal {
class CollectExpeditionDrone_Request;
}

namespace Zal::EventDelegate {

// --- A game from its start to its end
using DroneStartHandler = Handler<const Ptr<DroneStartEventParameters>&>;
inline constinit Event<DroneStartHandler> DroneStartEvent;
inline void FireDroneStartEvent(const Ptr<DroneStartEventParameters>& parameters) {
  DroneStartEvent.Raise(parameters);
}

using OnDinoCreatedHandler = Handler<const Ref<Engine::SceneObject>&>;
inline constinit Event<OnDinoCreatedHandler> DinoCreated;
inline void OnDinoCreated(const Ref<Engine::SceneObject>& dino) { DinoCreated.Raise(dino); }

using PhaseCompletedHandler = Handler<>;
inline constinit Event<PhaseCompletedHandler> PhaseCompleted;
inline void OnPhaseCompleted() { PhaseCompleted.Raise(); }

using DroneEndHandler = Handler<const Ptr<DroneEndEventParameters>&>;
inline constinit Event<DroneEndHandler> DroneEndEvent;
inline void FireDroneEndEvent(const Ptr<DroneEndEventParameters>& parameters) {
  DroneEndEvent.Raise(parameters);
}

// From the map: the player is there again, and has seen his rewards. Also when the drone couldn't start.
using BackFromDroneHandler = Handler<>;
inline constinit Event<BackFromDroneHandler> BackFromDrone;
inline void OnBackFromDrone() { BackFromDrone.Raise(); }

using firstTouchHandler = Handler<>;
inline constinit Event<firstTouchHandler> firstTouch;
inline void OnFirstTouch() { firstTouch.Raise(); }

using DroneTouchZonePressedHandler = Handler<>;
inline constinit Event<DroneTouchZonePressedHandler> DroneTouchZonePressedEvent;
inline void FireDroneTouchZonePressed() { DroneTouchZonePressedEvent.Raise(); }

// --- Shots and what they hit
using ShotReadyHandler = Handler<>;
inline constinit Event<ShotReadyHandler> shotReady;
inline void OnShotReady() { shotReady.Raise(); }

using FirstShotHandler = Handler<>;
inline constinit Event<FirstShotHandler> FirstShot;
inline void OnFirstShot() { FirstShot.Raise(); }

using ChargeCancelHandler = Handler<>;
inline constinit Event<ChargeCancelHandler> ChargeCancel;
inline void OnChargeCancel() { ChargeCancel.Raise(); }

using DartActiveHandler = Handler<bool>;
inline constinit Event<DartActiveHandler> DartIsActiveEvent;
inline void FireDartIsActiveEvent(bool isActive) { DartIsActiveEvent.Raise(isActive); }

using targetSwitchHandler = Handler<>;
inline constinit Event<targetSwitchHandler> targetSwitch;
inline void OntargetSwitch() { targetSwitch.Raise(); }

using TargetHitHandler = Handler<float>;
inline constinit Event<TargetHitHandler> TargetHitEvent;
inline void FireTargetHitEvent(float distanceFromCentre) { TargetHitEvent.Raise(distanceFromCentre); }

using DinoHitHandler = Handler<>;
inline constinit Event<DinoHitHandler> DinoHitEvent;
inline void FireDinoHitEvent() { DinoHitEvent.Raise(); }

using MissedHitHandler = Handler<>;
inline constinit Event<MissedHitHandler> MissedHitEvent;
inline void FireMissedHitEvent() { MissedHitEvent.Raise(); }

using DeflectedHitHandler = Handler<bool>;
inline constinit Event<DeflectedHitHandler> DeflectedHitEvent;
inline void FireDeflectedHitEvent(bool value) { DeflectedHitEvent.Raise(value); }

using DartsDepletedHandler = Handler<>;
inline constinit Event<DartsDepletedHandler> DartsDepletedEvent;
inline void FireDartsDepletedEvent() { DartsDepletedEvent.Raise(); }

using UpdateDroneScoreHandler = Handler<DroneScore>;
inline constinit Event<UpdateDroneScoreHandler> UpdateDroneScore;
inline void FireUpdateDroneScore(DroneScore score) { UpdateDroneScore.Raise(score); }

// --- What the server remembers of the player's games
using DroneHighScoresMapRetrievedHandler = Handler<const Dictionary<std::string, int64_t>&>;
inline constinit Event<DroneHighScoresMapRetrievedHandler> DroneHighScoresMapRetrieved;
inline void FireDroneHighScoresMapRetrieved(const Dictionary<std::string, int64_t>& droneScoreSave) {
  DroneHighScoresMapRetrieved.Raise(droneScoreSave);
}

using DroneLockTimeRetrievedHandler = Handler<const Ptr<DroneGetSpawnLocationLockTime_Response>&>;
inline constinit Event<DroneLockTimeRetrievedHandler> DroneLockTimeRetrieved;
inline void FireDroneLockTimeRetrieved(const Ptr<DroneGetSpawnLocationLockTime_Response>& response) {
  DroneLockTimeRetrieved.Raise(response);
}

using DroneSessionLimitRetrievedHandler = Handler<const Ptr<GetDroneSessionLimit_Response>&>;
inline constinit Event<DroneSessionLimitRetrievedHandler> DroneSessionLimitRetrieved;
inline void FireDroneSessionLimitRetrieved(const Ptr<GetDroneSessionLimit_Response>& response) {
  DroneSessionLimitRetrieved.Raise(response);
}

using DroneExitedHandler = Handler<const std::vector<TypeAmount>&>;
inline constinit Event<DroneExitedHandler> DroneExited;
inline void OnDroneExited(const std::vector<TypeAmount>& modifiedCurrencies) {
  DroneExited.Raise(modifiedCurrencies);
}

// --- The battery runs out, or the creature runs away
using BatteryLowHandler = Handler<>;
inline constinit Event<BatteryLowHandler> batteryLow;
inline void OnBatteryLow() { batteryLow.Raise(); }

using BatteryDepletedHandler = Handler<>;
inline constinit Event<BatteryDepletedHandler> batteryDepleted;
inline void OnBatteryDepleted() { batteryDepleted.Raise(); }

using DroneIsOutOfBoundHandler = Handler<>;
inline constinit Event<DroneIsOutOfBoundHandler> DroneIsOutOfBound;
inline void FireDroneIsOutOfBound() { DroneIsOutOfBound.Raise(); }

using DroneCanSeeDinoHandler = Handler<>;
inline constinit Event<DroneCanSeeDinoHandler> DroneCanSeeDino;
inline void FireDroneCanSeeDino() { DroneCanSeeDino.Raise(); }

using DinoEscapedHandler = Handler<>;
inline constinit Event<DinoEscapedHandler> DinoEscaped;
inline void OnDinoEscaped() { DinoEscaped.Raise(); }

using SpawnDroneArrowHandler = Handler<>;
inline constinit Event<SpawnDroneArrowHandler> SpawnDroneArrow;
inline void FireDroneSpawnArrow() { SpawnDroneArrow.Raise(); }

using DestroyDroneArrowHandler = Handler<>;
inline constinit Event<DestroyDroneArrowHandler> DestroyDroneArrow;
inline void FireDestroyDroneArrow() { DestroyDroneArrow.Raise(); }

using DroneUiArrowDisableHandler = Handler<>;
inline constinit Event<DroneUiArrowDisableHandler> DroneUiArrowDisable;
inline void OnDroneUiArrowDisable() { DroneUiArrowDisable.Raise(); }

// --- Animations that are over
using DroneHitAnimationCompleteHandler = Handler<>;
inline constinit Event<DroneHitAnimationCompleteHandler> DroneHitAnimationComplete;
inline void OnDroneHitAnimationComplete() { DroneHitAnimationComplete.Raise(); }

using ResultAnimationCompletedHandler = Handler<>;
inline constinit Event<ResultAnimationCompletedHandler> ResultAnimationCompleted;
inline void OnResultAnimationCompleted() { ResultAnimationCompleted.Raise(); }

using EndGameAnimationCompletedHandler = Handler<>;
inline constinit Event<EndGameAnimationCompletedHandler> EndGameAnimationCompleted;
inline void OnEndGameAnimationCompleted() { EndGameAnimationCompleted.Raise(); }

// --- Expeditions: a slot, its drone, and what it brings back
using ExpeditionDroneSlotSelectedHandler = Handler<int32_t>;
inline constinit Event<ExpeditionDroneSlotSelectedHandler> ExpeditionDroneSlotSelectedEvent;
inline void FireExpeditionDroneSlotSelectedEvent(int32_t slotIndex) {
  ExpeditionDroneSlotSelectedEvent.Raise(slotIndex);
}

using ExpeditionDroneSlotClickedHandler = Handler<const std::string&>;
inline constinit Event<ExpeditionDroneSlotClickedHandler> ExpeditionDroneSlotClickedEvent;
inline void FireExpeditionDroneSlotClickedEvent(const std::string& creatureId) {
  ExpeditionDroneSlotClickedEvent.Raise(creatureId);
}

// A video brings the drone back sooner: the player asks for it, and the server has counted it.
using AccelerateExpeditionDroneHandler = Handler<const std::string&>;
inline constinit Event<AccelerateExpeditionDroneHandler> AccelerateExpeditionDroneEvent;
inline void FireAccelerateExpeditionDroneEvent(const std::string& creatureId) {
  AccelerateExpeditionDroneEvent.Raise(creatureId);
}

using ExpeditionDroneSpeedupSuccessHandler = Handler<>;
inline constinit Event<ExpeditionDroneSpeedupSuccessHandler> ExpeditionDroneSpeedupSuccessEvent;
inline void FireExpeditionDroneSpeedupSuccessEvent() { ExpeditionDroneSpeedupSuccessEvent.Raise(); }

using ExpeditionDroneSentHandler = Handler<const Ptr<SendExpeditionDrone_Response>&>;
inline constinit Event<ExpeditionDroneSentHandler> ExpeditionDroneSentEvent;
inline void FireExpeditionDroneSentEvent(const Ptr<SendExpeditionDrone_Response>& response) {
  ExpeditionDroneSentEvent.Raise(response);
}

using SetExpeditionDroneReadyToCollectHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<SetExpeditionDroneReadyToCollectHandler> SetExpeditionDroneReadyToCollectEvent;
inline void FireSetExpeditionDroneReadyToCollectEvent(const Ptr<Parameters>& parameters) {
  SetExpeditionDroneReadyToCollectEvent.Raise(parameters);
}

using RequestCollectExpeditionDroneHandler = Handler<const CollectExpeditionDrone_Request&>;
inline constinit Event<RequestCollectExpeditionDroneHandler> RequestCollectExpeditionDroneEvent;
inline void FireRequestCollectExpeditionDroneEvent(const CollectExpeditionDrone_Request& request) {
  RequestCollectExpeditionDroneEvent.Raise(request);
}

using ExpeditionDroneCollectedHandler = Handler<const Ptr<CollectExpeditionDrone_Response>&>;
inline constinit Event<ExpeditionDroneCollectedHandler> ExpeditionDroneCollectedEvent;
inline void FireExpeditionDroneCollectedEvent(const Ptr<CollectExpeditionDrone_Response>& response) {
  ExpeditionDroneCollectedEvent.Raise(response);
}

using PurchaseExpeditionDroneSlotHandler = Handler<const Ptr<PurchaseExpeditionDroneSlot_Response>&>;
inline constinit Event<PurchaseExpeditionDroneSlotHandler> PurchaseExpeditionDroneSlot;
inline void FirePurchaseExpeditionDroneSlot(const Ptr<PurchaseExpeditionDroneSlot_Response>& response) {
  PurchaseExpeditionDroneSlot.Raise(response);
}

using ExpeditionDroneSaveRetrievedHandler = Handler<const Ptr<GetExpeditionDroneSave_Response>&>;
inline constinit Event<ExpeditionDroneSaveRetrievedHandler> ExpeditionDroneSaveRetrievedEvent;
inline void FireExpeditionDroneSaveRetrievedEvent(const Ptr<GetExpeditionDroneSave_Response>& response) {
  ExpeditionDroneSaveRetrievedEvent.Raise(response);
}

using EventInExpeditionDroneSaveUpdatedHandler = Handler<const Ptr<UpdateEventsInEdSave_Response>&>;
inline constinit Event<EventInExpeditionDroneSaveUpdatedHandler> EventInExpeditionDroneSaveUpdatedEvent;
inline void FireEventInExpeditionDroneSaveUpdatedEvent(const Ptr<UpdateEventsInEdSave_Response>& response) {
  EventInExpeditionDroneSaveUpdatedEvent.Raise(response);
}

// --- The tracker, which finds chosen creatures on the map, and the popup that it shares with expeditions
using CreatureTrackerEdTabSelectedHandler = Handler<CreatureTrackerTab>;
inline constinit Event<CreatureTrackerEdTabSelectedHandler> CreatureTrackerEdTabSelectedEvent;
inline void FireCreatureTrackerEdTabSelectedEvent(CreatureTrackerTab tab) {
  CreatureTrackerEdTabSelectedEvent.Raise(tab);
}

// From the top bar, when it leads elsewhere.
using ForceCloseEdPopupsHandler = Handler<>;
inline constinit Event<ForceCloseEdPopupsHandler> ForceCloseEdPopupsEvent;
inline void FireForceCloseEdPopupsEvent() { ForceCloseEdPopupsEvent.Raise(); }

using CloseCreatureTrackerEdPopupHandler = Handler<>;
inline constinit Event<CloseCreatureTrackerEdPopupHandler> CloseCreatureTrackerEdPopupEvent;
inline void FireCloseCreatureTrackerEdPopupEvent() { CloseCreatureTrackerEdPopupEvent.Raise(); }

using CreatureTrackerSaveRetrievedHandler = Handler<const Ptr<GetCreatureTrackerSave_Response>&>;
inline constinit Event<CreatureTrackerSaveRetrievedHandler> CreatureTrackerSaveRetrieved;
inline void FireCreatureTrackerSaveRetrieved(const Ptr<GetCreatureTrackerSave_Response>& response) {
  CreatureTrackerSaveRetrieved.Raise(response);
}

using ModifyCreatureTrackerSlotsHandler = Handler<const Ptr<ModifyCreatureTrackerSlots_Response>&>;
inline constinit Event<ModifyCreatureTrackerSlotsHandler> OnModifyCreatureTrackerSlots;
inline void FireModifyCreatureTrackerSlots(const Ptr<ModifyCreatureTrackerSlots_Response>& response) {
  OnModifyCreatureTrackerSlots.Raise(response);
}

using PurchaseCreatureTrackerSlotHandler = Handler<const Ptr<PurchaseTrackerSlot_Response>&>;
inline constinit Event<PurchaseCreatureTrackerSlotHandler> OnPurchaseCreatureTrackerSlot;
inline void FirePurchaseCreatureTrackerSlot(const Ptr<PurchaseTrackerSlot_Response>& response) {
  OnPurchaseCreatureTrackerSlot.Raise(response);
}

// By its place in the tracker.
using DinoVisibilityChangedHandler = Handler<int32_t, bool>;
inline constinit Event<DinoVisibilityChangedHandler> OnDinoVisibilityChanged;
inline void FireDinoVisibilityChangedEvent(int32_t teamIndex, bool isVisible) {
  OnDinoVisibilityChanged.Raise(teamIndex, isVisible);
}

}  // namespace Zal::EventDelegate
