#include "devtools/menus/map/map_marks.h"

#include <algorithm>
#include <map>

#include "base/values/text.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/rendering/camera.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "map/habitats/bucket_manager.h"
#include "map/world/location_manager.h"
#include "map/world/places/playable_location_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/dino_point_controller.h"
#include "session/time/network_timer.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr size_t MOST_MARKS = 40;
constexpr float SECONDS_BETWEEN_REFRESHES = 1, HEIGHT = 14;

float DistanceToPlayer(const Vector3& place) {
  return (LocationManager::Instance().CurrentPlayerVectPosition() - place).Length();
}

// The most frequent ones, as draws tell.
std::string OddsAt(const std::string& type) {
  constexpr int DRAWS = 100;
  constexpr size_t SHOWN = 3;
  if (!BucketManager::Instance().isSuportedType(type)) return type + ": nothing";
  Orvex::SeededRandom random(1);
  std::map<std::string, int> counts;
  for (int i = 0; i < DRAWS; i++) {
    const Ptr<CreatureStaticData> species = BucketManager::Instance().GetDinoFromBuckets(type, random);
    if (species) counts[species->DevName]++;
  }
  std::vector<std::pair<int, std::string>> byCount;
  for (const auto& [name, count] : counts) byCount.emplace_back(-count, name);
  std::ranges::sort(byCount);
  std::string text = type;
  for (size_t i = 0; i < std::min(byCount.size(), SHOWN); i++)
    text += "\n" + byCount[i].second + " " + std::to_string(-byCount[i].first) + "%";
  return text;
}

std::string StateOf(const DinoPointController& point) {
  const SpawnLocationInfo& info = *point.LocationInfo();
  const int64_t left = point.GetNextSpawnCycleTime() - NetworkTimer::GetServerTime() / 1000;
  const std::string species = point.IsDinoChosen() ? point.DinoStaticData()->DevName : "empty";
  return species + "\n" + NameOf(info.Source) + " " + info.CurrentSpawnType +
         (left > 0 ? "\n" + std::to_string(left) + " s" : "");
}

}  // namespace

void MapMarks::OnCreated() {
  for (auto* const toggle :
       {&EventDelegate::ToggleSpawnPointDisplayDebugCheat, &EventDelegate::TogglePlayableLocationDebugCheat,
        &EventDelegate::ToggleOddsDebugCheat})
    _listeners.Add(*toggle, [this](bool) { Refresh(); });
}

void MapMarks::OnFrame() {
  _sinceRefresh += GetWorld().Clock.UnscaledDelta();
  if (_sinceRefresh >= SECONDS_BETWEEN_REFRESHES) Refresh();
}

void MapMarks::Refresh() {
  _sinceRefresh = 0;
  const MapOverlays& overlays = GetWorld().Get<MapOverlays>();
  std::vector<Mark> marks;
  if (RadarManager::IsValid() && RadarManager::Instance().HasMapService()) {
    AddCreatures(overlays, marks);
    if (overlays.HasPlayableLocations) AddPlaces(marks);
  }
  std::ranges::stable_sort(marks, {}, [](const Mark& mark) { return DistanceToPlayer(mark.Place); });
  if (marks.size() > MOST_MARKS) marks.resize(MOST_MARKS);
  Show(marks);
}

void MapMarks::AddCreatures(const MapOverlays& overlays, std::vector<Mark>& marks) const {
  if (!overlays.HasSpawnPoints && !overlays.HasOdds && !overlays.HasShortRange) return;
  std::map<std::string, std::string> odds;  // by type
  for (const auto& point : GetWorld().FindAll<DinoPointController>()) {
    const Vector3 place = point->Owner().Position();
    const SpawnLocationInfo& info = *point->LocationInfo();
    std::vector<std::string> lines;
    if (overlays.HasSpawnPoints) lines.push_back(StateOf(*point));
    if (overlays.HasOdds) {
      for (const std::string& type : info.TypeList) {
        if (!odds.contains(type)) odds[type] = OddsAt(type);
        lines.push_back(odds[type]);
      }
    }
    if (overlays.HasShortRange && !info.IsLongRange && point->IsDinoChosen()) {
      const auto metres = static_cast<int32_t>(DistanceToPlayer(place));
      lines.push_back(point->DinoStaticData()->DevName + " " + std::to_string(metres) + " m");
    }
    if (!lines.empty()) marks.push_back({place, Orvex::Join(lines, "\n")});
  }
}

void MapMarks::AddPlaces(std::vector<Mark>& marks) {
  if (!PlayableLocationManager::IsValid()) return;
  for (const auto& [cellId, cell] : PlayableLocationManager::Instance().GetRadarCells()) {
    for (const auto& [_, place] : cell->CellPointCollection()) {
      const Vector3 there =
          RadarManager::Instance().MapService().FromLatLngToVector3(place->Latitude(), place->Longitude());
      std::vector<std::string> lines = {"Cell " + std::to_string(cellId), place->Id(),
                                        Orvex::Join(place->Types(), ", ")};
      if (const auto biomes = place->BiomeTypes()) lines.push_back(Orvex::Join(*biomes, ", "));
      marks.push_back({there, Orvex::Join(lines, "\n")});
    }
  }
}

void MapMarks::Show(const std::vector<Mark>& marks) {
  while (_labels.size() < marks.size()) {
    _labels.push_back(Engine::Instantiate(Engine::Template<RangeLabel>(), &Owner()));
    RangeLabel& label = *_labels.back();
    Engine::RectOf(label).SetSize({700, 400});
    label.Text->FontSize = 26;
  }
  for (size_t i = 0; i < _labels.size(); i++) {
    _labels[i]->Owner().SetActive(i < marks.size());
    if (i >= marks.size()) continue;
    _labels[i]->Text->SetText(marks[i].Text);
    _labels[i]->Owner().SetPosition(marks[i].Place + Vector3(0, HEIGHT, 0));
  }
}

// Readable from wherever the map is seen.
void MapMarks::OnLateFrame() {
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera) return;
  for (const auto& label : _labels) label->Owner().SetRotation(camera->Owner().Rotation());
}

}  // namespace Zal
