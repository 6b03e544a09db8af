#include "data/records/creatures/creature_skin_data.h"

namespace Zal {

CreatureSkinData::CreatureSkinData() {
  HideForRelease = true;
  Type = GetCollectibleType();
}

void CreatureSkinData::Describe(Fields& fields) {
  fields("lkn", LocalizedName);
  fields("skncrd", SkinCard);
  fields("ulk", UnlockLocalization);
  fields("btlskn", BattleTemplate);
  fields("labskn", LabTemplate);
  fields("sancskn", SancTemplate);
  CollectibleTypeData::Describe(fields);
}

}  // namespace Zal
