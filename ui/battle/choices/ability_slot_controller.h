// The button of one ability of the creature that acts: its icon and name, what it would do now and how long it then rests,
// and what its other form depends on. A tap chooses the ability, or explains one that rests; while it is held, the battle
// shows whom it would meet.
#pragma once
#include "battle/forward.h"
#include "creatures/abilities/ability_icon_controller.h"
#include "engine/interface/canvas_group.h"
#include "ui/battle/tooltips/ability_tool_tip.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class AbilitySlotController : public Engine::Component {
 public:
  static constexpr float HEIGHT = 264;
  enum class SlotMode : int32_t {
    None,  // no ability
    AbilityReady,
    AbilityInCooldown,
    AbilityClick,  // this one was chosen
    AbilityStun,
    AbilityFadeRaid,    // another one was chosen, but this one still may be
    AbilityUnableStart  // its threshold forbids it now
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Where it stands in its row. A wide one has its icon beside the words.
  void TakePlace(float middle, float width);
  void AssignUnit(const Engine::Ref<Unit>& unit, int32_t abilityIndex);
  // Follows the creature and what was chosen for it in this turn.
  void Refresh();
  SlotMode Mode() const { return _mode; }

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  SlotMode FindMode() const;
  int32_t ChosenAbility() const;
  void ShowMode();
  void ShowCondition(const Engine::Ptr<AbilityItem>& item);
  void ShowFacts();
  void Colourise(const Engine::Colour& colour);
  void Choose();
  // Grows from so much of its size.
  void Bounce(float from);
  void ShowDetails();
  void HideDetails();

  Engine::Ref<Engine::GradientImage> _face;  // seen below the top one, which makes it thick
  Engine::Ref<Engine::GradientImage> _top, _well;
  Engine::Ref<HoldEventTrigger> _hold;
  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<AbilityIconController> _icon;
  Engine::Ref<Engine::Text> _name, _about, _facts, _condition, _cooldown;

  Engine::Ref<Unit> _unit;
  int32_t _abilityIndex = -1;
  Engine::Colour _colour;  // while it isn't chosen
  SlotMode _mode = SlotMode::None;
  bool _areDetailsShown = false;
  Engine::Ref<AbilityToolTip> _explanation;  // of an ability that rests
};

}  // namespace Zal
