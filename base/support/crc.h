// The standard CRC-32, as zlib and PNG compute it. Works at compile time, so that fixed names cost nothing at
// run time.
#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string_view>

namespace Orvex {

inline constexpr std::array<uint32_t, 256> CRC_TABLE = [] {
  std::array<uint32_t, 256> table{};
  for (uint32_t i = 0; i < table.size(); i++) {
    uint32_t entry = i;
    for (int bit = 0; bit < 8; bit++) entry = entry & 1 ? entry >> 1 ^ 0xEDB88320 : entry >> 1;
    table[i] = entry;
  }
  return table;
}();

class Crc {
  static constexpr uint32_t Add(const auto& bytes, uint32_t previous) {
    uint32_t value = ~previous;
    for (const auto byte : bytes) value = CRC_TABLE[(value ^ static_cast<uint8_t>(byte)) & 0xFF] ^ value >> 8;
    return ~value;
  }

 public:
  // Of a text's UTF-8 bytes. An empty text gives 0.
  static constexpr uint32_t Calculate(std::string_view text) { return Add(text, 0); }
  // Goes on from the result for the bytes before these ones.
  static constexpr uint32_t Calculate(std::span<const uint8_t> bytes, uint32_t previous = 0) {
    return Add(bytes, previous);
  }
};

}  // namespace Orvex
