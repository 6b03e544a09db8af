/*
 * Reads the list of fonts under short keys and finds the one for a language by a scan from the
 * front.
 */
#include "data/records/settings/minimal_font_data.h"

namespace Zal {

void MinimalFontData::Describe(Fields& fields) {
  fields("lan", Language);
  fields("fn", FontName);
}

// Links that yield nothing are passed over, and of two fonts for one language the first counts.
Ptr<MinimalFontData> MinimalFontConfigData::FindFor(int32_t language) const {
  for (const auto& link : MinimalFonts) {
    const Ptr<MinimalFontData> font = link.Get();
    if (font && font->Language == language) return font;
  }
  return nullptr;
}

void MinimalFontConfigData::Describe(Fields& fields) { fields("mf", MinimalFonts); }

}  // namespace Zal
