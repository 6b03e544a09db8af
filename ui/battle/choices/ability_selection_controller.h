// The abilities of the creature whose turn it is to be told what to do. Who has several creatures on the board chooses
// for one after the other, the fastest first, and may go back to each; AllAbilitiesChosenEvent says that none is left.
// A creature that can't act ends its turn instead.
#pragma once
#include "engine/interface/button.h"
#include "ui/battle/choices/ability_slot_controller.h"

namespace Zal {

class AbilitySelectionController : public Engine::Component {
 public:
  static constexpr size_t MOST_ABILITIES = 4;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // At the beginning of a choice: of the creature that comes first.
  void RefreshAbilitySlots();
  void UpdateUnit(const Engine::Ref<Unit>& unit);
  void LockAbilitySlots() { SetShown(false); }
  void UnlockAbilitySlots();

 private:
  void OnEnabled() override;

  void SetShown(bool isShown);
  std::vector<Engine::Ref<Unit>> MyUnitsBySpeed() const;
  void OfferNext();
  void TakeBack(int64_t accountId);
  void EndTurn();

  Engine::Ref<Engine::SceneObject> _slotRoot;
  std::vector<Engine::Ref<AbilitySlotController>> _slots;
  Engine::Ref<Engine::Button> _endTurnButton;

  Engine::Ref<Unit> _unit;
  std::map<int32_t, int64_t> _speedActions;  // by unit: the higher one acts earlier
  bool _isUnlocked = false;
};

}  // namespace Zal
