#include "engine/painter/picture.h"

#include <png.h>

#include "engine/files/file.h"

namespace Engine {

Colour Picture::At(int x, int y) const {
  const uint8_t* pixel = Row(y) + x * 4;
  return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

void SavePng(const Picture& picture, const std::string& path) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(picture.Width());
  image.height = static_cast<png_uint_32>(picture.Height());
  image.format = PNG_FORMAT_RGBA;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string content(size, '\0');
  if (!png_image_write_to_memory(&image, content.data(), &size, 0, picture.Row(0), 0, nullptr)) {
    throw FileError("Can't write the picture " + path + ": " + image.message);
  }
  WriteFileAtomically(path, std::string_view(content).substr(0, size), Flush::Later);
}

}  // namespace Engine
