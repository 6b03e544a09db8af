// Explains an ability that is held or tapped: whose it is, its icon with all marks, and what it does for that creature, in its own
// numbers.
#pragma once
#include "battle/match/unit.h"
#include "creatures/abilities/ability_icon_controller.h"
#include "creatures/cards/card_icons.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

class AbilityToolTip : public Tooltip {
 public:
  // None for a number that the creature has no ability for.
  static Engine::Ref<AbilityToolTip> Show(const Engine::Component& target, const Unit& unit,
                                          int32_t abilityIndex);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  float LeastWidth() const override;

  Engine::Ref<Engine::SceneObject> _head;
  Engine::Ref<AbilityIconController> _icon;
  Engine::Ref<CreatureClassIcon> _creatureClass;
  Engine::Ref<Engine::Text> _creatureName;
};

}  // namespace Zal
