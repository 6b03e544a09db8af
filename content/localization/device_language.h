// The languages that texts, fonts and authored data know.
#pragma once
#include <cstdint>
#include <string_view>

#include "data/records/record.h"
#include "engine/device/locale.h"
#include "net/runtime/language.h"

namespace Zal {

// The numbers are part of authored data.
enum class DeviceLanguage : int32_t {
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
  Hindi,
  Unknown
};

// As in "English", which is also how the files of texts call it.
std::string_view NameOf(DeviceLanguage language);
DeviceLanguage ToDeviceLanguage(Engine::SystemLanguage language);
// English for those that a device can't be set to.
OrvexNet::Language ToLanguage(DeviceLanguage language);

}  // namespace Zal
