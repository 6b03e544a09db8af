#include "engine/device/screen.h"

#include <algorithm>

namespace Engine {

PixelRectangle Screen::SafeArea() const {
  const PixelSize drawn = Size();
  const auto scale = [](int32_t length, int32_t to, int32_t from) {
    return static_cast<int32_t>(int64_t{length} * to / std::max(from, 1));
  };
  const int32_t left = scale(SafeInsets.Left, drawn.Width, PhysicalSize.Width);
  const int32_t right = scale(SafeInsets.Right, drawn.Width, PhysicalSize.Width);
  const int32_t bottom = scale(SafeInsets.Bottom, drawn.Height, PhysicalSize.Height);
  const int32_t top = scale(SafeInsets.Top, drawn.Height, PhysicalSize.Height);
  return {left, bottom, drawn.Width - left - right, drawn.Height - bottom - top};
}

}  // namespace Engine
