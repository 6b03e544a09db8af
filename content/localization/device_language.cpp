#include "content/localization/device_language.h"

#include <array>

namespace Zal {

namespace {

constexpr std::array<std::string_view, 44> NAMES = {"Afrikaans",
                                                    "Arabic",
                                                    "Basque",
                                                    "Belarusian",
                                                    "Bulgarian",
                                                    "Catalan",
                                                    "Chinese",
                                                    "Czech",
                                                    "Danish",
                                                    "Dutch",
                                                    "English",
                                                    "Estonian",
                                                    "Faroese",
                                                    "Finnish",
                                                    "French",
                                                    "German",
                                                    "Greek",
                                                    "Hebrew",
                                                    "Hungarian",
                                                    "Icelandic",
                                                    "Indonesian",
                                                    "Italian",
                                                    "Japanese",
                                                    "Korean",
                                                    "Latvian",
                                                    "Lithuanian",
                                                    "Norwegian",
                                                    "Polish",
                                                    "Portuguese",
                                                    "Romanian",
                                                    "Russian",
                                                    "SerboCroatian",
                                                    "Slovak",
                                                    "Slovenian",
                                                    "Spanish",
                                                    "Swedish",
                                                    "Thai",
                                                    "Turkish",
                                                    "Ukrainian",
                                                    "Vietnamese",
                                                    "ChineseSimplified",
                                                    "ChineseTraditional",
                                                    "Hindi",
                                                    "Unknown"};

}  // namespace

std::string_view NameOf(DeviceLanguage language) {
  const auto number = static_cast<size_t>(language);
  return number < NAMES.size() ? NAMES[number] : NAMES.back();
}

// Both count alike up to Chinese.
DeviceLanguage ToDeviceLanguage(Engine::SystemLanguage language) {
  if (language == Engine::SystemLanguage::Unknown) return DeviceLanguage::Unknown;
  return static_cast<DeviceLanguage>(language);
}

OrvexNet::Language ToLanguage(DeviceLanguage language) {
  if (language < DeviceLanguage::Afrikaans || language > DeviceLanguage::ChineseTraditional) {
    return OrvexNet::Language::English;
  }
  return OrvexNet::ToLanguage(static_cast<Engine::SystemLanguage>(language));
}

}  // namespace Zal
