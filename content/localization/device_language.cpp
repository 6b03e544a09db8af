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

}  // namespace Zal
