#include "engine/assets/image_decoder.h"

#include <png.h>

#include "engine/rendering/texture.h"

namespace Engine {

Ptr<Texture> DecodeImage(const std::string& name, std::string_view bytes) {
  if (bytes.starts_with("\xFF\xD8")) return DecodeJpeg(name, bytes);
  if (bytes.starts_with("PVR\x03") || bytes.starts_with("\x03RVP")) return DecodePvr(name, bytes);
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return nullptr;
  if (image.width > LARGEST_TEXTURE || image.height > LARGEST_TEXTURE) {
    png_image_free(&image);
    return nullptr;
  }
  image.format = PNG_FORMAT_RGBA;
  auto texture = New<Texture>(name, int(image.width), int(image.height));
  texture->Pixels.resize(PNG_IMAGE_SIZE(image));
  // Frees what it holds of the image, whether or not it succeeds.
  return png_image_finish_read(&image, nullptr, texture->Pixels.data(), 0, nullptr) ? texture : nullptr;
}

}  // namespace Engine
