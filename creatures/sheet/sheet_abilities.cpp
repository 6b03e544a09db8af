#include "creatures/sheet/sheet_abilities.h"

#include "core/util/localize.h"

namespace Zal {

template <class Panel>
bool CharacterSheetAbility<Panel>::Refresh(const CharacterSheetModel& sheet) {
  const AbilityPanelOptions options{.CanOpenMilestoneTrack = true};
  // The chosen tab stays while it is the same creature.
  if (sheet.IsCreatureOwned && _isOwnedOne) {
    _panel->Refresh();
  } else if (sheet.IsCreatureOwned) {
    _panel->Init(sheet.FindCreature(), options);
  } else {
    _panel->Init(sheet.CreatureStaticData, options);
  }
  _isOwnedOne = sheet.IsCreatureOwned;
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
  return _resistances->Initialize(*sheet.CreatureStaticData);
}

}  // namespace Zal
