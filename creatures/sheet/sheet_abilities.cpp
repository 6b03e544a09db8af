#include "creatures/sheet/sheet_abilities.h"

#include "core/util/localize.h"

namespace Zal {

template <class Panel>
bool CharacterSheetAbility<Panel>::Refresh(const CharacterSheetModel& sheet) {
  // Before it is created, a creature has no level, by which its abilities are told.
  if (!sheet.IsCreatureOwned) return false;
  // The chosen tab stays while it is the same creature.
  if (std::exchange(_shown, sheet.CreatureStaticData) == sheet.CreatureStaticData) {
    _panel->Refresh();
  } else {
    _panel->Init(sheet.FindCreature(), {.CanOpenMilestoneTrack = true});
  }
  return !_panel->Abilities().empty();
}

template class CharacterSheetAbility<ActiveDescriptionPanelController>;
template class CharacterSheetAbility<PassiveDescriptionPanelController>;

void SheetResistances::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_resistances", _resistances);
}

bool SheetResistances::Refresh(const CharacterSheetModel& sheet) {
  _title->SetText(Localize("IDS_SHEET_RESISTANCES"));
  return sheet.IsCreatureOwned && _resistances->Initialize(*sheet.CreatureStaticData);
}

}  // namespace Zal
