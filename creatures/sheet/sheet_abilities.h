// The sections of the creature's sheet that say what it can do, and what it resists.
#pragma once
#include "creatures/abilities/ability_description_panel_controller.h"
#include "creatures/sheet/battle_tooltip_resistances.h"
#include "creatures/sheet/parts/sheet_sections.h"

namespace Zal {

// One section for the abilities that the player uses, and one for what the creature has of its own accord.
template <class Panel>
class CharacterSheetAbility : public SheetSection {
 public:
  void Describe(Fields& fields) override { fields("_panel", _panel); }
  bool Refresh(const CharacterSheetModel& sheet) override;

 private:
  Engine::Ref<Panel> _panel;
  Ptr<CreatureStaticData> _shown;
};

class SheetResistances : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  bool Refresh(const CharacterSheetModel& sheet) override;

 private:
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<BattleTooltipResistances> _resistances;
};

}  // namespace Zal
