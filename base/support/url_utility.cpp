#include "base/support/url_utility.h"

#include <charconv>

#include "base/values/text.h"
#include "engine/core/contains.h"

namespace Orvex {

UrlUtility::Query UrlUtility::ParseQueryString(std::string_view query) {
  if (query.starts_with('?')) query.remove_prefix(1);
  Query parsed;
  while (!query.empty()) {
    const std::string_view field = query.substr(0, query.find('&'));
    query.remove_prefix(std::min(field.size() + 1, query.size()));
    const size_t equals = field.find('=');
    const bool isNamed = equals != field.npos;
    const std::string name = isNamed ? Decode(field.substr(0, equals)) : "";
    parsed[name].push_back(Decode(isNamed ? field.substr(equals + 1) : field));
  }
  return parsed;
}

std::string UrlUtility::Decode(std::string_view text) {
  std::string bytes;
  for (size_t i = 0; i < text.size(); i++) {
    const char* digits = text.data() + i + 1;
    uint8_t byte = 0;
    const bool isEscape = text[i] == '%' && i + 2 < text.size() &&
                          std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
    if (isEscape) i += 2;
    bytes += isEscape ? static_cast<char>(byte) : text[i] == '+' ? ' ' : text[i];
  }
  return ToValidUtf8(bytes);
}

std::string UrlUtility::Encode(std::string_view text) {
  static constexpr std::string_view PLAIN =
      "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.!*()";
  std::string encoded;
  for (const char byte : text) {
    if (Engine::Contains(PLAIN, byte)) {
      encoded += byte;
    } else {
      encoded += byte == ' ' ? "+" : Format("%{0:X2}", static_cast<uint8_t>(byte));
    }
  }
  return encoded;
}

}  // namespace Orvex
