// Where the player chooses the species that the map points out to him: the tracker's slots, and below them the creatures
// that can be tracked. What he changes is sent when he leaves. It is a page of the popup that it shares with the
// expedition drones.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "map/tracker/creature_tracker_cache.h"

namespace Zal {

struct CreatureTrackerConfig;

class CreatureTrackerPopupController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // They lie over the whole screen.
  void SetMenus(PopupSortingRosterController& sorting, FilterMenu& filters) {
    _picker->SetMenus(sorting, filters);
  }

  // Sends what has changed.
  void Commit();

 private:
  enum class LockedState { Unlock, Cash, Level };
  struct Slot {
    Engine::Ref<CreatureSlot> Card;
    std::string Species;  // empty for none
  };

  void OnFirstFrame() override;
  void OnEnabled() override;
  void OnDisabled() override;

  // --- Slots
  void MakeSlots(const CreatureTrackerConfig& config);
  void ReadSlots();
  LockedState GetLockedState(size_t slot) const;
  void ShowSlot(size_t slot);
  void ShowSlots();
  // Selects it. A second tap soon after the first hides its species on the map, or shows it again.
  void OnSlotTapped(size_t slot);
  void OfferSlot(size_t slot);
  void SelectNextAvailableSlot();
  void Empty(size_t slot);
  void ToggleVisibility(size_t slot);

  // --- Creatures
  bool IsTracked(const std::string& species) const;
  void ReadRecentlyTracked();
  void AddToRecentlyTracked(const std::string& species);
  void ShowCreatures();
  void OnCreaturePicked(const Engine::Ptr<Creature>& creature);
  void ToggleAllVisibility();
  void ShowVisibility();

  Engine::Ref<Engine::SceneObject> _slotRow;
  Engine::Ref<Engine::Button> _visibilityButton;
  Engine::Ref<CreaturePicker> _picker;
  Engine::Template<CreatureSlot> _slotTemplate;
  std::vector<Slot> _slots;
  int32_t _selected = -1;         // none
  int32_t _offered = -1;          // for sale; none
  std::optional<size_t> _tapped;  // a slot that may be tapped again
  double _lastTap = 0;
  std::vector<RecentlyTrackedCreature> _recent;  // the newest first
};

}  // namespace Zal
