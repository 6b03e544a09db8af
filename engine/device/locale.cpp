#include "engine/device/locale.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <vector>

#include "engine/core/contains.h"

namespace Engine {

namespace {

constexpr struct {
  std::string_view Code;
  SystemLanguage Language;
} LANGUAGES[] = {
    {"af", SystemLanguage::Afrikaans},     {"ar", SystemLanguage::Arabic},
    {"eu", SystemLanguage::Basque},        {"be", SystemLanguage::Belarusian},
    {"bg", SystemLanguage::Bulgarian},     {"ca", SystemLanguage::Catalan},
    {"zh", SystemLanguage::Chinese},       {"cs", SystemLanguage::Czech},
    {"da", SystemLanguage::Danish},        {"nl", SystemLanguage::Dutch},
    {"en", SystemLanguage::English},       {"et", SystemLanguage::Estonian},
    {"fo", SystemLanguage::Faroese},       {"fi", SystemLanguage::Finnish},
    {"fr", SystemLanguage::French},        {"de", SystemLanguage::German},
    {"el", SystemLanguage::Greek},         {"he", SystemLanguage::Hebrew},
    {"iw", SystemLanguage::Hebrew},        {"hu", SystemLanguage::Hungarian},
    {"is", SystemLanguage::Icelandic},     {"id", SystemLanguage::Indonesian},
    {"in", SystemLanguage::Indonesian},    {"it", SystemLanguage::Italian},
    {"ja", SystemLanguage::Japanese},      {"ko", SystemLanguage::Korean},
    {"lv", SystemLanguage::Latvian},       {"lt", SystemLanguage::Lithuanian},
    {"no", SystemLanguage::Norwegian},     {"nb", SystemLanguage::Norwegian},
    {"nn", SystemLanguage::Norwegian},     {"pl", SystemLanguage::Polish},
    {"pt", SystemLanguage::Portuguese},    {"ro", SystemLanguage::Romanian},
    {"ru", SystemLanguage::Russian},       {"sr", SystemLanguage::SerboCroatian},
    {"hr", SystemLanguage::SerboCroatian}, {"bs", SystemLanguage::SerboCroatian},
    {"sk", SystemLanguage::Slovak},        {"sl", SystemLanguage::Slovenian},
    {"es", SystemLanguage::Spanish},       {"sv", SystemLanguage::Swedish},
    {"th", SystemLanguage::Thai},          {"tr", SystemLanguage::Turkish},
    {"uk", SystemLanguage::Ukrainian},     {"vi", SystemLanguage::Vietnamese},
};

std::vector<std::string_view> PartsOf(std::string_view name) {
  std::vector<std::string_view> parts;
  while (true) {
    const size_t end = name.find('-');
    parts.push_back(name.substr(0, end));
    if (end == name.npos) return parts;
    name.remove_prefix(end + 1);
  }
}

}  // namespace

SystemLanguage Locale::Language() const {
  const std::vector<std::string_view> parts = PartsOf(Name);
  const auto has = [&](std::string_view part) { return Contains(parts, part); };
  if (parts[0] == "zh") {
    if (has("Hant") || has("TW") || has("HK") || has("MO")) return SystemLanguage::ChineseTraditional;
    if (has("Hans") || has("CN") || has("SG")) return SystemLanguage::ChineseSimplified;
  }
  const auto known = std::find_if(std::begin(LANGUAGES), std::end(LANGUAGES),
                                  [&](const auto& one) { return one.Code == parts[0]; });
  return known == std::end(LANGUAGES) ? SystemLanguage::Unknown : known->Language;
}

std::string Locale::Country() const {
  const std::vector<std::string_view> parts = PartsOf(Name);
  return std::string(parts.size() > 1 && parts.back().size() == 2 ? parts.back() : "");
}

Locale Locale::OfThisUser() {
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(variable);
    if (!value || !*value) continue;
    // As in "de_AT.UTF-8@euro".
    std::string name = std::string(value).substr(0, std::string_view(value).find_first_of(".@"));
    if (name == "C" || name == "POSIX") break;
    std::replace(name.begin(), name.end(), '_', '-');
    return {name};
  }
  return {};
}

}  // namespace Engine
