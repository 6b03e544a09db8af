/*
 * Ties font styles to their data keys and finds the entry of a language within one style.
 */
#include "data/records/settings/font_style_data.h"

#include <algorithm>

namespace Zal {

void FontStyleData::Describe(Fields& fields) {
  fields("fon", Font);
  fields("fma", FontMaterial);
}

void FontStyleEntry::Describe(Fields& fields) {
  fields("lan", Language);
  fields("fsd", FontStyleData);
}

// The pointer leads into FontStyleEntries, so it holds only while that list stays unchanged, and
// the caller must not delete it. Callers have to expect null for a language without an entry.
const FontStyleEntry* FontStyleObjectData::FindStyleForLanguage(int32_t language) const {
  const auto entry = std::ranges::find(FontStyleEntries, language, &FontStyleEntry::Language);
  return entry == FontStyleEntries.end() ? nullptr : &*entry;
}

void FontStyleObjectData::Describe(Fields& fields) {
  fields("id", Id);
  fields("fse", FontStyleEntries);
}

void FontStyleConfigData::Describe(Fields& fields) { fields("fs", FontStyles); }

}  // namespace Zal
