#include "map/world/places/playable_location_provider.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/forced_map.h"
#include "net/runtime/cache_library.h"
#include "net/services/geolocation_caches.h"
#include "net/webservices/status.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/services/kill_switch_manager.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using OrvexNet::Geoloc::PlayableLocations;
using OrvexNet::GeoPlayable::GeoPlayable;

namespace {

using FoundPlaces = std::optional<PlacesOfCells>;

// The cell with those around it, and those around these: five by five, but at the corners of the cube on which the
// cells lie.
std::vector<uint64_t> GetGrid5x5LongRangeCells(uint64_t middle, int32_t level) {
  std::vector<uint64_t> cells = {middle};
  const auto addNeighborsOf = [&](uint64_t cell) {
    for (const uint64_t neighbor : GeolocUtils::GetCellNeighborsId(level, cell)) {
      if (!Engine::Contains(cells, neighbor)) cells.push_back(neighbor);
    }
  };
  for (const uint64_t cell : GeolocUtils::GetCellNeighborsId(level, middle)) {
    if (!Engine::Contains(cells, cell)) cells.push_back(cell);
  }
  const std::vector<uint64_t> inner(cells.begin() + 1, cells.end());
  for (const uint64_t cell : inner) addNeighborsOf(cell);
  if (!ForcedMap::Instance().HasNoCorners) return cells;
  // Only one of the inner cells touches a corner.
  std::erase_if(cells, [&](uint64_t cell) {
    const std::vector<uint64_t> around = GeolocUtils::GetCellNeighborsId(level, cell);
    const auto isInner = [&inner](uint64_t neighbor) { return Engine::Contains(inner, neighbor); };
    return !Engine::Contains(inner, cell) && std::ranges::count_if(around, isInner) == 1;
  });
  return cells;
}

Task<FoundPlaces> AskGoogle(OrvLatLng position) {
  constexpr int32_t LEVEL = 15;
  const uint64_t middle = GeolocUtils::ParentId(GeolocUtils::PointId(position.Lat, position.Lng), LEVEL);
  const auto request = New<PlayableLocations>(GetGrid5x5LongRangeCells(middle, LEVEL));
  co_await PlayableLocations::SendAndFilter(request);
  if (!request->Continue() || !request->Response()) co_return FoundPlaces();
  PlacesOfCells places;
  for (const auto& [cell, header] : request->Response()->parsedEntries)
    places.emplace_back(cell, PlayableLocationCollectionWrapper::Adapt(*header));
  co_return FoundPlaces(places);
}

// The neighbours come first.
std::vector<std::string> TokensAround(const OrvLatLng& position) {
  constexpr int32_t LEVEL = 13;
  const uint64_t middle = GeolocUtils::ParentId(GeolocUtils::PointId(position.Lat, position.Lng), LEVEL);
  std::vector<std::string> tokens;
  for (const uint64_t cell : GeolocUtils::GetCellNeighborsId(LEVEL, middle))
    tokens.push_back(GeolocUtils::CellToken(cell));
  tokens.push_back(GeolocUtils::CellToken(middle));
  return tokens;
}

Task<FoundPlaces> AskMapbox(OrvLatLng position) {
  constexpr const char* PROBLEM = "Error retrieving playable locations: ";
  GeoPlayable::Answer answer;
  try {
    const Ptr<GeoPlayable> service = OrvexNetWrapper::GetService<GeoPlayable>();
    answer = co_await service->GetByIdsAsync(TokensAround(position));
  } catch (const Engine::Error& error) {
    Engine::LogError("Map", PROBLEM + std::string(error.what()));
    co_return FoundPlaces();
  }
  if (answer.Error || !answer.Locations) {
    Engine::LogError("Map", PROBLEM);
    co_return FoundPlaces();
  }
  PlacesOfCells places;
  for (const auto& location : answer.Locations->Items) {
    const uint64_t cell = location ? GeolocUtils::CellFromToken(location->Id) : 0;
    if (cell) places.emplace_back(cell, PlayableLocationCollectionWrapper::Adapt(*location));
  }
  co_return FoundPlaces(places);
}

// While the line is away, the last status counts.
bool IsMapboxDisabled() {
  struct Known {
    bool IsDisabled = false;
  };
  bool& isDisabled = Engine::World::Current().Get<Known>().IsDisabled;
  if (OrvexNetWrapper::IsUsable() && OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info())
    isDisabled = OrvexNetWrapper::GetService<OrvexNet::IDisabledServices>()->IsDisabled(
        std::string(GeoPlayable::ROUTE.Key()));
  return isDisabled;
}

}  // namespace

bool PlayableLocationProvider::UseMapbox() {
  const bool isSwitchedOff =
      KillSwitchManager::IsValid() && KillSwitchManager::Instance().GetConfig().MapboxPlayableLocations;
  return !isSwitchedOff && !IsMapboxDisabled();
}

Task<FoundPlaces> PlayableLocationProvider::RequestPlayableLocationsAround(OrvLatLng position) {
  return UseMapbox() ? AskMapbox(position) : AskGoogle(position);
}

void PlayableLocationProvider::ForgetPlaces() {
  if (!OrvexNetWrapper::IsUsable()) return;
  OrvexNetWrapper::GetService<OrvexNet::GeoPlayable::PlayableLocationObservers>()->ForgetPlaces();
  const auto library = OrvexNetWrapper::GetService<OrvexNet::CacheLibrary>();
  library->ClearEntry(OrvexNet::TypeCacheKey::Make<OrvexNet::Geoloc::PlayableLocationsCache>());
  library->ClearEntry(OrvexNet::TypeCacheKey::Make<OrvexNet::Geoloc::PartnerPlayableLocationResponse>());
  library->ClearEntry(OrvexNet::TypeCacheKey::Make<OrvexNet::Geoloc::BlacklistCache>());
}

}  // namespace Zal
