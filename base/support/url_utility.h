// Reads and writes what stands behind the question mark of an address.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "base/values/dictionary.h"

namespace Orvex {

struct UrlUtility {
  // Each name with its values, both in order of appearance. A piece without "=" is a value of the empty name.
  using Query = Dictionary<std::string, std::vector<std::string>>;
  static Query ParseQueryString(std::string_view query);

  // "+" becomes a blank, "%" with two hexadecimal digits a byte; other percent signs stay.
  static std::string Decode(std::string_view text);
  // As forms are encoded: a blank becomes "+", and every byte but letters, digits and "-_.!*()" its number.
  static std::string Encode(std::string_view text);
};

}  // namespace Orvex
