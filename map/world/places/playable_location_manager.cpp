#include "map/world/places/playable_location_manager.h"

#include <algorithm>
#include <chrono>

#include "analytics/hub/performance_trace.h"
#include "base/values/text.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "events/game_state_events.h"
#include "events/map_events.h"
#include "events/store_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/radar_manager.h"
#include "net/protocol/game_server.h"
#include "session/framework/orvex_net_wrapper.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Engine::Routine;
using Engine::Task;
using OrvexNet::Geoloc::CenterPoint;
using OrvexNet::Geoloc::StorageEntry;

namespace {

constexpr float PLAYABLE_LOCATIONS_REFRESH_RATE = 10;  // seconds, from the end of a request to the next one
constexpr float GEO_STORAGE_REFRESH_RATE = 21;
constexpr float CHECK_CURRENT_CELL_REFRESH_RATE = 1;
constexpr double WORKTIME_UNTIL_YIELD = 0.004;  // seconds of real time: the frame has more to do
constexpr double PAUSE = 0.01;

double RealTime() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

OrvLatLng PlaceOfPlayer() { return RadarManager::Instance().GetCurrentPlayerLatLng(); }

// A session plays with a server; tests of the map may do without.
bool IsConnected() {
  return !OrvexNetWrapper::IsUsable() || OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->IsConnected();
}

bool IsDue(float& time, float seconds, float rate) {
  time += seconds;
  if (time <= rate) return false;
  time = 0;
  return true;
}

}  // namespace

// --- Once

void PlayableLocationManager::OnCreated() {
  if (const auto setting = DataManager::Instance().Data.RadarSettings.Get())
    setting->ValidatePlyableLocationsCacheVersion();
  _vipStatus = RunningGame::Current().HasActiveSubscription();
  // It also hears what happens while the map is away, as during a battle.
  using Event = Ptr<IPointOfInterestEvent>;
  _listeners.Add(EventDelegate::PointOfInterestEventStart, [this](const Event& event) {
    ForEachCell([event](IRadarCell& cell) { cell.PointOfInterestEventStarted(event); });
  });
  _listeners.Add(EventDelegate::PointOfInterestEventEnd, [this](const Event& event) {
    ForEachCell([event](IRadarCell& cell) { cell.PointOfInterestEventEnd(event); });
  });
  _listeners.Add(EventDelegate::SubscriptionStatusCheckDone, this,
                 &PlayableLocationManager::OnSubscriptionStatusCheckDone);
  // Before, nobody knows where the player is, nor what time it is there.
  _listeners.Add(EventDelegate::MapCreatedEvent, [this] { _isMapCreated = true; });
  _listeners.Add(EventDelegate::OnRadarRefocusedAndOld,
                 [this] { ForEachCell([](IRadarCell& cell) { cell.ClearAndReloadCell(); }); });
}

void PlayableLocationManager::OnEnabled() {
  // Whoever comes back from a sanctuary has changed it.
  _geoStorageRefreshTime = GEO_STORAGE_REFRESH_RATE;
}

void PlayableLocationManager::OnFirstFrame() {
  // What is asked for is asked at once.
  _playableLocationsRefreshTime = PLAYABLE_LOCATIONS_REFRESH_RATE;
  _geoStorageRefreshTime = GEO_STORAGE_REFRESH_RATE;
}

void PlayableLocationManager::OnShutDown() {
  for (const auto& [_, cell] : _longRangeCellCollection) cell->ClearCell();
  _longRangeCellCollection.clear();
}

// Where nothing may stand, and where partners are, must be known first. The map goes on without either.
Routine PlayableLocationManager::Prepare(PlayableLocationManager* self) {
  if (OrvexNetWrapper::IsUsable() && !PlayableLocationProvider::UseMapbox()) {
    const OrvLatLng place = PlaceOfPlayer();
    const auto blacklist = New<OrvexNet::Geoloc::PlayableLocationBlacklist>(place.Lat, place.Lng);
    co_await OrvexNet::Geoloc::PlayableLocationBlacklist::SendAndSet(blacklist);
  }
  const std::vector<std::string> partnerTypes =
      PointOfInterestEventManager::IsValid()
          ? PointOfInterestEventManager::Instance().GetPartnerLocationTypes()
          : std::vector<std::string>();
  if (OrvexNetWrapper::IsUsable() && !partnerTypes.empty()) {
    const OrvLatLng place = PlaceOfPlayer();
    const CenterPoint here{place.Lat, place.Lng};
    const auto partners =
        New<OrvexNet::Geoloc::PartnerPlayableLocation>(here, Orvex::Join(partnerTypes, ","));
    co_await partners->Send();
    if (partners->Continue() && partners->Response()) self->_partners.Set(partners->Response()->partners);
  }
  self->_isPrepared = true;
}

// --- Now and then

void PlayableLocationManager::OnFrame() {
  TellNextCell();
  if (!_isMapCreated || !RadarManager::IsValid() || !IsConnected()) return;
  // The other provider's cells have another size. What the player looks at stays on the map until then.
  if (_usesMapbox != PlayableLocationProvider::UseMapbox()) {
    if (PopupManager::Instance().IsPopupOpen()) return;
    _usesMapbox = !_usesMapbox;
    return EventDelegate::ReloadMap();
  }
  if (!_isPrepared && !_preparation.IsRunning()) _preparation = Start(Prepare(this));
  if (!_isPrepared) return;
  const float seconds = GetWorld().Clock.Delta();
  UpdatePlayableLocations(seconds);
  UpdateGeoStorage(seconds);
  UpdateCurrentLongRangeCell(seconds);
}

void PlayableLocationManager::UpdatePlayableLocations(float seconds) {
  if (_request.IsRunning() || !IsDue(_playableLocationsRefreshTime, seconds, PLAYABLE_LOCATIONS_REFRESH_RATE))
    return;
  _request = Start(GetPlayableLocations(this));
}

void PlayableLocationManager::UpdateGeoStorage(float seconds) {
  if (!_canSeekGeoStorage || _storageRequest.IsRunning()) return;
  if (IsDue(_geoStorageRefreshTime, seconds, GEO_STORAGE_REFRESH_RATE))
    _storageRequest = Start(GetPlayableLocationStorageAround(this));
}

void PlayableLocationManager::UpdateCurrentLongRangeCell(float seconds) {
  if (_longRangeCellCollection.empty()) return;
  if (!IsDue(_checkCurrentCellRefreshTime, seconds, CHECK_CURRENT_CELL_REFRESH_RATE)) return;
  const OrvLatLng place = PlaceOfPlayer();
  const uint64_t current = GeolocUtils::LongRangeCellId(place.Lat, place.Lng);
  if (!_longRangeCellCollection.Contains(current)) return;
  std::vector<uint64_t> near = GeolocUtils::GetCellNeighborsId(GeolocUtils::LongRangeCellLevel(), current);
  near.push_back(current);
  if (!_nearCells.IsRunning()) _nearCells = Start(FillNearCells(this, std::move(near)));
}

// One after the other, since each takes its time.
Routine PlayableLocationManager::FillNearCells(PlayableLocationManager* self, std::vector<uint64_t> near) {
  const Cells cells = self->_longRangeCellCollection;
  for (const auto& [id, cell] : cells) {
    if (!self->_longRangeCellCollection.Contains(id)) continue;  // gone since
    if (Engine::Contains(near, id)) {
      cell->CreateShortRangeCell();
    } else {
      cell->ClearShortRangeCell();
    }
    co_await Engine::NextFrame();
  }
}

Routine PlayableLocationManager::GetPlayableLocations(PlayableLocationManager* self) {
  const std::optional<PlacesOfCells> places = co_await self->Request(PlaceOfPlayer());
  if (!places) {
    Engine::LogWarning("Map", "playable location long range error ");
    co_return;
  }
  self->_build.Stop();
  self->_build = self->Start(CreateLongRangeCell(self, *places));
}

// A large answer takes several frames. The player's map keeps going meanwhile.
Routine PlayableLocationManager::CreateLongRangeCell(PlayableLocationManager* self, PlacesOfCells places) {
  constexpr const char* TRACE = "Map.LoadObjects";
  if (self->_longRangeCellCollection.empty()) {
    PerformanceTrace::Attributes how = PerformanceTrace::Player();
    how.push_back(PerformanceTrace::Cheat());
    PerformanceTrace::Start("MAP", TRACE, how);
  }
  std::vector<uint64_t> seen;
  bool isAnyNew = false;
  double pauseAt = RealTime() + WORKTIME_UNTIL_YIELD;
  for (const auto& [cellId, collection] : places) {
    if (!collection) continue;
    isAnyNew |= self->AddCell(cellId, collection->Locations);
    seen.push_back(cellId);
    if (RealTime() < pauseAt) continue;
    co_await Engine::Seconds(PAUSE);
    pauseAt = RealTime() + WORKTIME_UNTIL_YIELD;
  }
  if (isAnyNew) self->DropCellsBut(seen);
  self->_canSeekGeoStorage = true;
  PerformanceTrace::Stop(TRACE);
  // What players have left there is to be seen with the rest.
  if (isAnyNew) self->_geoStorageRefreshTime = GEO_STORAGE_REFRESH_RATE;
  EventDelegate::OnLongRangeCellCreated();
}

bool PlayableLocationManager::AddCell(uint64_t cellId, const IRadarCell::LocationMap& places) {
  const auto& make = GetWorld().Get<RadarCellMaker>().Make;
  if (_longRangeCellCollection.Contains(cellId) || !make) return false;
  _longRangeCellCollection[cellId] = make(places, cellId);
  return true;
}

void PlayableLocationManager::DropCellsBut(const std::vector<uint64_t>& seen) {
  const Cells cells = _longRangeCellCollection;
  for (const auto& [id, cell] : cells) {
    if (Engine::Contains(seen, id)) continue;
    _longRangeCellCollection.Remove(id);
    cell->ClearCell();
  }
}

// --- What players left

Routine PlayableLocationManager::GetPlayableLocationStorageAround(PlayableLocationManager* self) {
  if (!self->GetWorld().Get<RadarCellMaker>().MakeSanctuaries || !OrvexNetWrapper::IsUsable()) co_return;
  const auto sanctuaries = DataManager::Instance().Data.SanctuaryConfig.Get();
  if (!sanctuaries || !sanctuaries->IsSanctuaryActive) co_return;
  const OrvLatLng place = PlaceOfPlayer();
  const auto request =
      New<OrvexNet::Geoloc::PlayableLocationStorageAround>(CenterPoint{place.Lat, place.Lng});
  co_await request->Send();
  if (request->Continue() && request->Response()) {
    self->CreateStorageObject(request->Response()->storages);
  } else {
    Engine::LogWarning("Map", "storage around error ");
  }
}

void PlayableLocationManager::CreateStorageObject(const std::vector<StorageEntry>& storages) {
  const Cells cells = _longRangeCellCollection;
  for (const auto& [id, cell] : cells) {
    std::vector<StorageEntry> within;
    std::ranges::copy_if(storages, std::back_inserter(within), [cellId = id](const StorageEntry& entry) {
      return GeolocUtils::LongRangeCellId(entry.latitude, entry.longitude) == cellId;
    });
    cell->SetStorage(within);
  }
}

// --- All cells

void PlayableLocationManager::ForEachCell(const CellWork& work) {
  for (const auto& [id, _] : _longRangeCellCollection) _cellWork.emplace_back(id, work);
}

// Cells come and go meanwhile: those that have gone are left alone. What the player looks at stays until he is through.
void PlayableLocationManager::TellNextCell() {
  if (_cellWork.empty() || (PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen())) return;
  const auto [id, work] = std::move(_cellWork.front());
  _cellWork.pop_front();
  if (const Ptr<IRadarCell> cell = GetRadarCell(id)) work(*cell);
}

void PlayableLocationManager::OnSubscriptionStatusCheckDone(bool isSubscribed) {
  if (std::exchange(_vipStatus, isSubscribed) == isSubscribed) return;
  ForEachCell([](IRadarCell& cell) { cell.VipStatusChanged(); });
}

Ptr<IRadarCell> PlayableLocationManager::GetRadarCell(uint64_t cellId) const {
  const Ptr<IRadarCell>* const cell = _longRangeCellCollection.Find(cellId);
  return cell ? *cell : nullptr;
}

std::vector<std::string> PlayableLocationManager::ExtendWithNeighborhoodPoint(
    std::vector<std::string> locationTypes, const std::string& prefix, double distanceToCompareTo,
    const std::vector<std::string>& whiteList, const OrvLatLng& position) const {
  for (const auto& [_, cell] : _longRangeCellCollection) {
    for (const auto& [pointId, place] : cell->CellPointCollection()) {
      const double distance =
          GeolocUtils::DistanceInMeter(position, OrvLatLng{place->Latitude(), place->Longitude()});
      if (distance > distanceToCompareTo) continue;
      for (const std::string& type : place->Types()) {
        if (Engine::Contains(whiteList, type) && !Engine::Contains(locationTypes, type))
          locationTypes.push_back(prefix + type);
      }
    }
  }
  return locationTypes;
}

}  // namespace Zal
