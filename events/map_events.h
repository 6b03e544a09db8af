// The map: position, places, creatures and drops around the player.
#pragma once
#include "commands/forward.h"
#include "engine/device/location.h"
#include "engine/math/vector.h"
#include "engine/scene/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "map/forward.h"

namespace Zal::EventDelegate {

// --- The map is made around a position, and unloaded where it isn't needed
using CreateMapHandler = Handler<const OrvLatLng&>;
// Being inline, this is one object shared by every source file that includes the header, and
// constinit makes it ready before any static constructor runs. Handlers may therefore be attached
// that early. The same holds for the other events below.
inline constinit Event<CreateMapHandler> CreateMapEvent;
// The position is passed by reference, so a handler that needs it later has to copy it.
inline void FireCreateMapEvent(const OrvLatLng& location) { CreateMapEvent.Raise(location); }

using MapCreatedDelegate = Handler<>;
inline constinit Event<MapCreatedDelegate> MapCreatedEvent;
inline void OnMapCreated() { MapCreatedEvent.Raise(); }

using MapNotCreatedHandler = Handler<>;
inline constinit Event<MapNotCreatedHandler> MapNotCreatedEvent;
inline void FireMapNotCreatedEvent() { MapNotCreatedEvent.Raise(); }

using MapWillLoadDelegate = Handler<>;
// Loading has two outcomes with separate events, MapLoadedEvent and MapErrorLoadEvent. A handler
// that begins something here has to end it on both, or it stays begun after an error.
inline constinit Event<MapWillLoadDelegate> MapWillLoadEvent;
inline void OnMapWillLoad() { MapWillLoadEvent.Raise(); }

using MapLoadedDelegate = Handler<>;
inline constinit Event<MapLoadedDelegate> MapLoadedEvent;
inline void OnMapLoaded() { MapLoadedEvent.Raise(); }

using MapErrorLoadDelegate = Handler<>;
inline constinit Event<MapErrorLoadDelegate> MapErrorLoadEvent;
inline void OnMapErrorLoad() { MapErrorLoadEvent.Raise(); }

using ReloadMapDelegate = Handler<>;
inline constinit Event<ReloadMapDelegate> ReloadMapEvent;
// The function only raises the event. The work is left to the attached handlers, and the caller
// gets no result to tell whether it was done.
inline void ReloadMap() { ReloadMapEvent.Raise(); }

using UnloadMapDelegate = Handler<>;
inline constinit Event<UnloadMapDelegate> UnloadMapEvent;
inline void UnloadMap() { UnloadMapEvent.Raise(); }

// --- Where the player is, and whether the device may tell
using LocationPermissionReceivedHandler = Handler<LocationPermissionState>;
// Raise this through OnLocationPermissionReceived, which moves the call to the main thread.
// Calling Raise directly would skip that step and leave the handlers without that change of
// thread.
inline constinit Event<LocationPermissionReceivedHandler> LocationPermissionReceived;
// Any thread may call this. The handlers run on the main thread, later.
void OnLocationPermissionReceived(LocationPermissionState state);

using GpsLocationStatusDelegate = Handler<bool, Engine::LocationStatus>;
// The two values are passed on unchecked and uncombined. A handler has to look at both, as the
// status doesn't replace the user's own setting.
inline constinit Event<GpsLocationStatusDelegate> GpsLocationStatusEvent;
inline void OnGpsLocationStatus(bool isEnabledByUser, Engine::LocationStatus status) {
  GpsLocationStatusEvent.Raise(isEnabledByUser, status);
}

using LocationProviderUpdatedHandler = Handler<const std::vector<std::string>&>;
inline constinit Event<LocationProviderUpdatedHandler> LocationProviderUpdated;
// An empty list is raised like any other, so a handler that takes the first provider must check
// the size before.
inline void FireLocationProviderUpdated(const std::vector<std::string>& providers) {
  LocationProviderUpdated.Raise(providers);
}

using MockLocationStatusChangedDelegate = Handler<bool>;
inline constinit Event<MockLocationStatusChangedDelegate> MockLocationStatusChangedEvent;
inline void FireMockLocationStatusChangedEvent(bool isMock) { MockLocationStatusChangedEvent.Raise(isMock); }

using ShowGpsAccuracyBannerHandler = Handler<>;
// This asks for the banner, while GpsAccuracyBannerShowed below tells that it was shown. Raising
// one doesn't raise the other here.
inline constinit Event<ShowGpsAccuracyBannerHandler> ShowGpsAccuracyBanner;
inline void OnShowGpsAccuracyBanner() { ShowGpsAccuracyBanner.Raise(); }

using GpsAccuracyBannerShowedHandler = Handler<>;
inline constinit Event<GpsAccuracyBannerShowedHandler> GpsAccuracyBannerShowed;
inline void OnGpsAccuracyBannerShowed() { GpsAccuracyBannerShowed.Raise(); }

using AllowGpsFromMapHandler = Handler<bool>;
inline constinit Event<AllowGpsFromMapHandler> AllowGpsFromMap;
inline void FireAllowGpsFromMap(bool state) { AllowGpsFromMap.Raise(state); }

// --- The view of the map and the bar above it
using RadarManagerAwakeHandler = Handler<>;
inline constinit Event<RadarManagerAwakeHandler> RadarManagerAwake;
inline void FireRadarManagerAwake() { RadarManagerAwake.Raise(); }

using ToggleMapRotationModeDelegate = Handler<>;
// No target state is given, so two raises aren't the same as one: the handler has to turn the mode
// it finds into the next.
inline constinit Event<ToggleMapRotationModeDelegate> ToggleMapRotationMode;
inline void OnToggleMapRotationMode() { ToggleMapRotationMode.Raise(); }

using ToggleMapPlayerCameraDelegate = Handler<bool>;
// Unlike the rotation event, this one names the wanted state. Raising true twice asks for the same
// thing twice, not for a change back.
inline constinit Event<ToggleMapPlayerCameraDelegate> ToggleMapPlayerCamera;
inline void FireToggleMapPlayerCamera(bool toggleOn) { ToggleMapPlayerCamera.Raise(toggleOn); }

using ShowHideRadarTopBarHandler = Handler<bool>;
inline constinit Event<ShowHideRadarTopBarHandler> ShowHideRadarTopBar;
inline void OnShowHideRadarTopBar(bool isShown) { ShowHideRadarTopBar.Raise(isShown); }

// --- Creatures on the map
using DinoInstanciationDoneEventHandler = Handler<const Ref<DinoPointController>&>;
// The three events that carry a DinoPointController have the same signature under different
// aliases, and an alias makes no new type. The compiler therefore accepts a handler attached to
// the wrong one.
inline constinit Event<DinoInstanciationDoneEventHandler> DinoInstantiateDone;
inline void OnDinoInstantiateDone(const Ref<DinoPointController>& point) { DinoInstantiateDone.Raise(point); }

using DinoPointDinoChosenEventHandler = Handler<const Ref<DinoPointController>&>;
// Here the On prefix belongs to the event and Fire to the function, whereas OnDinoInstantiateDone
// above is a function. Check which is meant before calling or attaching.
inline constinit Event<DinoPointDinoChosenEventHandler> OnDinoPointDinoChosen;
inline void FireDinoPointDinoChosen(const Ref<DinoPointController>& point) {
  OnDinoPointDinoChosen.Raise(point);
}

using DinoPointDinoDestroyedEventHandler = Handler<const Ref<DinoPointController>&>;
inline constinit Event<DinoPointDinoDestroyedEventHandler> OnDinoPointDinoDestroyed;
inline void FireDinoPointDinoDestroyed(const Ref<DinoPointController>& point) {
  OnDinoPointDinoDestroyed.Raise(point);
}

using DinoRarityDailyCatchRetrievedHandler = Handler<const Ptr<GetDinoRarityDailyCatch_Response>&>;
// The response goes out as given, with no test for null or for a failed request, so such checks
// are left to the handlers.
inline constinit Event<DinoRarityDailyCatchRetrievedHandler> DinoRarityDailyCatchRetrievedEvent;
inline void FireDinoRarityDailyCatchRetrieved(const Ptr<GetDinoRarityDailyCatch_Response>& response) {
  DinoRarityDailyCatchRetrievedEvent.Raise(response);
}

// --- Objects on the map
// One that the player taps is focused until its popup closes.
using MapObjectInstanciationDoneEventHandler =
    Handler<const std::string&, const std::string&, const Ref<Engine::SceneObject>&>;
inline constinit Event<MapObjectInstanciationDoneEventHandler> MapObjectInstantiateDone;
// Both ids are strings, so exchanging them compiles. The event's id comes first, then the
// configuration's.
inline void OnMapObjectInstantiateDone(const std::string& eventId, const std::string& configId,
                                       const Ref<Engine::SceneObject>& mapObject) {
  MapObjectInstantiateDone.Raise(eventId, configId, mapObject);
}

using LongRangeCellCreatedDelegate = Handler<>;
inline constinit Event<LongRangeCellCreatedDelegate> LongRangeCellCreatedEvent;
inline void OnLongRangeCellCreated() { LongRangeCellCreatedEvent.Raise(); }

using OpenFocusMapObjectDelegate =
    Handler<const std::string&, MapObjectType, const Ref<Engine::SceneObject>&>;
// The sender is the object in the scene, given only on opening. A handler that needs it at closing
// has to keep it from here.
inline constinit Event<OpenFocusMapObjectDelegate> OpenFocusMapObjectEvent;
inline void OnOpenFocusMapObject(const std::string& locationId, MapObjectType objectType,
                                 const Ref<Engine::SceneObject>& sender) {
  OpenFocusMapObjectEvent.Raise(locationId, objectType, sender);
}

using CloseFocusMapObjectDelegate = Handler<const std::string&, MapObjectType>;
// To match a closing with its opening, compare both id and type: nothing here says that an id is
// unique across types.
inline constinit Event<CloseFocusMapObjectDelegate> CloseFocusMapObjectEvent;
inline void OnCloseFocusMapObject(const std::string& locationId, MapObjectType objectType) {
  CloseFocusMapObjectEvent.Raise(locationId, objectType);
}

using OpenFocusOutOfRangeObjectPopUpHandler = Handler<>;
// Neither this event nor its closing names an object, so handlers can't tell two such popups
// apart.
inline constinit Event<OpenFocusOutOfRangeObjectPopUpHandler> OpenFocusOutOfRangeObjectPopUp;
inline void OnOpenFocusOutOfRangeObjectPopUp() { OpenFocusOutOfRangeObjectPopUp.Raise(); }

using CloseFocusOutOfRangeObjectPopUpHandler = Handler<>;
inline constinit Event<CloseFocusOutOfRangeObjectPopUpHandler> CloseFocusOutOfRangeObjectPopUp;
inline void OnCloseFocusOutOfRangeObjectPopUp() { CloseFocusOutOfRangeObjectPopUp.Raise(); }

// The object of a live event is there: what pointed to it from afar isn't needed.
using NotifyOutOfRangeUpHandler = Handler<const std::string&>;
// The string is an event id, like the first argument of MapObjectInstantiateDone, not a locationId
// as in the focus events.
inline constinit Event<NotifyOutOfRangeUpHandler> NotifyOutOfRange;
inline void OnNotifyOutOfRange(const std::string& eventId) { NotifyOutOfRange.Raise(eventId); }

// --- Live events that put objects on the map
using PointOfInterestEventStartHandler = Handler<const Ptr<IPointOfInterestEvent>&>;
// Start and end both pass the live event itself, so a handler can use it to find at the end what
// it set up at the start.
inline constinit Event<PointOfInterestEventStartHandler> PointOfInterestEventStart;
inline void FirePointOfInterestEventStart(const Ptr<IPointOfInterestEvent>& event) {
  PointOfInterestEventStart.Raise(event);
}

using PointOfInterestEventEndHandler = Handler<const Ptr<IPointOfInterestEvent>&>;
inline constinit Event<PointOfInterestEventEndHandler> PointOfInterestEventEnd;
inline void FirePointOfInterestEventEnd(const Ptr<IPointOfInterestEvent>& event) {
  PointOfInterestEventEnd.Raise(event);
}

// --- Supply drops
using StartOpenSupplyDropHandler = Handler<int64_t>;
// Only the start names the drop. After a start with 42 and an end with false, the end handler
// knows that opening failed but must have kept 42 to know for which drop.
inline constinit Event<StartOpenSupplyDropHandler> StartOpenSupplyDropEvent;
inline void StartOnOpenSupplyDrop(int64_t supplyDropId) { StartOpenSupplyDropEvent.Raise(supplyDropId); }

using EndOpenSupplyDropDelegate = Handler<bool>;
inline constinit Event<EndOpenSupplyDropDelegate> EndOpenSupplyDropEvent;
inline void EndOnOpenSupplyDrop(bool ok) { EndOpenSupplyDropEvent.Raise(ok); }

using SupplyDropCollectedHandler = Handler<bool, const std::vector<Ptr<Reward>>&>;
// Success and rewards are independent arguments: the rewards are passed on even when ok is false.
// Test ok before showing them.
inline constinit Event<SupplyDropCollectedHandler> SupplyDropCollected;
inline void FireSupplyDropCollected(bool ok, const std::vector<Ptr<Reward>>& rewards) {
  SupplyDropCollected.Raise(ok, rewards);
}

// The same for reports, with the place and everything that it gave.
using SupplyDropCollectedEventHandler = Handler<const MapObjectOpenEventParameters&>;
// Raising SupplyDropCollected doesn't raise this one here. Code that wants both the display and
// the report has to make both calls.
inline constinit Event<SupplyDropCollectedEventHandler> SupplyDropCollectedEvent;
inline void FireSupplyDropCollectedEvent(const MapObjectOpenEventParameters& parameters) {
  SupplyDropCollectedEvent.Raise(parameters);
}

using CloseSupplyDropFocusViewHandler = Handler<>;
inline constinit Event<CloseSupplyDropFocusViewHandler> CloseSupplyDropFocusView;
inline void FireCloseSupplyDropFocusView() { CloseSupplyDropFocusView.Raise(); }

using SupplyDropRewardHistoryReceivedHandler = Handler<const std::string&>;
inline constinit Event<SupplyDropRewardHistoryReceivedHandler> SupplyDropRewardHistoryReceivedEvent;
inline void FireSupplyDropRewardHistoryReceivedEvent(const std::string& rewardHistory) {
  SupplyDropRewardHistoryReceivedEvent.Raise(rewardHistory);
}

using SupplyDropRetrievedHandler = Handler<const Ptr<GetSupplyDrop_Response>&>;
inline constinit Event<SupplyDropRetrievedHandler> SupplyDropRetrieved;
inline void FireSupplyDropRetrieved(const Ptr<GetSupplyDrop_Response>& response) {
  SupplyDropRetrieved.Raise(response);
}

using ResetCooldownSupplyDropHandler = Handler<const Ptr<ResetCooldownSupplyDrop_Response>&>;
inline constinit Event<ResetCooldownSupplyDropHandler> ResetSupplyDropCooldown;
inline void FireResetSupplyDropCooldown(const Ptr<ResetCooldownSupplyDrop_Response>& response) {
  ResetSupplyDropCooldown.Raise(response);
}

// The drop needn't be waited for any more, and opens at once.
using TriggerExtraSpinDelegate = Handler<>;
inline constinit Event<TriggerExtraSpinDelegate> TriggerExtraSpin;
inline void FireTriggerExtraSpin() { TriggerExtraSpin.Raise(); }

// --- Scents draw creatures near
using PheromoneActivatedHandler = Handler<const std::string&, const std::string&, int64_t>;
// The first two arguments are both strings: id, then name. The duration is a bare integer whose
// unit the type doesn't tell, so raiser and handlers must agree on it.
inline constinit Event<PheromoneActivatedHandler> PheromoneActivated;
inline void FirePheromoneActivated(const std::string& id, const std::string& name, int64_t duration) {
  PheromoneActivated.Raise(id, name, duration);
}

using PheromoneConsumedHandler = Handler<const Ptr<PheromoneSave>&>;
// Here the whole saved record is passed, where PheromoneActivated gives separate values. A handler
// for one can't be attached to the other.
inline constinit Event<PheromoneConsumedHandler> PheromoneConsumed;
inline void FirePheromoneConsumed(const Ptr<PheromoneSave>& pheromone) { PheromoneConsumed.Raise(pheromone); }

using ActivatedPheromoneRetrievedHandler = Handler<const Ptr<GetActivatedPheromone_Response>&>;
inline constinit Event<ActivatedPheromoneRetrievedHandler> ActivatedPheromoneRetrieved;
inline void FireActivatedPheromoneRetrieved(const Ptr<GetActivatedPheromone_Response>& response) {
  ActivatedPheromoneRetrieved.Raise(response);
}

// --- What the map gives in a day
using DailyLimitsRetrievedHandler = Handler<const Ptr<GetDailyLimits_Response>&>;
inline constinit Event<DailyLimitsRetrievedHandler> DailyLimitsRetrieved;
inline void FireDailyLimitsRetrieved(const Ptr<GetDailyLimits_Response>& response) {
  DailyLimitsRetrieved.Raise(response);
}

}  // namespace Zal::EventDelegate
