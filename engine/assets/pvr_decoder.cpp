#include "engine/assets/image_decoder.h"
#include "engine/rendering/texture.h"

namespace Engine {

namespace {

// Thirteen numbers of four bytes, in the order of the machine that has written them.
class PvrHeader {
 public:
  static constexpr size_t SIZE = 52, HEIGHT = 24, WIDTH = 28, METADATA = 48;

  explicit PvrHeader(std::string_view bytes) : _bytes(bytes), _isLittleEndian(bytes.front() == 'P') {}

  uint32_t At(size_t offset) const {
    uint32_t value = 0;
    for (size_t i = 0; i < 4; i++)
      value = value << 8 | uint8_t(_bytes[offset + (_isLittleEndian ? 3 - i : i)]);
    return value;
  }

 private:
  std::string_view _bytes;
  bool _isLittleEndian;
};

}  // namespace

// Compressed pixels take fewer bytes than plain ones, and are refused for it. Smaller versions of the picture may follow.
Ptr<Texture> DecodePvr(const std::string& name, std::string_view bytes) {
  if (bytes.size() < PvrHeader::SIZE) return nullptr;
  const PvrHeader header(bytes);
  const uint32_t width = header.At(PvrHeader::WIDTH), height = header.At(PvrHeader::HEIGHT);
  if (width < 1 || height < 1 || width > LARGEST_TEXTURE || height > LARGEST_TEXTURE) return nullptr;
  const size_t start = PvrHeader::SIZE + header.At(PvrHeader::METADATA), size = size_t(width) * height * 4;
  if (start > bytes.size() || bytes.size() - start < size) return nullptr;
  auto texture = New<Texture>(name, int(width), int(height));
  const std::string_view pixels = bytes.substr(start, size);
  texture->Pixels.assign(pixels.begin(), pixels.end());
  return texture;
}

}  // namespace Engine
