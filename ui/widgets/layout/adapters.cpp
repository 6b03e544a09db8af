#include "ui/widgets/layout/adapters.h"

#include "engine/device/device.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/layout_element.h"
#include "engine/painter/picture.h"
#include "engine/painter/scenery.h"
#include "engine/rendering/texture.h"

namespace Zal {

using Engine::Vector2;

// --- Shares of a canvas

void AspectRatioResizer::Describe(Engine::Fields& fields) {
  fields("_widthPercentage", WidthPercentage);
  fields("_heightPercentage", HeightPercentage);
  fields("_canvas", Canvas, Engine::LeftEmpty{});
}

void AspectRatioResizer::OnFirstFrame() {
  const Engine::Ref<Engine::Canvas> canvas = Canvas ? Canvas : Owner().GetAbove<Engine::Canvas>();
  if (!canvas) return;
  const Vector2 size = canvas->Rect().Size() * Vector2{WidthPercentage, HeightPercentage} / 100;
  Engine::RectOf(*this).SetSize(size);
  const Engine::Ref<Engine::LayoutElement> element = FindSibling<Engine::LayoutElement>();
  if (element && element->PreferredWidth > 0) element->PreferredWidth = size.X;
  if (element && element->PreferredHeight > 0) element->PreferredHeight = size.Y;
}

// --- The keyboard

void KeyboardOffset::FocusOffset::Describe(Engine::Fields& fields) {
  fields("Input", Input);
  fields("HeightOffset", HeightOffset);
}

void KeyboardOffset::Describe(Engine::Fields& fields) {
  fields("_root", Root, Engine::LeftEmpty{});
  fields("_inputs", Inputs);
  fields("_globalHeightOffset", GlobalHeightOffset);
}

void KeyboardOffset::OnFirstFrame() {
  if (!Root) Root = Owner();
  _original = Root->LocalPosition;
}

void KeyboardOffset::OnFrame() {
  if (!Root) return;
  const bool isVisible = GetWorld().Get<Engine::Device>().Keyboard.IsVisible();
  if (isVisible == _rootIsOffset) return;
  _rootIsOffset = isVisible;
  Root->LocalPosition = _original;
  if (!isVisible) return;
  const auto focused = std::ranges::find_if(
      Inputs, [](const FocusOffset& field) { return field.Input && field.Input->IsFocused(); });
  Root->LocalPosition.Y = focused == Inputs.end() ? GlobalHeightOffset : focused->HeightOffset;
}

// --- Borders

void PixelPerUnitScaler::Describe(Engine::Fields& fields) {
  fields("_affectedImage", _affectedImage, Engine::OnSameObject{});
  fields("_scaleDeltaSizeMargins", ScalesMargins);
}

void PixelPerUnitScaler::Snapshot() {
  const Engine::RectTransform& rectangle = _affectedImage->Rect();
  _originalSize = _adjustedSize = rectangle.Size();
  _originalOffsetMin = rectangle.OffsetMin();
  _originalOffsetMax = rectangle.OffsetMax();
  _originalMultiplier = _affectedImage->PixelsPerUnitMultiplier;
}

void PixelPerUnitScaler::OnLateFrame() {
  if (_affectedImage && _affectedImage->Rect().Size() != _adjustedSize) AdjustPixelPerUnitMultiplier();
}

void PixelPerUnitScaler::AdjustPixelPerUnitMultiplier() {
  Engine::RectTransform& rectangle = _affectedImage->Rect();
  const Vector2 size = rectangle.Size();
  if (_originalSize.X <= 0 || _originalSize.Y <= 0) return;
  const float scale = (size.X / _originalSize.X + size.Y / _originalSize.Y) / 2;
  if (scale <= 0) return;
  _affectedImage->PixelsPerUnitMultiplier = _originalMultiplier / scale;
  if (ScalesMargins) {
    rectangle.SetOffsetMin(_originalOffsetMin * scale);
    rectangle.SetOffsetMax(_originalOffsetMax * scale);
  }
  _adjustedSize = rectangle.Size();
}

// --- A still picture

void RenderFrameToTexture::Describe(Engine::Fields& fields) {
  fields("_cameraToRender", _cameraToRender, Engine::LeftEmpty{});
  fields("_rawImage", _rawImage, Engine::OnSameObject{});
  fields("_customWidth", CustomWidth);
  fields("_customHeight", CustomHeight);
}

namespace {

Engine::Ptr<Engine::Texture> GreyTexture(const Engine::Picture& picture) {
  const auto texture = Engine::New<Engine::Texture>("Frame", picture.Width(), picture.Height());
  for (int y = 0; y < picture.Height(); y++) {
    const uint8_t* row = picture.Row(y);
    for (int x = 0; x < picture.Width(); x++, row += 4) {
      const auto grey = static_cast<uint8_t>((row[0] * 54 + row[1] * 183 + row[2] * 19) >> 8);
      texture->Pixels.insert(texture->Pixels.end(), {grey, grey, grey, 255});
    }
  }
  return texture;
}

}  // namespace

void RenderFrameToTexture::RenderCurrentFrameToTexture() {
  if (!_cameraToRender) return;
  const Vector2 screen = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize;
  const int width = CustomWidth > 0 ? CustomWidth : int(screen.X),
            height = CustomHeight > 0 ? CustomHeight : int(screen.Y);
  Engine::Picture picture(width, height);
  Engine::Drawing drawing(width, height, float(width));
  const Engine::SceneObject& camera = _cameraToRender->Owner();
  const Engine::Eye eye(camera.Position(), camera.Rotation(), _cameraToRender->FieldOfView, drawing.Size());
  Engine::AddScenery(GetWorld(), eye, drawing);
  drawing.DrawOn(picture);
  _rawImage->Texture = GreyTexture(picture);
  SetImageActive(true);
}

}  // namespace Zal
