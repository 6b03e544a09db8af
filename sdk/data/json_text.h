// Other ways to read and write JSON.
#pragma once
#include <string>

#include "base/json/json_value.h"

namespace Kestova {

struct JSON {
  // Written by hand: names without quotes, texts in single ones, "::" for a colon within a text. Throws FormatError.
  static Orvex::JsonValue LaxParse(std::string text);
  // With the members of each object in the order of their names; indented, each stands on a line of its own.
  static std::string StringifyWithOrder(const Orvex::JsonValue& value, bool isIndented = false);
  // The same for all JSON with these members: 32 upper-case digits.
  static std::string Md5(const Orvex::JsonValue& value);
};

}  // namespace Kestova
