// The font of each language that ships with the game: texts are set in it until the authored styles are downloaded.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct MinimalFontData : Record {
  int32_t Language = 0;  // a DeviceLanguage
  std::string FontName;  // as "Lato-Bold"

  void Describe(Fields& fields) override;
};

using MinimalFontDataWrapper = AuthoredObjectWrapper<MinimalFontData>;

struct MinimalFontConfigData : Record {
  static constexpr const char* GUID = "minimal_fonts";
  std::vector<DataLink<MinimalFontData>> MinimalFonts;

  // None for a language that isn't listed.
  Ptr<MinimalFontData> FindFor(int32_t language) const;

  void Describe(Fields& fields) override;
};
using MinimalFontConfig = AuthoredObjectWrapper<MinimalFontConfigData>;

}  // namespace Zal
