// Other ways to read and write JSON, and a short number that stands for a text.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "base/json/json_value.h"

namespace Kestova {

struct JSON {
  // Written by hand: names without quotes, texts in single ones, "::" for a colon within a text. Throws FormatError.
  static Orvex::JsonValue LaxParse(std::string text);
  // With the members of each object in the order of their names.
  static std::string StringifyWithOrder(const Orvex::JsonValue& value);
};

// A Rabin fingerprint: the bytes as one long polynomial, modulo a fixed one. Not for secrets.
int64_t Fingerprint(std::string_view bytes);

}  // namespace Kestova
