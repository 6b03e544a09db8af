#include "engine/painter/image_painter.h"

#include "engine/interface/automatic_layout.h"
#include "engine/interface/button.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/raw_image.h"
#include "engine/interface/slider.h"
#include "engine/interface/toggle.h"
#include "engine/rendering/sprite.h"

namespace Engine {

namespace {

constexpr Colour BUTTON{0.16f, 0.42f, 0.82f, 1}, FIELD{0.1f, 0.12f, 0.17f, 1}, EDGE{0.55f, 0.63f, 0.78f, 1};
constexpr Colour CARD{0.17f, 0.22f, 0.32f, 1};
constexpr Colour ACCENT{0.25f, 0.75f, 0.5f, 1};

// A muted colour that is the same for a name each time.
Colour ColourOf(const std::string& name) {
  uint32_t hash = 2166136261u;
  for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
  const float turn = float(hash % 360) / 60;
  const auto part = [&](float offset) {
    const float place = std::fmod(turn + offset, 6.0f);
    return 0.24f + 0.2f * Clamp01(std::abs(place - 3) - 1);
  };
  return {part(0), part(4), part(2), 1};
}

// The part of a frame, as fractions from its lower left corner.
Frame Part(const Frame& frame, float left, float bottom, float right, float top) {
  return {frame.Corner + frame.Right * (frame.Size.X * left) + frame.Up * (frame.Size.Y * bottom),
          frame.Right,
          frame.Up,
          {frame.Size.X * (right - left), frame.Size.Y * (top - bottom)}};
}

struct Brush {
  Engine::Shapes& Shapes;
  Colour Multiplier;
  Colour Mix(const Colour& colour) const { return Times(colour, Multiplier); }
};

bool PaintPixels(const Brush& brush, const Texture* texture, const Rectangle& piece, const Frame& frame) {
  if (!texture || texture->Width <= 0 || texture->Height <= 0) return false;
  if (texture->Pixels.size() < size_t(texture->Width) * texture->Height * 4) return false;
  brush.Shapes.Fill(frame, 0, [&](float right, float up) {
    const int x = static_cast<int>(Clamp(piece.X + right * piece.Width, 0, float(texture->Width - 1)));
    const float fromBelow = Clamp(piece.Y + up * piece.Height, 0, float(texture->Height - 1));
    const uint8_t* pixel =
        &texture->Pixels[(size_t(texture->Height - 1 - int(fromBelow)) * texture->Width + x) * 4];
    return brush.Mix({pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f});
  });
  return true;
}

void PaintToggle(const Brush& brush, const Toggle& toggle, const Frame& frame) {
  brush.Shapes.Fill(frame, 12, brush.Mix({0.2f, 0.24f, 0.33f, 1}));
  const float side = std::min(frame.Size.Y * 0.45f, 28.0f), below = (frame.Size.Y - side) / 2;
  const Frame box{frame.Corner + frame.Right * 12 + frame.Up * below, frame.Right, frame.Up, {side, side}};
  if (toggle.IsOn()) brush.Shapes.Fill(box, 6, brush.Mix(ACCENT));
  brush.Shapes.Outline(box, 6, 3, brush.Mix(EDGE));
}

void PaintSlider(const Brush& brush, const Slider& slider, const Frame& frame) {
  const Frame track = Part(frame, 0, 0.05f, 1, 0.35f);
  brush.Shapes.Fill(track, 20, brush.Mix(FIELD));
  brush.Shapes.Fill(Part(track, 0, 0, slider.NormalisedValue(), 1), 20, brush.Mix(ACCENT));
  brush.Shapes.Outline(track, 20, 2, brush.Mix(EDGE));
}

void PaintWidget(const Brush& brush, const Ref<Selectable>& widget, const Frame& frame) {
  if (const Ref<Toggle> toggle = widget.As<Toggle>()) {
    PaintToggle(brush, *toggle, frame);
  } else if (const Ref<Slider> slider = widget.As<Slider>()) {
    PaintSlider(brush, *slider, frame);
  } else if (widget.As<InputField>() || widget.As<Dropdown>()) {
    brush.Shapes.Fill(frame, 8, brush.Mix(FIELD));
    brush.Shapes.Outline(frame, 8, 2.5f, brush.Mix(EDGE));
    if (widget.As<Dropdown>()) brush.Shapes.Fill(Part(frame, 0.9f, 0.4f, 0.96f, 0.6f), 4, brush.Mix(EDGE));
  } else if (widget->Owner().ChildCount() > 1) {
    // A card with parts of its own, which can be tapped as a whole.
    brush.Shapes.Fill(frame, 16, brush.Mix(CARD));
    brush.Shapes.Outline(frame, 16, 3, brush.Mix(BUTTON));
  } else {
    brush.Shapes.Fill(frame, 16, brush.Mix(BUTTON));
  }
}

// What the player doesn't see otherwise.
std::string NameOfWidget(const Ref<Selectable>& widget) {
  const Ref<InputField> field = widget.As<InputField>();
  const bool isEmpty = field && field->GetText().empty();
  return isEmpty || widget.As<Slider>() ? ReadableName(widget->Name()) : "";
}

void PaintShape(const Brush& brush, const Image* image, const Colour& colour, const Frame& frame) {
  const auto* gradient = dynamic_cast<const GradientImage*>(image);
  if (gradient) {
    const auto& corners = gradient->Corners;
    brush.Shapes.Fill(frame, 10, [&](float right, float up) {
      return brush.Mix(Lerp(Lerp(corners.BottomLeft, corners.BottomRight, right),
                            Lerp(corners.TopLeft, corners.TopRight, right), up));
    });
    return;
  }
  if (!image || image->Type != ImageType::Filled) return brush.Shapes.Fill(frame, 10, brush.Mix(colour));
  brush.Shapes.Fill(frame, 10, brush.Mix(colour.WithAlpha(0.3f)));
  const float amount = image->FillAmount();
  const bool isUpright = image->Method == FillMethod::Vertical;
  brush.Shapes.Fill(Part(frame, 0, 0, isUpright ? 1 : amount, isUpright ? amount : 1), 10, brush.Mix(colour));
}

}  // namespace

std::string PaintImage(Shapes& shapes, const Graphic& graphic, const Frame& frame, float alpha) {
  const Colour mixed = Times(graphic.Colour, graphic.Tint);
  const Brush brush{shapes, mixed.WithAlpha(mixed.A * alpha)};
  if (brush.Multiplier.A <= 0) return "";
  const auto* image = dynamic_cast<const Image*>(&graphic);
  const auto* raw = dynamic_cast<const RawImage*>(&graphic);
  const Ptr<Sprite> sprite = image ? image->Sprite : nullptr;
  if (sprite && PaintPixels(brush, sprite->Texture.Get(), sprite->Piece, frame)) return "";
  if (raw && raw->Texture) {
    const Vector2 size{float(raw->Texture->Width), float(raw->Texture->Height)};
    const Rectangle piece{raw->Piece.X * size.X, raw->Piece.Y * size.Y, raw->Piece.Z * size.X,
                          raw->Piece.W * size.Y};
    if (PaintPixels(brush, raw->Texture.Get(), piece, frame)) return "";
  }
  const bool isPlain = graphic.Colour.WithAlpha(1) == Colour();
  const Ref<Selectable> widget = graphic.Owner().Get<Selectable>();
  if (isPlain && !sprite && widget) {
    PaintWidget(brush, widget, frame);
    return NameOfWidget(widget);
  }
  const std::string name = sprite ? sprite->Name : ReadableName(graphic.Name());
  PaintShape(brush, image, isPlain ? ColourOf(name) : Colour(), frame);
  return graphic.Owner().ChildCount() == 0 && (isPlain || sprite) ? name : "";
}

}  // namespace Engine
