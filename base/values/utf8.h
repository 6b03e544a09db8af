// Single characters as texts are made of.
#pragma once
#include <string>

namespace Orvex {

// Nothing for what is no character.
inline std::string ToUtf8(char32_t character) {
  const auto rest = [character](int shift) { return char(0x80 | (character >> shift & 0x3F)); };
  if (character < 0x80) return {char(character)};
  if (character < 0x800) return {char(0xC0 | character >> 6), rest(0)};
  if (character < 0x10000) return {char(0xE0 | character >> 12), rest(6), rest(0)};
  if (character < 0x110000) return {char(0xF0 | character >> 18), rest(12), rest(6), rest(0)};
  return {};
}

}  // namespace Orvex
