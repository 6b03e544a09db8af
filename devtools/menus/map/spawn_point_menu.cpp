// Changes one place where creatures show up: where it is, what lives there, and who is there now.
#include <algorithm>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "data/records/creatures/creature_static_data.h"
#include "devtools/framework/record_options.h"
#include "devtools/menus/map/radar_menu.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"

namespace Zal {

namespace {

// The nearest first; their keys are their places in the list.
std::vector<DebugOption> FindPoints(RadarMenuState& state) {
  state.Points = Engine::World::Current().FindAll<DinoPointController>();
  std::ranges::stable_sort(state.Points, {}, [](const auto& point) { return point->GetSqrDistance(); });
  std::vector<DebugOption> options;
  for (const auto& point : state.Points) {
    const std::string species = point->IsDinoChosen() ? point->DinoStaticData()->DevName : "empty";
    const auto metres = static_cast<int32_t>(std::sqrt(point->GetSqrDistance()));
    options.push_back({std::to_string(metres) + " m: " + species, std::to_string(options.size())});
  }
  return options;
}

}  // namespace

void ListSpawnPoint(DebugMenu& menu, RadarMenuState& state) {
  menu.Heading("Spawn point");
  const Engine::Ref<DinoPointController> edited = state.Edited;
  menu.Choice(
      "Edit", edited ? edited->GetPlaceId() : "", [&state] { return FindPoints(state); },
      [&state](const std::string& key) {
        const auto place = Orvex::ParseInteger(key);
        if (!place || size_t(*place) >= state.Points.size()) return;
        state.Edited = state.Points[size_t(*place)];
        if (state.Edited) EventDelegate::FireDisplayEditSpawnInfoEvent(state.Edited->Owner());
      });
  if (!edited) return;
  SpawnLocationInfo& info = *edited->LocationInfo();
  const auto edit = [&](const char* label, const std::string& value, auto set) {
    menu.Input(label, value, [edited, set](const std::string& typed) {
      if (!edited) return;
      set(*edited->LocationInfo(), typed);
      edited->OnLocationEdited();
    });
  };
  const auto editDegrees = [&](const char* label, double SpawnPlace::* degrees) {
    edit(label, Orvex::ToText(info.OriginalEntry.*degrees),
         [degrees](SpawnLocationInfo& changed, const std::string& typed) {
           if (const auto number = Orvex::ParseReal(typed)) changed.OriginalEntry.*degrees = *number;
         });
  };
  editDegrees("Latitude of the point", &SpawnPlace::Latitude);
  editDegrees("Longitude of the point", &SpawnPlace::Longitude);
  edit("Types", Orvex::Join(info.TypeList, ","), [](SpawnLocationInfo& changed, const std::string& typed) {
    changed.TypeList = Orvex::Split(typed, ',');
    changed.DinoGuid.clear();  // another one is drawn
  });
  edit("Current type", info.CurrentSpawnType,
       [](SpawnLocationInfo& changed, const std::string& typed) { changed.CurrentSpawnType = typed; });
  edit("Event", info.EventId,
       [](SpawnLocationInfo& changed, const std::string& typed) { changed.EventId = typed; });
  menu.Choice(
      "Creature", edited->IsDinoChosen() ? edited->DinoStaticData()->DevName : "",
      [] { return CreatureOptions(CreatureDisplayCondition::EnabledInGeo); },
      [edited](const std::string& species) {
        if (!edited) return;
        edited->LocationInfo()->DinoGuid = species;
        edited->OnLocationEdited();
      });
}

}  // namespace Zal
