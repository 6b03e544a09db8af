// Feeds the decompressor of delivered records. The first byte says in what pieces the rest comes; the second,
// whether it is taken as Base64 or as compressed bytes.
#include <cstdlib>

#include "base/support/base64.h"
#include "data/framework/online_option_compression.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using Compression = Zal::OnlineOptionCompression;
  if (size < 2) return 0;
  const size_t pieceSize = data[0] + 1;
  const std::span<const uint8_t> content(data + 2, size - 2);
  const std::string text =
      data[1] % 2 ? std::string(content.begin(), content.end()) : Orvex::ToBase64(content);
  std::vector<std::string> pieces;
  for (size_t start = 0; start < text.size(); start += pieceSize)
    pieces.push_back(text.substr(start, pieceSize));
  try {
    const std::string unpacked = Compression::Uncompress(pieces);
    if (unpacked.size() > Compression::MAX_TEXT_SIZE) std::abort();
    if (!unpacked.empty() &&
        Compression::Uncompress({Compression::CompressDataToBase64(unpacked)}) != unpacked) {
      std::abort();
    }
  } catch (const Engine::FormatError&) {
  }
  return 0;
}
