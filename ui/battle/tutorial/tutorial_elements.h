// The parts of a battle's interface of which its tutorial can speak: where each is, and whether it can be used just now.
#pragma once
#include "battle/forward.h"
#include "data/records/map/tutorial_battle_data.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class BattleUiController;

class TutorialElements {
 public:
  using Element = TutorialBattleInteractibleId;
  using Action = TutorialBattleActionId;

  // The one so many places after another of its kind.
  static Element At(Element first, int32_t place);
  static bool IsCard(Element element);
  // What is told about a creature, which a tap closes.
  static bool IsTooltip(Element element);
  // A health bar has several names, which are for different steps.
  static bool AreOneBar(Element one, Element other);

  // Until then, there are none.
  void Use(const Engine::Ref<BattleUiController>& interface) { _interface = interface; }
  // None while it isn't there.
  Engine::Ref<Engine::SceneObject> Find(Element element) const;
  // The card of a creature; None for one without.
  Element CardOf(int32_t unitId) const;
  // The element is there, and the action can be done with it.
  bool IsUsable(Element element, Action action) const;
  bool IsAnyAbilityUsable() const;

 private:
  Engine::Ref<BattleUiController> _interface;
};

}  // namespace Zal
