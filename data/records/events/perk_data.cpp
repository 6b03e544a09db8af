#include "data/records/events/perk_data.h"

#include "base/values/text.h"
#include "core/util/localize.h"

namespace Zal {

void PerkData::Describe(Fields& fields) { fields("desc", Desc_Loc); }

void BattlePassBonusExperiencePerkData::Describe(Fields& fields) {
  fields("bonus", PercentageBonus);
  PerkData::Describe(fields);
}

std::string PerkData::GetLocalizedDescription() const { return Localize(Desc_Loc); }

std::string BattlePassBonusExperiencePerkData::GetLocalizedDescription() const {
  return Localize(Desc_Loc, {PercentageBonus});
}

}  // namespace Zal
