// On which continent a country lies, by the two letters with which each is named.
#pragma once
#include <string_view>

namespace Backend {

// Where nothing else is known, in North America.
std::string_view ContinentOf(std::string_view country);

}  // namespace Backend
