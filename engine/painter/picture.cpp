#include "engine/painter/picture.h"

#include <png.h>

#include "engine/core/error.h"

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
  if (!png_image_write_to_file(&image, path.c_str(), 0, picture.Row(0), 0, nullptr)) {
    throw FileError("Can't write the picture " + path + ": " + image.message);
  }
}

}  // namespace Engine
