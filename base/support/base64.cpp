#include "base/support/base64.h"

namespace Orvex {

std::string ToBase64(std::span<const uint8_t> bytes, std::string_view symbols) {
  std::string text;
  for (size_t start = 0; start < bytes.size(); start += 3) {
    const size_t count = std::min<size_t>(3, bytes.size() - start);
    uint32_t group = 0;
    for (size_t i = 0; i < 3; i++) group = group << 8 | (i < count ? bytes[start + i] : 0);
    for (size_t i = 0; i < 4; i++) text += symbols[i > count ? 64 : group >> (18 - 6 * i) & 63];
  }
  return text;
}

std::optional<std::string> FromBase64(std::string_view text, std::string_view symbols) {
  std::string bytes;
  uint32_t group = 0;
  for (size_t i = 0; i < text.size() && text[i] != symbols[64]; i++) {
    const size_t value = symbols.substr(0, 64).find(text[i]);
    if (value == symbols.npos) return std::nullopt;
    group = group << 6 | static_cast<uint32_t>(value);
    if (i % 4 > 0) bytes += static_cast<char>(group >> (6 - 2 * (i % 4)));
  }
  // Only the one way of writing these bytes counts.
  const std::span given(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
  return ToBase64(given, symbols) == text ? std::optional(bytes) : std::nullopt;
}

}  // namespace Orvex
