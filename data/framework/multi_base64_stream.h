// Reads a list of Base64 texts as one: groups of four characters may span two of them, and each may be padded
// on its own. White space is passed over.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace Zal {

class MultiBase64Stream {
 public:
  explicit MultiBase64Stream(std::vector<std::string> texts) : _texts(std::move(texts)) {}

  // Fills the buffer and answers how many bytes that were; fewer than it holds only at the end. Throws
  // FormatError for what isn't Base64. A text's memory is given back once it has been read.
  size_t Read(std::span<uint8_t> buffer);

 private:
  // Moves on to the next text that holds something more; none at the end.
  const std::string* CurrentText();
  void Take(unsigned char character);

  std::vector<std::string> _texts;
  size_t _index = 0;
  size_t _offset = 0;  // within the current text
  uint32_t _bits = 0;
  int _bitCount = 0;  // those of _bits that were not yet written
};

}  // namespace Zal
