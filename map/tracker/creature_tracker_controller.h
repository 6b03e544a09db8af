// Points out on the map where the creatures are that the player tracks: an icon floats over places that are too far
// away to show their creatures. Part of the map.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/forward.h"
#include "engine/scene/template.h"
#include "map/tracker/creature_tracker_object.h"

namespace Zal {

// A place with a tracked creature.
struct TrackedPoint {
  Engine::Ref<DinoPointController> Point;
  std::string Species;
  float SqrDistance = 0;
};

class CreatureTrackerController : public ComponentSingleton<CreatureTrackerController> {
 public:
  void Describe(Engine::Fields& fields) override { fields("_trackerTemplate", _trackerTemplate); }

  // Slots are those of CreatureTrackerSave.
  void ToggleDinoSlotVisibility(int32_t slotIndex);
  // Nothing for a species that isn't tracked.
  void ToggleDinoVisibility(const std::string& species);
  static bool IsAnyCreatureVisibilityOn();

  // With each slot that the player owns, the map may show more.
  static int32_t MostIcons(const CreatureTrackerConfig& config);
  // First the farthest place of each species, then the nearest others, as many as there may be.
  static std::vector<TrackedPoint> ChoosePoints(std::vector<TrackedPoint> points, int32_t mostIcons,
                                                int32_t mostPerCreature);

 private:
  void OnEnabled() override;

  void UpdateIcons();
  std::vector<TrackedPoint> FindPoints() const;
  static bool IsAnyNear();
  static bool IsShown(const std::string& species);

  Engine::Template<CreatureTrackerObject> _trackerTemplate;
  std::vector<Engine::Ref<CreatureTrackerObject>> _icons;
  bool _shouldUpdateTracker = true;
  bool _hasChosen = false;  // the player has just changed whom he tracks or sees
  bool _isFocusViewOpen = false;
};

}  // namespace Zal
