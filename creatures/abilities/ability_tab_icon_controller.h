// The icon of an ability as a tab: chosen, the ability is described below. It shows whether the creature has the
// ability yet.
#pragma once
#include "creatures/abilities/ability_icon_controller.h"
#include "engine/interface/toggle.h"

namespace Zal {

class Creature;

// What keeps a creature from having the ability; nothing for species without milestones.
LockedDetails FindLockedDetails(const Ptr<Creature>& creature, const AbilityModel& ability);

class AbilityTabIconController : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // Of this creature, or of none.
  void Init(const AbilityModel& model, const Ptr<Creature>& creature);

  Engine::Toggle& Tab() const { return *_toggle; }

 private:
  Engine::Ref<Engine::Toggle> _toggle;
  Engine::Ref<AbilityIconController> _icon;
};

}  // namespace Zal
