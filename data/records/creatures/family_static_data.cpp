#include "data/records/creatures/family_static_data.h"

namespace Zal {

void FamilyCharacterSheetData::Describe(Fields& fields) {
  fields("csc", CharacterSheetCamera);
  fields("fc", FusionCamera);
  fields("csn", CharacterSheetNode);
}

void FamilyStaticData::Describe(Fields& fields) {
  fields("dn", DevName);
  fields("cs", CharacterSheetData);
  fields("sfx", SfxData);
  fields("blt", BloodType);
}

}  // namespace Zal
