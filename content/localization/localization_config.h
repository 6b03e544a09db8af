// The languages that the game is there in, and the files that hold their texts.
#pragma once
#include <string>
#include <vector>

#include "content/localization/device_language.h"

namespace Engine {
class Folder;
}

namespace Zal {

struct LocalizationConfig {
  struct LanguageConfig {
    DeviceLanguage Language;
    std::string Suffix;  // ends the names of its files
  };
  std::vector<LanguageConfig> Languages;  // the first entry of a language counts
  // The tables to load when authored data names none: the names of their files up to the language.
  std::vector<std::string> FilePrefixes;

  bool IsLanguageSupported(DeviceLanguage language) const { return Find(language) != nullptr; }
  std::string GetFileName(const std::string& prefix, DeviceLanguage language) const;

  // The texts that ship with the client, needed before anything is downloaded. The game is there in each
  // language that has such a file.
  static constexpr std::string_view SYSTEM_FOLDER = "Localization/System";
  static constexpr std::string_view SYSTEM_PREFIX = "Localization_TAMRIK_2_System";
  static LocalizationConfig OfPackage(const Engine::Folder& package);

 private:
  const LanguageConfig* Find(DeviceLanguage language) const;
};

}  // namespace Zal
