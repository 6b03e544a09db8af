/*
 * Ties the arenas of battles on the map to their data keys and checks that an arena is complete.
 */
#include "data/records/settings/geoloc_arena_data.h"

#include "data/framework/record_check.h"

namespace Zal {

// Lists the inherited fields itself instead of calling the base's Describe, because the keys
// differ here. A field added to the base needs a line of its own in this method.
void GeolocArenaData::Describe(Fields& fields) {
  fields("gladai", ArenaIcon);
  fields("an", ArenaName);
  fields("gladsnd", ArenaSceneNameDay);
  fields("gladland", LocalizedArenaNameDay);
  fields("gladsnn", ArenaSceneNameNight);
  fields("gladlann", LocalizedArenaNameNight);
  fields("gladssn", ArenaStaticSceneName);
}

// The key ends in "day", yet each arena in the list carries both its day and its night names.
void GeolocArenasConfiguration::Describe(Fields& fields) { fields("geolocarenasday", GeolocArenas); }

// Each check runs whatever the earlier ones found, so one call covers all seven fields; the result
// is read only at the end.
bool GeolocArenaData::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " GeolocArenaData: ");
  checker.Check(ArenaIcon.GetNoWarning().has_value(), "_arenaIcon is null.");
  checker.Check(!ArenaName.empty(), "ArenaName is empty.");
  checker.Check(!ArenaSceneNameDay.empty(), "ArenaSceneNameDay is empty.");
  checker.Check(!LocalizedArenaNameDay.empty(), "LocalizedArenaNameDay is empty.");
  checker.Check(!ArenaSceneNameNight.empty(), "ArenaSceneNameNight is empty.");
  checker.Check(!LocalizedArenaNameNight.empty(), "LocalizedArenaNameNight is empty.");
  checker.Check(!ArenaStaticSceneName.empty(), "ArenaStaticSceneName is empty.");
  return checker.IsValid();
}

}  // namespace Zal
