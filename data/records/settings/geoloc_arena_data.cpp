#include "data/records/settings/geoloc_arena_data.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

void GeolocArenaData::Describe(Fields& fields) {
  fields("gladai", ArenaIcon);
  fields("an", ArenaName);
  fields("gladsnd", ArenaSceneNameDay);
  fields("gladland", LocalizedArenaNameDay);
  fields("gladsnn", ArenaSceneNameNight);
  fields("gladlann", LocalizedArenaNameNight);
  fields("gladssn", ArenaStaticSceneName);
}

void GeolocArenasConfiguration::Describe(Fields& fields) { fields("geolocarenasday", GeolocArenas); }

bool GeolocArenaData::IsValid(const std::string& errorPrefix) const {
  bool isValid = true;
  const auto check = [&](bool condition, const char* problem) {
    if (condition) return;
    LogWrapper::LogError(errorPrefix + problem);
    isValid = false;
  };
  check(ArenaIcon.GetNoWarning().has_value(), " GeolocArenaData: _arenaIcon is null.");
  check(!ArenaName.empty(), " GeolocArenaData: ArenaName is empty.");
  check(!ArenaSceneNameDay.empty(), " GeolocArenaData: ArenaSceneNameDay is empty.");
  check(!LocalizedArenaNameDay.empty(), " GeolocArenaData: LocalizedArenaNameDay is empty.");
  check(!ArenaSceneNameNight.empty(), " GeolocArenaData: ArenaSceneNameNight is empty.");
  check(!LocalizedArenaNameNight.empty(), " GeolocArenaData: LocalizedArenaNameNight is empty.");
  check(!ArenaStaticSceneName.empty(), " GeolocArenaData: ArenaStaticSceneName is empty.");
  return isValid;
}

}  // namespace Zal
