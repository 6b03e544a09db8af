#include "data/framework/multi_base64_stream.h"

#include <array>

#include "base/support/base64.h"
#include "engine/core/error.h"

namespace Zal {
namespace {

constexpr uint8_t PADDING = 254, WHITE_SPACE = 253, INVALID = 255;

constexpr std::array<uint8_t, 256> VALUES = [] {
  std::array<uint8_t, 256> values;
  values.fill(INVALID);
  for (uint8_t i = 0; i < 64; i++) values[uint8_t(Orvex::BASE64[i])] = i;
  values['='] = PADDING;
  for (const char space : {'\t', '\n', '\r', ' '}) values[uint8_t(space)] = WHITE_SPACE;
  return values;
}();

}  // namespace

const std::string* MultiBase64Stream::CurrentText() {
  for (; _index < _texts.size(); _index++) {
    if (_offset < _texts[_index].size()) return &_texts[_index];
    std::string().swap(_texts[_index]);
    _offset = 0;
  }
  return nullptr;
}

void MultiBase64Stream::Take(unsigned char character) {
  const uint8_t value = VALUES[character];
  if (value < 64) {
    _bits = _bits << 6 | value;
    _bitCount += 6;
  } else if (value == PADDING) {
    if (_bitCount < 2) throw Engine::FormatError("Unexpected Base64 padding.");
    _bits >>= 2;
    _bitCount -= 2;
  } else if (value == INVALID) {
    throw Engine::FormatError("Invalid Base64 character.");
  }
}

size_t MultiBase64Stream::Read(std::span<uint8_t> buffer) {
  size_t written = 0;
  while (written < buffer.size()) {
    const std::string* const text = CurrentText();
    if (!text) {
      if (_bitCount != 0) throw Engine::FormatError("Missing Base64 padding.");
      break;
    }
    while (written < buffer.size() && _offset < text->size()) {
      Take(static_cast<unsigned char>((*text)[_offset++]));
      if (_bitCount < 8) continue;
      _bitCount -= 8;
      buffer[written++] = static_cast<uint8_t>(_bits >> _bitCount);
    }
  }
  return written;
}

}  // namespace Zal
