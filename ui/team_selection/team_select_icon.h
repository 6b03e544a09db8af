// A place of the player's team, or one of the computer's. The player's places know what they ask of the creature in
// them.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "ui/team_selection/slot_validator.h"
#include "ui/widgets/bobbing_arrow.h"

namespace Zal {

class TeamSelectIcon : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  SlotValidator Restrictions;
  SlotValidator Recommendations;

  // --- The creature in it; none in an empty place
  const Ptr<Creature>& GetCreature() const { return _creature; }
  void AssignCreature(const Ptr<Creature>& creature);
  bool IsOpponent = false;
  bool IsLent = false;  // for this battle alone: it stays in its place
  bool ShowsHealth = false;
  void UnassignCreature();
  bool Holds(const std::string& species) const { return _creature && _creature->CreatureDataId == species; }
  void UpdateVisual(RosterSortingType sorting, bool showsClass);

  // --- How an empty place looks
  void SetNumber(int32_t number);
  void SetSelected(bool isSelected) { _slot->SetSelected(isSelected); }
  // Whether the player has anybody who could stand here.
  void SetFillable(bool isFillable);
  // To a player who hesitates, an arrow shows the place.
  void SetArrowActive(bool isActive);

  // Of the place itself, and of the button that takes the creature out of it.
  std::function<void()> OnTapped, OnRemoved;

 private:
  void OnEnabled() override;
  void Refresh();
  void ShowHealth();
  Engine::Routine PointLater();

  Engine::Ref<CreatureSlot> _slot;
  Engine::Ref<Engine::Image> _cautionIcon;  // the creature isn't what is recommended
  Engine::Ref<BobbingArrow> _arrow;
  Engine::RoutineHandle _pointing;
  Ptr<Creature> _creature;
  std::string _emptyText;
  bool _isFillable = true;
  RosterSortingType _sorting = RosterSortingType::Default;
  bool _showsClass = false;
};

}  // namespace Zal
