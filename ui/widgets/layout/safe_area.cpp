#include "ui/widgets/layout/safe_area.h"

#include "core/device/layout_helper.h"
#include "engine/device/device.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::RectTransform;
using Engine::Vector2;

namespace {

// In units of the interface.
struct Insets {
  explicit Insets(Engine::World& world)
      : Scale(Engine::InterfaceSystem::WIDTH / float(world.Get<Engine::Device>().Screen.Size().Width)) {}
  const float Scale;
  const float Top = float(LayoutHelper::GetSafeInsetTop()) * Scale;
  const float Right = float(LayoutHelper::GetSafeInsetRight()) * Scale;
  const float Bottom = float(LayoutHelper::GetSafeInsetBottom()) * Scale;
  const float Left = float(LayoutHelper::GetSafeInsetLeft()) * Scale;
};

}  // namespace

void SafeAreaApplierForAnchor::UpdateAnchor() {
  const Engine::Screen& screen = GetWorld().Get<Engine::Device>().Screen;
  const Engine::PixelRectangle area = screen.SafeArea();
  const Vector2 size{float(screen.Size().Width), float(screen.Size().Height)};
  Engine::RectOf(*this).SetAnchors(
      Vector2{float(area.X) / size.X, float(area.Y) / size.Y},
      {float(area.X + area.Width) / size.X, float(area.Y + area.Height) / size.Y});
}

void SafeAreaApplierForOffset::UpdatePosition() {
  const Insets insets(GetWorld());
  Engine::Vector3& place = Owner().LocalPosition;
  switch (Edge) {
    case Anchor::Top:
      place.Y -= insets.Top;
      break;
    case Anchor::Right:
      place.X -= insets.Right;
      break;
    case Anchor::Bottom:
      place.Y += insets.Bottom;
      break;
    case Anchor::Left:
      place.X += insets.Left;
      break;
  }
}

void SafeAreaApplierForRectSize::UpdateSize() {
  const Insets insets(GetWorld());
  RectTransform& rectangle = Engine::RectOf(*this);
  const Vector2 low = rectangle.OffsetMin(), high = rectangle.OffsetMax();
  switch (ResizeSide) {
    case ResizingSide::Top:
      return rectangle.SetOffsetMax({high.X, high.Y - insets.Bottom});
    case ResizingSide::Right:
      return rectangle.SetOffsetMax({high.X - insets.Left, high.Y});
    case ResizingSide::Bottom:
      return rectangle.SetOffsetMin({low.X, low.Y + insets.Top});
    case ResizingSide::Left:
      return rectangle.SetOffsetMin({low.X + insets.Right, low.Y});
  }
}

}  // namespace Zal
