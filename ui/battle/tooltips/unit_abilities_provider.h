// The abilities of a creature of the running battle, as it has them now: with its attack and health, in its round, and in
// the form that its health or its revenge gives them.
#pragma once
#include "battle/match/unit.h"
#include "creatures/abilities/ability_icon_controller.h"
#include "creatures/abilities/ability_model_provider.h"

namespace Zal {

class UnitAbilitiesProvider final : public AbilityModelProvider {
 public:
  explicit UnitAbilitiesProvider(const Unit& unit);

 private:
  ThresholdDisplay GetThresholdDisplay(const AbilityItem& item) const override;
  RevengeDisplay GetRevengeDisplay() const override;

  const Engine::Ref<Unit> _unit;
};

// None for a number that the creature has no ability for.
Ptr<AbilityModel> GetActiveAbility(const Unit& unit, int32_t abilityIndex);
// Only for the ability's icon: it has no texts.
AbilityModel MakeIconModel(const Unit& unit, const Ptr<AbilityItem>& item,
                           const Ptr<ReactivePassiveStaticData>& reactive = nullptr);
// The icon's mark of a threshold is lit only while the ability has its better form.
void ShowThreshold(AbilityIconController& icon, const Unit& unit, const Ptr<AbilityItem>& item);

}  // namespace Zal
