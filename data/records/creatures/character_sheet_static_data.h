// How a species is shown on its sheet.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CharacterSheetStaticData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_CS_CREATURE";

  TemplateLink CharacterSheetTemplate;
  ImageLink Logo;
  std::string CopyrightText;

  // The model, or the packaged one that stands in for a missing one.
  AssetIdentifier GetCharacterSheetTemplate() const;

  void Describe(Fields& fields) override;
};
using CharacterSheetStaticDataWrapper = AuthoredObjectWrapper<CharacterSheetStaticData>;

}  // namespace Zal
