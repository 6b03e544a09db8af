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

}  // namespace Orvex
