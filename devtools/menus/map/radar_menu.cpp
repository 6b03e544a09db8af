#include "devtools/menus/map/radar_menu.h"

#include <array>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/gps_less_data.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/framework/record_options.h"
#include "devtools/menus/map/circle_ruler.h"
#include "devtools/menus/map/map_marks.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "events/map_events.h"
#include "map/drone/drone_answers.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/map_projection.h"
#include "map/habitats/continental_creatures_manager.h"
#include "map/world/forced_map.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/location_manager.h"
#include "map/world/places/playable_location_provider.h"
#include "map/world/radar_manager.h"
#include "map/world/render/resident_radar_service.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "map/world/sun_times.h"

namespace Zal {

namespace {

Engine::World& World() { return Engine::World::Current(); }

// --- What is seen over the map

void ListOverlays(DebugMenu& menu) {
  MapOverlays& overlays = World().Get<MapOverlays>();
  menu.Heading("Shown on the map");
  menu.Switch("Spawn points", overlays.HasSpawnPoints, [&overlays](bool isOn) {
    overlays.HasSpawnPoints = isOn;
    EventDelegate::OnToggleSpawnPointDisplayDebugCheat(isOn);
  });
  menu.Switch("Playable locations", overlays.HasPlayableLocations, [&overlays](bool isOn) {
    overlays.HasPlayableLocations = isOn;
    EventDelegate::OnTogglePlayableLocationDebugCheat(isOn);
  });
  menu.Switch("Odds", overlays.HasOdds, [&overlays](bool isOn) {
    overlays.HasOdds = isOn;
    EventDelegate::OnToggleOddsDebugCheat(isOn);
  });
  menu.Switch("Short Range Tracker", overlays.HasShortRange,
              [&overlays](bool isOn) { overlays.HasShortRange = isOn; });
}

void ListRuler(DebugMenu& menu) {
  const auto& ruler = World().Get<RadarDebugCircleRuler::State>();
  const float feet = ruler.Metres * GeolocUtils::METER_TO_FEET;
  menu.Switch("Debug Circle Ruler", ruler.IsOn,
              [&ruler](bool) { EventDelegate::FireToggleActiveDebugCircleRulerEvent(ruler.Metres); });
  menu.Number(
      "Radius in metres", int64_t(ruler.Metres),
      [](int64_t metres) {
        EventDelegate::FireChangeSizeDebugCircleRulerEvent(float(std::clamp<int64_t>(metres, 1, 5000)));
      },
      {-100, -10, 10, 100});
  menu.Value("Radius", Orvex::ToText(ruler.Metres) + "m - " + Orvex::Format("{0:0.0}ft", feet));
}

// --- Where the player is

std::vector<DebugOption> Destinations() {
  std::vector<DebugOption> options;
  for (const auto& [guid, location] : DataManager::Instance().GetAllValidGpsLessLocations())
    options.push_back({"GPL-" + location->DevName, guid});
  return options;
}

void GoToListed(const std::string& guid) {
  const auto location = DataLink<GpsLessLocationData>(guid).Get();
  if (location) DebugFactory::Tell(TeleportTo({location->GetLatitude(), location->GetLongitude()}));
}

// In metres.
void MoveBy(float east, float north) {
  const OrvLatLng here = LocationManager::Instance().CurrentPlayerLatLng();
  const MapProjection around(here);
  DebugFactory::Tell(TeleportTo(around.ToPlace({east, 0, north})));
}

void ListPlaces(DebugMenu& menu, RadarMenuState& state) {
  if (!state.Destination) state.Destination = LocationManager::Instance().CurrentPlayerLatLng();
  menu.Heading("Teleport");
  const auto edit = [&menu, &state](const char* label, double OrvLatLng::* degrees) {
    menu.Input(label, Orvex::ToText((*state.Destination).*degrees),
               [&state, degrees](const std::string& typed) {
                 if (const auto number = Orvex::ParseReal(typed)) (*state.Destination).*degrees = *number;
               });
  };
  edit("Latitude", &OrvLatLng::Lat);
  edit("Longitude", &OrvLatLng::Lng);
  menu.Button("Teleport", [&state] { DebugFactory::Tell(TeleportTo(*state.Destination)); });
  menu.Choice("Teleport to", "", &Destinations, &GoToListed);
  constexpr float STEP = 50;
  menu.Buttons({{"North", [] { MoveBy(0, STEP); }},
                {"East", [] { MoveBy(STEP, 0); }},
                {"South", [] { MoveBy(0, -STEP); }},
                {"West", [] { MoveBy(-STEP, 0); }}});
}

// --- What time it is there

constexpr std::array MOMENTS = {"Dawn", "Day", "Dusk", "Night"};
constexpr std::array DAYS = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

// Their keys are their places; that of the first one is empty.
template <size_t COUNT>
std::vector<DebugOption> OptionsOf(const std::array<const char*, COUNT>& names, const char* none) {
  std::vector<DebugOption> options = {{none, ""}};
  for (size_t i = 0; i < COUNT; i++) options.push_back({names[i], std::to_string(i)});
  return options;
}

void ForceWeekDay(const std::string& key) {
  const auto day = Orvex::ParseInteger(key);
  const std::optional<int32_t> chosen = day ? std::optional(int32_t(*day)) : std::nullopt;
  if (std::exchange(ForcedMap::Instance().WeekDay, chosen) == chosen) return;
  EventDelegate::ReloadMap();
  EventDelegate::FireCloseDebugMenu();
}

void MoveTime(Orvex::TimeSpan ahead) {
  ForcedMap::Instance().Ahead = ahead;
  EventDelegate::ReloadMap();
}

void ListTime(DebugMenu& menu) {
  ForcedMap& forced = ForcedMap::Instance();
  menu.Heading("Time on the map");
  menu.Choice(
      "Time of day", forced.Moment ? MOMENTS[size_t(*forced.Moment)] : "Auto",
      [] { return OptionsOf(MOMENTS, "Auto"); },
      [&forced](const std::string& key) {
        const auto moment = Orvex::ParseInteger(key);
        forced.Moment = moment ? std::optional(DayMoment(*moment)) : std::nullopt;
      });
  menu.Choice(
      "Day of the week", forced.WeekDay ? DAYS[size_t(*forced.WeekDay)] : "None",
      [] { return OptionsOf(DAYS, "None"); }, &ForceWeekDay);
  const int64_t now = SunTimes::Instance().GetTime().ToUnixMilliseconds();
  menu.Date("Date", now, [](int64_t wanted) {
    const int64_t present = SunTimes::Instance().GetTime().ToUnixMilliseconds();
    MoveTime(ForcedMap::Instance().Ahead + Orvex::TimeSpan::FromMilliseconds(wanted - present));
  });
  if (forced.Ahead != Orvex::TimeSpan()) menu.Button("Real date", [] { MoveTime({}); });
}

// --- Who and what is there

void ForceCreature(const std::string& species) {
  if (!ResidentRadarService::Instance().IsMapCreated()) return DebugFactory::Tell("There is no map yet.");
  EventDelegate::FireForceSpawnCreatureEvent(species);
  DebugFactory::Tell(NameOfOption(CreatureOptions(), species) + " is in front of the player.");
}

void TurnAllCreaturesHolograms() {
  for (const auto& point : World().FindAll<DinoPointController>())
    if (const auto creature = point->Model()) creature->TurnHolo();
}

void ListThings(DebugMenu& menu) {
  menu.Heading("Creatures and things");
  menu.Choice(
      "Force creature", "", [] { return CreatureOptions(CreatureDisplayCondition::EnabledInGeo); },
      &ForceCreature);
  menu.Buttons({{"Force any creature", [] { EventDelegate::OnForceDinoSpawnDebugCheat(); }},
                {"All holograms", &TurnAllCreaturesHolograms},
                {"Reload map", [] { EventDelegate::ReloadMap(); }}});
  if (!RadarManager::IsValid()) return;
  const RadarManager& map = RadarManager::Instance();
  menu.Switch("Creatures", map.DinoAnchor().IsActive(),
              [](bool isShown) { RadarManager::Instance().DinoAnchor().SetActive(isShown); });
  menu.Switch("Map objects", map.MapObjectAnchor().IsActive(),
              [](bool isShown) { RadarManager::Instance().MapObjectAnchor().SetActive(isShown); });
}

void ListInformation(DebugMenu& menu) {
  constexpr std::array CONTINENTS = {"Unknow", "Africa",       "Antarctica", "Asia",
                                     "Europe", "NorthAmerica", "Oceania",    "SouthAmerica"};
  menu.Heading("Information");
  menu.Value("Continent",
             CONTINENTS.at(size_t(ContinentalCreaturesManager::Instance().GetPlayerContinent())));
  menu.Value("Playable locations", PlayableLocationProvider::UseMapbox() ? "Mapbox" : "Google");
  menu.Value("Last Drone Result", World().Get<LastDroneStart>().Answer);
}

}  // namespace

std::string TeleportTo(const OrvLatLng& place) {
  if (GpsLessManager::IsGpsLessModeActive()) return "Without GPS, the player can't move. See GpsLess.";
  if (std::abs(place.Lat) > 85 || std::abs(place.Lng) > 180) return "There is no such place.";
  constexpr double FAR_AWAY = 1000;  // metres, from where on the map begins anew
  const bool isFar = GeolocUtils::DistanceInMeter(LocationManager::Instance().Origin(), place) > FAR_AWAY;
  EventDelegate::FireTeleport(place);
  if (isFar) EventDelegate::ReloadMap();
  return "The device is at " + Orvex::ToText(place.Lat) + " " + Orvex::ToText(place.Lng) + ".";
}

void ShowRadarMenu(DebugMenu& menu) {
  RadarMenuState& state = menu.Keep<RadarMenuState>();
  ListPlaces(menu, state);
  ListThings(menu);
  ListTime(menu);
  ListOverlays(menu);
  ListRuler(menu);
  ListSpawnPoint(menu, state);
  ListRaidsOfMap(menu);
  ListSupplyDrop(menu);
  ListInformation(menu);
}

}  // namespace Zal
