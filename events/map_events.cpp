#include "events/map_events.h"

#include "engine/scene/world.h"

namespace Zal::EventDelegate {

constinit Event<CreateMapHandler> CreateMapEvent;
constinit Event<MapCreatedDelegate> MapCreatedEvent;
constinit Event<MapNotCreatedHandler> MapNotCreatedEvent;
constinit Event<MapWillLoadDelegate> MapWillLoadEvent;
constinit Event<MapLoadedDelegate> MapLoadedEvent;
constinit Event<MapErrorLoadDelegate> MapErrorLoadEvent;
constinit Event<ReloadMapDelegate> ReloadMapEvent;
constinit Event<UnloadMapDelegate> UnloadMapEvent;

constinit Event<LocationPermissionReceivedHandler> LocationPermissionReceived;
constinit Event<GpsLocationStatusDelegate> GpsLocationStatusEvent;
constinit Event<LocationProviderUpdatedHandler> LocationProviderUpdated;
constinit Event<MockLocationStatusChangedDelegate> MockLocationStatusChangedEvent;
constinit Event<ShowGpsAccuracyBannerHandler> ShowGpsAccuracyBanner;
constinit Event<GpsAccuracyBannerShowedHandler> GpsAccuracyBannerShowed;
constinit Event<AllowGpsFromMapHandler> AllowGpsFromMap;
constinit Event<MovingMapFarDelegate> MovingMapFarEvent;

constinit Event<RadarManagerAwakeHandler> RadarManagerAwake;
constinit Event<ToggleMapRotationModeDelegate> ToggleMapRotationMode;
constinit Event<ToggleMapPlayerCameraDelegate> ToggleMapPlayerCamera;
constinit Event<ShowHideRadarTopBarHandler> ShowHideRadarTopBar;
constinit Event<ShowFarTextHandler> ShowFarText;

constinit Event<DinoInstanciationDoneEventHandler> DinoInstantiateDone;
constinit Event<DinoPointDinoChosenEventHandler> OnDinoPointDinoChosen;
constinit Event<DinoPointDinoDestroyedEventHandler> OnDinoPointDinoDestroyed;
constinit Event<DinoRarityDailyCatchRetrievedHandler> DinoRarityDailyCatchRetrievedEvent;

constinit Event<MapObjectInstanciationDoneEventHandler> MapObjectInstantiateDone;
constinit Event<LongRangeCellCreatedDelegate> LongRangeCellCreatedEvent;
constinit Event<OpenFocusMapObjectDelegate> OpenFocusMapObjectEvent;
constinit Event<CloseFocusMapObjectDelegate> CloseFocusMapObjectEvent;
constinit Event<NotifyOutOfRangeUpHandler> NotifyOutOfRange;
constinit Event<OpenFocusOutOfRangeObjectPopUpHandler> OpenFocusOutOfRangeObjectPopUp;
constinit Event<CloseFocusOutOfRangeObjectPopUpHandler> CloseFocusOutOfRangeObjectPopUp;

constinit Event<PointOfInterestEventStartHandler> PointOfInterestEventStart;
constinit Event<PointOfInterestEventEndHandler> PointOfInterestEventEnd;

constinit Event<StartOpenSupplyDropHandler> StartOpenSupplyDropEvent;
constinit Event<EndOpenSupplyDropDelegate> EndOpenSupplyDropEvent;
constinit Event<SupplyDropCollectedHandler> SupplyDropCollected;
constinit Event<SupplyDropRewardHistoryReceivedHandler> SupplyDropRewardHistoryReceivedEvent;
constinit Event<SupplyDropRetrievedHandler> SupplyDropRetrieved;
constinit Event<ResetCooldownSupplyDropHandler> ResetSupplyDropCooldown;

constinit Event<PheromoneActivatedHandler> PheromoneActivated;
constinit Event<PheromoneConsumedHandler> PheromoneConsumed;
constinit Event<ActivatedPheromoneRetrievedHandler> ActivatedPheromoneRetrieved;

constinit Event<DailyLimitsRetrievedHandler> DailyLimitsRetrieved;

void OnLocationPermissionReceived(LocationPermissionState state) {
  Engine::World::Current().MainThread.Post(
      Engine::Work([state] { LocationPermissionReceived.Raise(state); }));
}

}  // namespace Zal::EventDelegate
