#include "creatures/growth/charactersheet_stat_distribution.h"

#include "core/util/localize.h"
#include "creatures/growth/popup_creature_stat_distribution.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"

namespace Zal {

void CharactersheetStatDistribution::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_availablePoints", _availablePoints);
  fields("_trainButton", _trainButton);
  fields("_trainBadge", _trainBadge);
}

void CharactersheetStatDistribution::OnEnabled() {
  _listeners.Add(_trainButton->Clicked, [] {
    PopupCreatureStatDistribution::OpenFor(*CharacterSheetModel::Instance().FindCreature());
  });
}

bool CharactersheetStatDistribution::Refresh(const CharacterSheetModel& sheet) {
  if (!sheet.IsCreatureOwned || !sheet.CreatureStaticData->Distribution.GetNoWarning()) return false;
  const int32_t tokens = sheet.FindCreature()->UnassignedPoints;
  _title->SetText(Localize("IDS_BRAND_STAT_UPGRADE_TOKEN"));
  _availablePoints->SetText(std::to_string(tokens));
  SetLabel(*_trainButton, Localize(tokens > 0 ? "IDS_TRAIN" : "IDS_NO_TRAINING_POINTS"));
  _trainBadge->Owner().SetActive(tokens > 0);
  return true;
}

}  // namespace Zal
