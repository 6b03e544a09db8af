#include "engine/interface/page_area.h"

#include "engine/device/device.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/world.h"

namespace Engine {

Rectangle PageArea(World& world) {
  const Vector2 whole = InterfaceSystem::Of(world).ScreenSize;
  const Screen& screen = world.Get<Device>().Screen;
  const PixelSize size = screen.Size();
  const PixelRectangle safe = screen.SafeArea();
  if (size.Width <= 0 || (safe.Width == size.Width && safe.Height == size.Height))
    return {0, 0, whole.X, whole.Y};
  const float scale = whole.X / float(size.Width);
  return {float(safe.X) * scale, float(safe.Y) * scale, float(safe.Width) * scale,
          float(safe.Height) * scale};
}

}  // namespace Engine
