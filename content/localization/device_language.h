// What the files of texts call the languages.
#pragma once
#include <string_view>

#include "engine/device/locale.h"

namespace Zal {

using DeviceLanguage = Engine::SystemLanguage;

// As in "English", which is also how the files of texts call it.
std::string_view NameOf(DeviceLanguage language);

}  // namespace Zal
