// Says why a purchase came to nothing.
#pragma once
#include <string>
#include <string_view>

#include "core/params/callback.h"

namespace Zal {

// Localisation keys. What may help is done once the player has read it, or only if he wants that: then it has a button of its
// own with this text. Support asks for the code, if there is one.
void ShowStoreError(std::string_view messageKey, Callback<> help = nullptr,
                    std::string_view titleKey = "IDS_STORE_ERROR_TITLE", std::string_view helpKey = "",
                    const std::string& errorCode = "");

}  // namespace Zal
