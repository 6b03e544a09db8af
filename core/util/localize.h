// Texts in the player's language, for code that words things for the player. Main thread only.
#pragma once
#include <string>
#include <string_view>

namespace Zal {

// The text of a localisation key; the key itself before any texts are loaded.
std::string Localize(std::string_view key);

}  // namespace Zal
