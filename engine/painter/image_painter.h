// Draws images: their pictures where those are loaded, else plain shapes that tell buttons, switches,
// sliders, fields and pictures apart.
#pragma once
#include <string>

#include "engine/interface/graphic.h"
#include "engine/painter/picture.h"

namespace Engine {

// Answers the name to write on the image, or nothing when it speaks for itself.
std::string PaintImage(Shapes& shapes, const Graphic& graphic, const Frame& frame, float alpha);

}  // namespace Engine
