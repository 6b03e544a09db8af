// Texts in the player's language, for code that words things for the player. Main thread only.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Orvex {
class FormatArgument;
}

namespace Zal {

// The text of a localisation key, or "[KEY]" when none is loaded; the key itself without a LocalizationManager, as in
// most tests.
std::string Localize(std::string_view key);
// The text with the values in its places; as it is when there are none. One that has places for other values
// reads "Error: " and what is wrong with it.
std::string Localize(std::string_view key, const std::vector<Orvex::FormatArgument>& values);

}  // namespace Zal
