#include "map/tracker/creature_tracker_controller.h"

#include <algorithm>
#include <map>

#include "commands/map/creature_tracker.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "engine/scene/template.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "map/tracker/creature_tracker_cache.h"
#include "map/tracker/tracker_button.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/objects/map_object_updater.h"
#include "map/world/radar_manager.h"
#include "session/player/player_save.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

const std::vector<CreatureTrackerSlot>& Slots() {
  return PlayerSave::Instance().Get<CreatureTrackerSave>().TrackerSlots;
}

// The first one that tracks it, or -1.
int32_t SlotOf(const std::string& species) {
  const auto slot = std::ranges::find(Slots(), species, &CreatureTrackerSlot::TrackedCreature);
  return species.empty() || slot == Slots().end() ? -1 : static_cast<int32_t>(slot - Slots().begin());
}

}  // namespace

void CreatureTrackerController::OnEnabled() {
  const auto look = [this](const auto&...) { _shouldUpdateTracker = true; };
  _listeners.Add(EventDelegate::OnDinoPointDinoChosen, look);
  _listeners.Add(EventDelegate::OnDinoPointDinoDestroyed, look);
  _listeners.Add(EventDelegate::DinoInstantiateDone, look);
  const auto chosen = [this](const auto&...) { _shouldUpdateTracker = _hasChosen = true; };
  _listeners.Add(EventDelegate::OnModifyCreatureTrackerSlots, chosen);
  _listeners.Add(EventDelegate::OnDinoVisibilityChanged, chosen);
  using Object = const Engine::Ref<Engine::SceneObject>&;
  _listeners.Add(EventDelegate::OpenFocusMapObjectEvent,
                 [this](const std::string&, MapObjectType, Object) { _isFocusViewOpen = true; });
  _listeners.Add(EventDelegate::CloseFocusMapObjectEvent,
                 [this](const std::string&, MapObjectType) { _isFocusViewOpen = false; });
  _listeners.Add(MapObjectUpdater::InternalPostUpdate, [this] {
    if (!_isFocusViewOpen && std::exchange(_shouldUpdateTracker, false)) UpdateIcons();
  });
  _shouldUpdateTracker = true;
  _isFocusViewOpen = false;  // it may have closed while the map was hidden
}

// --- Icons

void CreatureTrackerController::UpdateIcons() {
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const bool isOn = config && TrackerButton::HasTracker() && !GpsLessManager::IsGpsLessModeActive();
  const std::vector<TrackedPoint> points =
      isOn ? ChoosePoints(FindPoints(), MostIcons(*config), config->MaxIconCountPerCreature)
           : std::vector<TrackedPoint>();
  while (_icons.size() < points.size())
    _icons.emplace_back(Engine::Instantiate(_trackerTemplate, &RadarManager::Instance().MapObjectAnchor()));
  for (size_t i = 0; i < _icons.size(); i++)
    _icons[i]->SetDinoPoint(i < points.size() ? points[i].Point : nullptr);
  if (std::exchange(_hasChosen, false) && isOn && IsAnyCreatureVisibilityOn() && !IsAnyNear())
    ToasterNotificationCenter::Instance().Post("IDS_TRACKER_NONE_NEAR");
}

// Whether or not it is so near that the player sees it.
bool CreatureTrackerController::IsAnyNear() {
  if (!RadarManager::IsValid()) return false;
  return std::ranges::any_of(
      RadarManager::Instance().DinoAnchor().GetAllBelow<DinoPointController>(), [](const auto& point) {
        return point->IsDinoChosen() && !point->IsDead() && IsShown(point->LocationInfo()->DinoGuid);
      });
}

bool CreatureTrackerController::IsShown(const std::string& species) {
  const int32_t slot = SlotOf(species);
  return slot >= 0 && CreatureTrackerCache::IsSlotVisible(slot);
}

// Creatures that are seen need no icon, and those that a scent has drawn are near anyway.
std::vector<TrackedPoint> CreatureTrackerController::FindPoints() const {
  std::vector<TrackedPoint> points;
  if (!RadarManager::IsValid()) return points;
  for (const auto& point : RadarManager::Instance().DinoAnchor().GetAllBelow<DinoPointController>()) {
    if (!point->IsDinoChosen() || point->Model() || point->IsCollected() || point->IsDead()) continue;
    const SpawnLocationInfo& info = *point->LocationInfo();
    if (info.Source == SpawnSource::Pheromone || !IsShown(info.DinoGuid)) continue;
    points.push_back({point, info.DinoGuid, point->GetSqrDistance()});
  }
  return points;
}

int32_t CreatureTrackerController::MostIcons(const CreatureTrackerConfig& config) {
  const auto owned = size_t(std::ranges::count(Slots(), true, &CreatureTrackerSlot::IsOwned));
  const size_t known = config.IconCountPerSlotUnlocked.size();
  return owned == 0 || known == 0 ? 0 : config.IconCountPerSlotUnlocked[std::min(owned, known) - 1];
}

std::vector<TrackedPoint> CreatureTrackerController::ChoosePoints(std::vector<TrackedPoint> points,
                                                                  int32_t mostIcons,
                                                                  int32_t mostPerCreature) {
  std::ranges::stable_sort(points, {}, &TrackedPoint::SqrDistance);
  std::vector<TrackedPoint> chosen;
  std::map<std::string, int32_t> counts;
  const auto choose = [&](const TrackedPoint& point, int32_t most) {
    if (std::ssize(chosen) >= mostIcons || counts[point.Species] >= most) return false;
    counts[point.Species]++;
    chosen.push_back(point);
    return true;
  };
  for (size_t i = points.size(); i-- > 0;) {
    if (choose(points[i], 1)) points.erase(points.begin() + static_cast<std::ptrdiff_t>(i));
  }
  for (const TrackedPoint& point : points) choose(point, mostPerCreature);
  return chosen;
}

// --- What the player wants to see

bool CreatureTrackerController::IsAnyCreatureVisibilityOn() {
  return std::ranges::any_of(Slots(), [](const auto& slot) { return IsShown(slot.TrackedCreature); });
}

void CreatureTrackerController::ToggleDinoSlotVisibility(int32_t slotIndex) {
  const bool isVisible = !CreatureTrackerCache::IsSlotVisible(slotIndex);
  CreatureTrackerCache::SetSlotVisibility(slotIndex, isVisible);
  EventDelegate::FireDinoVisibilityChangedEvent(slotIndex, isVisible);
  UpdateIcons();
}

void CreatureTrackerController::ToggleDinoVisibility(const std::string& species) {
  if (const int32_t slot = SlotOf(species); slot >= 0) ToggleDinoSlotVisibility(slot);
}

}  // namespace Zal
