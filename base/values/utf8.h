// Single characters as texts are made of.
#pragma once
#include <algorithm>
#include <string>
#include <string_view>

namespace Orvex {

// Nothing for a number beyond the last character.
inline std::string ToUtf8(char32_t character) {
  const auto rest = [character](int shift) { return char(0x80 | (character >> shift & 0x3F)); };
  if (character < 0x80) return {char(character)};
  if (character < 0x800) return {char(0xC0 | character >> 6), rest(0)};
  if (character < 0x10000) return {char(0xE0 | character >> 12), rest(6), rest(0)};
  if (character < 0x110000) return {char(0xF0 | character >> 18), rest(12), rest(6), rest(0)};
  return {};
}

// Reads the first character and takes it away; a byte that begins none becomes the replacement character.
inline char32_t TakeCharacter(std::string_view& text) {
  const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
  const unsigned char first = byte(0);
  const size_t length = first < 0x80 ? 1 : first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : first >= 0xC0 ? 2 : 0;
  char32_t code = length == 1 ? first : first & (0x7Fu >> length);
  for (size_t i = 1; i < length; i++) {
    if (i >= text.size() || (byte(i) & 0xC0) != 0x80) {
      text.remove_prefix(1);
      return 0xFFFD;
    }
    code = code << 6 | (byte(i) & 0x3F);
  }
  text.remove_prefix(std::max<size_t>(length, 1));
  return length ? code : 0xFFFD;
}

}  // namespace Orvex
