// The languages that texts, fonts and devices know, and how a locale names one.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// The numbers are part of authored data.
enum class SystemLanguage : int32_t {
  Afrikaans,
  Arabic,
  Basque,
  Belarusian,
  Bulgarian,
  Catalan,
  Chinese,
  Czech,
  Danish,
  Dutch,
  English,
  Estonian,
  Faroese,
  Finnish,
  French,
  German,
  Greek,
  Hebrew,
  Hungarian,
  Icelandic,
  Indonesian,
  Italian,
  Japanese,
  Korean,
  Latvian,
  Lithuanian,
  Norwegian,
  Polish,
  Portuguese,
  Romanian,
  Russian,
  SerboCroatian,
  Slovak,
  Slovenian,
  Spanish,
  Swedish,
  Thai,
  Turkish,
  Ukrainian,
  Vietnamese,
  ChineseSimplified,
  ChineseTraditional,
  Hindi,  // a device that is set to it counts as Unknown
  Unknown
};

struct Locale {
  // As in "en-US" or "zh-Hant-TW".
  std::string Name = "en-US";

  SystemLanguage Language() const;
  // The upper-case code of the region, as in "US"; empty when the name has none.
  std::string Country() const;

  // That of the user who runs this process.
  static Locale OfThisUser();
};

}  // namespace Engine
