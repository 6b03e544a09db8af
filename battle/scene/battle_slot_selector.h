// Rings on the ground of brawls, and under the player's own creatures against the boss of a tour: which one he has selected, with
// whom it is about to switch places, who uses an ability and whom it meets, and where somebody has fallen.
#pragma once
#include <map>

#include "battle/scene/battle_slot.h"
#include "engine/rendering/renderer.h"

namespace Zal {

// The marker of one seat.
class BattleSlotSelectView : public Engine::Component {
 public:
  enum class Sign {
    Unselected,
    Selected,
    Switching,
    PlayerCaster,
    EnemyCaster,
    PlayerTarget,
    EnemyTarget,
    Fallen
  };

  void Show(Sign sign, bool isShown);
  bool IsShown(Sign sign) const { return _signs[size_t(sign)]->Owner().IsActiveSelf(); }
  void SetSelected(bool isSelected) {
    Show(Sign::Selected, isSelected);
    Show(Sign::Unselected, !isSelected);
  }

 private:
  void OnCreated() override;

  std::vector<Ref<Engine::Renderer>> _signs;
};

class BattleSlotSelector : public Engine::Component {
 public:
  void AddSlotSelectView(const BattleSlot& slot, const Unit& unit, bool isSwapping);
  void RemoveCreatureFromSlot(const Unit& unit, const BattleSlot& slot);

 private:
  using View = BattleSlotSelectView;

  void OnEnabled() override;

  void ListenToChoices();
  void OnSelectionChanged();
  void OnChoiceEnded();
  void OnSwitchChosen(int32_t unitId);
  void OnAbilityPhase(const AbilityResult& result, AbilityPhase phase);

  Ref<View> Find(int64_t seat) const;
  Ref<View> FindOfUnit(int32_t unitId) const;
  View& AddView(const BattleSlot& slot, const Unit& unit);
  void Remove(int64_t seat);
  void ShowAll(View::Sign sign, bool isShown);
  void HideRoles();
  void MarkCaster(int32_t unitId, bool isShown);
  void MarkTarget(int32_t unitId, bool isShown);

  std::map<int64_t, Ref<View>> _views;  // by seat
  Ref<View> _selected;
  std::map<int64_t, int32_t> _switchedPair;  // the chosen partner's unit, by the seat that chose
  bool _isNewChoice = true;
};

}  // namespace Zal
