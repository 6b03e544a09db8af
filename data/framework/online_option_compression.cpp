#include "data/framework/online_option_compression.h"

#include <libdeflate.h>
#include <memory>
#include <zlib.h>

#include "base/support/base64.h"
#include "base/values/text.h"
#include "data/framework/multi_base64_stream.h"

namespace Zal {
namespace {

constexpr int COMPRESSION_LEVEL = 9;
constexpr int RAW = -MAX_WBITS;  // neither header nor checksum

class Inflater {
 public:
  Inflater() {
    if (inflateInit2(&_state, RAW) != Z_OK) throw std::bad_alloc();
  }
  ~Inflater() { inflateEnd(&_state); }
  Inflater(const Inflater&) = delete;
  Inflater& operator=(const Inflater&) = delete;

  std::string ReadAll(MultiBase64Stream& compressed) {
    std::string text;
    std::array<uint8_t, 16384> input, output;
    int result = Z_OK;
    while (result != Z_STREAM_END) {
      if (_state.avail_in == 0) {
        _state.next_in = input.data();
        _state.avail_in = static_cast<uInt>(compressed.Read(input));
      }
      _state.next_out = output.data();
      _state.avail_out = output.size();
      result = inflate(&_state, Z_NO_FLUSH);
      // Without progress the data ends too early.
      if (result != Z_OK && result != Z_STREAM_END) throw Engine::FormatError("Damaged compressed data.");
      text.append(reinterpret_cast<const char*>(output.data()), output.size() - _state.avail_out);
      if (text.size() > OnlineOptionCompression::MAX_TEXT_SIZE) {
        throw Engine::FormatError("The compressed data is too large.");
      }
    }
    return text;
  }

 private:
  z_stream _state{};
};

}  // namespace

std::string OnlineOptionCompression::CompressDataToBase64(std::string_view text) {
  if (text.empty()) return "";
  // Kept, since its memory takes longer to get than most texts take to compress.
  thread_local const std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> compressor(
      libdeflate_alloc_compressor(COMPRESSION_LEVEL), libdeflate_free_compressor);
  if (!compressor) throw std::bad_alloc();
  std::vector<uint8_t> compressed(libdeflate_deflate_compress_bound(compressor.get(), text.size()));
  compressed.resize(libdeflate_deflate_compress(compressor.get(), text.data(), text.size(), compressed.data(),
                                                compressed.size()));
  return Orvex::ToBase64(compressed);
}

std::vector<std::string> OnlineOptionCompression::SplitBase64Data(std::string_view base64) {
  std::vector<std::string> pieces;
  for (size_t start = 0; start < base64.size(); start += EncodedDataChunkSize) {
    pieces.emplace_back(base64.substr(start, EncodedDataChunkSize));
  }
  return pieces;
}

std::string OnlineOptionCompression::CompressDataAsJsonArray(std::string_view text) {
  const std::vector<std::string> pieces = SplitBase64Data(CompressDataToBase64(text));
  return pieces.empty() ? "[]" : "[\"" + Orvex::Join(pieces, "\",\"") + "\"]";
}

std::string OnlineOptionCompression::CompressDataAsJsonObject(std::string_view text) {
  return "{\"data\":" + CompressDataAsJsonArray(text) + "}";
}

std::string OnlineOptionCompression::Uncompress(std::vector<std::string> pieces) {
  MultiBase64Stream compressed(std::move(pieces));
  return Inflater().ReadAll(compressed);
}

Ptr<Record> OnlineOptionCompression::UncompressDataAndCreate(std::vector<std::string> pieces,
                                                             const AuthoredType& type,
                                                             std::string_view name) {
  return ReadRecord(Uncompress(std::move(pieces)), type, name);
}

}  // namespace Zal
