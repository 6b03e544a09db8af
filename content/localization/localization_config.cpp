/*
 * Finds out which languages the game has and names the files of their texts. OfPackage looks in
 * the package for the system file of each language, and the suffixes it notes there are what
 * GetFileName later appends.
 */
#include "content/localization/localization_config.h"

#include <algorithm>

#include "base/values/text.h"
#include "engine/files/folder.h"

namespace Zal {

const LocalizationConfig::LanguageConfig* LocalizationConfig::Find(DeviceLanguage language) const {
  const auto entry = std::ranges::find(Languages, language, &LanguageConfig::Language);
  return entry == Languages.end() ? nullptr : &*entry;
}

std::string LocalizationConfig::GetFileName(const std::string& prefix, DeviceLanguage language) const {
  const LanguageConfig* entry = Find(language);
  // A language without an entry adds no suffix: "Main" becomes "Main.json".
  return prefix + (entry ? "_" + entry->Suffix : "") + ".json";
}

LocalizationConfig LocalizationConfig::OfPackage(const Engine::Folder& package) {
  LocalizationConfig config;
  // Counts on the languages being numbered from 0, with Unknown after them.
  for (int32_t number = 0; number < static_cast<int32_t>(DeviceLanguage::Unknown); number++) {
    const auto language = static_cast<DeviceLanguage>(number);
    const std::string name(NameOf(language));
    if (package.Has(Orvex::Format("{0}/{1}_{2}.json", SYSTEM_FOLDER, SYSTEM_PREFIX, name))) {
      config.Languages.push_back({language, name});
    }
  }
  return config;
}

}  // namespace Zal
