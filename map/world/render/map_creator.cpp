#include "map/world/render/map_creator.h"

#include "analytics/hub/performance_trace.h"
#include "data/framework/running_game.h"
#include "events/map_events.h"
#include "map/world/gps/gps_component.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/location_manager.h"
#include "map/world/places/playable_location_provider.h"
#include "map/world/radar_manager.h"
#include "map/world/render/player_avatar.h"
#include "map/world/sun_times.h"

namespace Zal {

using Engine::Vector3;

namespace {
constexpr const char* LOAD_TRACE = "Map.LoadMap";
}

void MapCreator::OnCreated() {
  _usesMapbox = PlayableLocationProvider::UseMapbox();
  _listeners.Add(Map().Loaded, [] {
    PerformanceTrace::Attributes how = PerformanceTrace::Player();
    how.emplace_back("success", "True");
    PerformanceTrace::Stop(LOAD_TRACE, how);
    EventDelegate::OnMapLoaded();
  });
}

TownMapWrapper& MapCreator::Wrapper() const {
  if (_usesMapbox) return *_mapbox;
  return *_google;
}

void MapCreator::Begin(const OrvLatLng& origin) {
  Wrapper().SetOrigin(origin);
  _texturer->Init();
  Paint(_texturer->CurrentStyle());
  _isMapCreated = true;
}

void MapCreator::Paint(const MapTexturer::Style& style) {
  if (!_usesMapbox) return _google->SetStyle(style);
  _mapbox->ClearGoModifiers();
  for (const auto& [layer, colour] : style.Modifiers) _mapbox->AddLayerMaterialModifier(layer, colour);
}

void MapCreator::LoadMapWithPosition(Vector3 position) {
  EventDelegate::OnMapWillLoad();
  PerformanceTrace::Start("MAP", LOAD_TRACE, {{"gamemode", "Main"}});
  Map().LoadAround({position.X, 0, position.Z});
}

void MapCreatorRadar::OnFirstFrame() {
  RadarManager::Instance().SetMapService(Wrapper());
  CreateMapWhenPossible();
  if (!_isMapCreated) EventDelegate::FireMapNotCreatedEvent();
}

void MapCreatorRadar::OnFrame() {
  if (!_isMapCreated) return CreateMapWhenPossible();
  constexpr float STEP = 90;  // metres, about a block
  const LocationManager& locations = LocationManager::Instance();
  const Vector3 player = locations.CurrentPlayerVectPosition();
  if ((player - locations.CurrentMapPostion()).Length() > STEP) LoadMapWithPosition(player);
}

void MapCreatorRadar::CreateMapWhenPossible() {
  const auto& madeUp = GetWorld().Get<MadeUpPlace>().Origin;
  if (madeUp && !RunningGame::Current().IsTutorialComplete()) return CreateMap(*madeUp);
  if (GpsLessManager::IsGpsLessModeActive()) {
    constexpr OrvLatLng LONDON{51.511, -0.085};
    return CreateMap(GpsLessManager::Instance().GetStart().value_or(LONDON));
  }
  if (!GpsComponent::IsRunning()) return;
  const Engine::LocationFix fix = GpsComponent::GetCurrentLocation();
  CreateMap({fix.Latitude, fix.Longitude});
}

void MapCreatorRadar::CreateMap(OrvLatLng origin) {
  if (_isMapCreated) return;
  LocationManager::Instance().InitOrigin(origin);
  SunTimes::Instance().SetSunTimeInfo();
  Begin(origin);
  if (const auto avatar = GetWorld().Find<PlayerAvatar>()) avatar->Place({});
  EventDelegate::OnMapCreated();
  LoadMapWithPosition({});
  GpsLessManager::Instance().OnMapCreated();
}

void MapCreatorRadar::LoadMapWithPosition(Vector3 position) {
  RadarManager::Instance().InitCurrentPosition(position);
  MapCreator::LoadMapWithPosition(position);
}

}  // namespace Zal
