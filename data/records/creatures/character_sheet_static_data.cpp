#include "data/records/creatures/character_sheet_static_data.h"

namespace Zal {

void CharacterSheetStaticData::Describe(Fields& fields) {
  fields("cs", CharacterSheetTemplate);
  fields("cl", Logo);
  fields("cc", CopyrightText);
}

AssetIdentifier CharacterSheetStaticData::GetCharacterSheetTemplate() const {
  return CharacterSheetTemplate.GetOr(
      {"creature000fallbacklab", "Creature_Fallback_Lab.object", BundleSource::StreamingAssets});
}

}  // namespace Zal
