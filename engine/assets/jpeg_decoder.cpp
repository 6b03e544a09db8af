#include <csetjmp>
#include <cstdio>  // which jpeglib.h needs before it
#include <jpeglib.h>

#include "engine/assets/image_decoder.h"
#include "engine/rendering/texture.h"

namespace Engine {

namespace {

// The library leaves by a jump when a file is damaged, over functions of its own only: nothing here that needs to be
// destroyed may be made between the jump's start and its end.
struct Failure {
  jpeg_error_mgr Manager;
  std::jmp_buf Exit;
};

[[noreturn]] void Leave(j_common_ptr image) { std::longjmp(reinterpret_cast<Failure*>(image->err)->Exit, 1); }
// Below 0 are warnings.
void CountWarning(j_common_ptr image, int level) { image->err->num_warnings += level < 0; }

class JpegImage {
 public:
  JpegImage() {
    _image.err = jpeg_std_error(&_failure.Manager);
    _failure.Manager.error_exit = &Leave;
    _failure.Manager.emit_message = &CountWarning;
    jpeg_create_decompress(&_image);
  }
  ~JpegImage() { jpeg_destroy_decompress(&_image); }
  JpegImage(const JpegImage&) = delete;

  bool ReadSize(std::string_view bytes) {
    if (setjmp(_failure.Exit) != 0) return false;
    jpeg_mem_src(&_image, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    return jpeg_read_header(&_image, TRUE) == JPEG_HEADER_OK;
  }
  int Width() const { return int(_image.image_width); }
  int Height() const { return int(_image.image_height); }

  // Row by row, with an alpha of 1. A file that ends too early counts as damaged.
  bool ReadPixels(uint8_t* pixels) {
    if (setjmp(_failure.Exit) != 0) return false;
    _image.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&_image);
    while (_image.output_scanline < _image.output_height) {
      JSAMPROW row = pixels + size_t(_image.output_scanline) * _image.output_width * 4;
      jpeg_read_scanlines(&_image, &row, 1);
    }
    jpeg_finish_decompress(&_image);
    return _failure.Manager.num_warnings == 0;
  }

 private:
  jpeg_decompress_struct _image{};
  Failure _failure{};
};

}  // namespace

Ptr<Texture> DecodeJpeg(const std::string& name, std::string_view bytes) {
  JpegImage image;
  if (!image.ReadSize(bytes) || image.Width() > LARGEST_TEXTURE || image.Height() > LARGEST_TEXTURE)
    return nullptr;
  auto texture = New<Texture>(name, image.Width(), image.Height());
  texture->Pixels.resize(size_t(image.Width()) * image.Height() * 4);
  return image.ReadPixels(texture->Pixels.data()) ? texture : nullptr;
}

}  // namespace Engine
