// Reads picture files, which may come from anywhere: nothing is taken on trust.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/ptr.h"

namespace Engine {

class Texture;

// The most pixels along a side.
constexpr int LARGEST_TEXTURE = 4096;

// The picture of a PNG or JPEG file, or of a PVR container with plain pixels. None when the bytes aren't one, are
// damaged, or are larger than any texture.
Ptr<Texture> DecodeImage(const std::string& name, std::string_view bytes);
Ptr<Texture> DecodeJpeg(const std::string& name, std::string_view bytes);
Ptr<Texture> DecodePvr(const std::string& name, std::string_view bytes);

}  // namespace Engine
