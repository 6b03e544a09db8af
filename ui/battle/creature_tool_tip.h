// Tells all about a creature of the battle: its values as the battle has changed them, the effects on it, what it can do
// and what it resists. A tap closes it.
#pragma once
#include "battle/units/unit.h"
#include "creatures/abilities/ability_description_panel_controller.h"
#include "creatures/sheet/battle_tooltip_resistances.h"
#include "engine/interface/pointer_event.h"

namespace Zal {

class CreatureToolTip : public Engine::Component, public Engine::ClickHandler {
 public:
  // Nothing happens while another tooltip is shown.
  static void Show(const Unit& unit, Engine::SceneObject& parent);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void OnPointerClick(const Engine::PointerEvent& event) override;

 private:
  void Fill(const Unit& unit);
  static std::string StatsOf(const Unit& unit);
  static std::string EffectsOf(const Unit& unit);

  Engine::Ref<Engine::GradientImage> _shade, _panel;
  Engine::Ref<Engine::Text> _title, _stats, _effects;
  Engine::Ref<ActiveDescriptionPanelController> _abilities;
  Engine::Ref<BattleTooltipResistances> _resistances;
};

}  // namespace Zal
