// JSON for people: each member and item on a line of its own.
#pragma once
#include <string>

namespace Orvex {

// Takes JSON on one line, as JsonValue writes it. Throws FormatError for what is none.
std::string IndentJson(const std::string& json);

}  // namespace Orvex
