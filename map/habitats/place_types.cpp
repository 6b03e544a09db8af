#include "map/habitats/place_types.h"

#include <algorithm>

#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "engine/core/contains.h"
#include "map/world/sun_times.h"

namespace Zal::PlaceTypes {

namespace {

void RemoveAllWith(Types& types, std::string_view part) {
  std::erase_if(types, [part](const std::string& type) { return Engine::Contains(type, part); });
}

}  // namespace

Types Extend(Types types, const std::optional<Types>& biomes, const OrvLatLng& place) {
  for (const std::string& biome : biomes.value_or(Types())) {
    if (!Engine::Contains(types, biome)) types.push_back(biome);
  }
  return ExtendWithDay(ExtendWithGeneric(std::move(types), "", place));
}

Types ExtendWithGeneric(Types types, const std::string& prefix, const OrvLatLng& place) {
  RemoveAllWith(types, "Generic");
  const int32_t terrain =
      DataManager::Instance().Data.RadarSettings->GetGenericTerrainIndex(place.Lat, place.Lng);
  types.push_back(prefix + "Generic" + std::to_string(terrain + 1));
  return types;
}

Types ExtendWithDay(Types types) {
  constexpr const char* DAYS[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                  "Thursday", "Friday", "Saturday"};
  RemoveAllWith(types, "dweek_");
  const Types excluded = DataManager::Instance().Data.RadarSettings->DayMigrationExcludedType;
  if (std::ranges::any_of(types,
                          [&excluded](const std::string& type) { return Engine::Contains(excluded, type); }))
    return types;
  types.push_back(std::string("dweek_") + DAYS[SunTimes::Instance().GetDayWeek()]);
  return types;
}

}  // namespace Zal::PlaceTypes
