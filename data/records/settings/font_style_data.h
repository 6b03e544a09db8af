// Font styles: what a kind of text is set in, such as a title, in each language that has fonts of its own.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct FontStyleData : Record {
  AssetLink<Engine::Font> Font;  // as "fontbundle/Lato-Black.asset"
  MaterialLink FontMaterial;     // as "fontbundle/Title_Edge.mat"; may be none

  void Describe(Fields& fields) override;
};
using FontStyleDataWrapper = AuthoredObjectWrapper<FontStyleData>;

struct FontStyleEntry : Record {
  int32_t Language = 0;  // a DeviceLanguage
  DataLink<Zal::FontStyleData> FontStyleData;

  void Describe(Fields& fields) override;
};

struct FontStyleObjectData : Record {
  int32_t Id = 0;
  std::vector<FontStyleEntry> FontStyleEntries;

  // The first one of a language, or none.
  const FontStyleEntry* FindStyleForLanguage(int32_t language) const;

  void Describe(Fields& fields) override;
};
using FontStyleObjectDataWrapper = AuthoredObjectWrapper<FontStyleObjectData>;

// All styles of the game.
struct FontStyleConfigData : Record {
  static constexpr const char* GUID = "font_styles";
  std::vector<DataLink<FontStyleObjectData>> FontStyles;

  void Describe(Fields& fields) override;
};
using FontStyleConfig = AuthoredObjectWrapper<FontStyleConfigData>;

}  // namespace Zal
