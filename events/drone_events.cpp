#include "events/drone_events.h"

namespace Zal::EventDelegate {

constinit Event<DroneStartHandler> DroneStartEvent;
constinit Event<OnDinoCreatedHandler> DinoCreated;
constinit Event<PhaseCompletedHandler> PhaseCompleted;
constinit Event<DroneEndHandler> DroneEndEvent;
constinit Event<BackFromDroneHandler> BackFromDrone;
constinit Event<firstTouchHandler> firstTouch;
constinit Event<DroneTouchZonePressedHandler> DroneTouchZonePressedEvent;

constinit Event<ShotReadyHandler> shotReady;
constinit Event<FirstShotHandler> FirstShot;
constinit Event<ChargeCancelHandler> ChargeCancel;
constinit Event<DartActiveHandler> DartIsActiveEvent;
constinit Event<targetSwitchHandler> targetSwitch;
constinit Event<TargetHitHandler> TargetHitEvent;
constinit Event<DinoHitHandler> DinoHitEvent;
constinit Event<MissedHitHandler> MissedHitEvent;
constinit Event<DeflectedHitHandler> DeflectedHitEvent;
constinit Event<DartsDepletedHandler> DartsDepletedEvent;
constinit Event<UpdateDroneScoreHandler> UpdateDroneScore;

constinit Event<BatteryLowHandler> batteryLow;
constinit Event<BatteryDepletedHandler> batteryDepleted;
constinit Event<DroneIsOutOfBoundHandler> DroneIsOutOfBound;
constinit Event<DroneCanSeeDinoHandler> DroneCanSeeDino;
constinit Event<DinoEscapedHandler> DinoEscaped;
constinit Event<SpawnDroneArrowHandler> SpawnDroneArrow;
constinit Event<DestroyDroneArrowHandler> DestroyDroneArrow;
constinit Event<DroneUiArrowDisableHandler> DroneUiArrowDisable;

constinit Event<DroneHitAnimationCompleteHandler> DroneHitAnimationComplete;
constinit Event<ResultAnimationCompletedHandler> ResultAnimationCompleted;
constinit Event<EndGameAnimationCompletedHandler> EndGameAnimationCompleted;

constinit Event<ExpeditionDroneSlotSelectedHandler> ExpeditionDroneSlotSelectedEvent;
constinit Event<ExpeditionDroneSentHandler> ExpeditionDroneSentEvent;
constinit Event<SetExpeditionDroneReadyToCollectHandler> SetExpeditionDroneReadyToCollectEvent;
constinit Event<RequestCollectExpeditionDroneHandler> RequestCollectExpeditionDroneEvent;
constinit Event<ExpeditionDroneCollectedHandler> ExpeditionDroneCollectedEvent;
constinit Event<PurchaseExpeditionDroneSlotHandler> PurchaseExpeditionDroneSlot;
constinit Event<ExpeditionDroneSaveRetrievedHandler> ExpeditionDroneSaveRetrievedEvent;
constinit Event<EventInExpeditionDroneSaveUpdatedHandler> EventInExpeditionDroneSaveUpdatedEvent;

constinit Event<CloseCreatureTrackerEdPopupHandler> CloseCreatureTrackerEdPopupEvent;
constinit Event<ModifyCreatureTrackerSlotsHandler> OnModifyCreatureTrackerSlots;
constinit Event<PurchaseCreatureTrackerSlotHandler> OnPurchaseCreatureTrackerSlot;
constinit Event<DinoVisibilityChangedHandler> OnDinoVisibilityChanged;

}  // namespace Zal::EventDelegate
