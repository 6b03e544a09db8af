#include "engine/painter/painter.h"

#include "engine/interface/automatic_layout.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/shown_graphics.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/painter/glyphs.h"
#include "engine/painter/image_painter.h"

namespace Engine {

namespace {

constexpr Colour BACKGROUND{0.07f, 0.08f, 0.11f, 1};
constexpr Colour FAINT{0.62f, 0.68f, 0.78f, 0.75f};

Rectangle Around(const Rectangle& one, const Rectangle& other) {
  const float left = std::min(one.Left(), other.Left()), right = std::max(one.Right(), other.Right());
  const float bottom = std::min(one.Bottom(), other.Bottom()), top = std::max(one.Top(), other.Top());
  return {left, bottom, right - left, top - bottom};
}

int DepthOf(const SceneObject& object) {
  int depth = 0;
  for (const SceneObject* above = object.Parent(); above; above = above->Parent()) depth++;
  return depth;
}

class InterfacePainter {
 public:
  InterfacePainter(Picture& picture) : _picture(picture), _shapes(picture) {}

  void Paint(const ShownGraphic& shown) {
    _shapes.Clip = shown.Clip;
    if (shown.Group) return PaintGroup(*shown.Group, shown.Alpha);
    const Graphic& graphic = *shown.Graphic;
    if (const auto* text = dynamic_cast<const Text*>(&graphic)) {
      PaintText(*text, shown.Alpha);
    } else if (const std::string name = PaintImage(_shapes, graphic, FrameOf(graphic.Rect()), shown.Alpha);
               !name.empty()) {
      // A slider's name stands above its track.
      PaintName(graphic.Rect(), name, shown.Alpha, graphic.Owner().Get<Slider>() ? 0.7f : 0.5f);
    }
  }

 private:
  static Frame FrameOf(const RectTransform& rectangle) {
    const Rectangle local = rectangle.LocalRectangle();
    const SceneObject& object = rectangle.Owner();
    const Vector2 corner = object.ToWorld({local.X, local.Y, 0});
    const Vector2 right = object.ToWorld({local.X + 1, local.Y, 0}),
                  up = object.ToWorld({local.X, local.Y + 1, 0});
    return {corner, right - corner, up - corner, {local.Width, local.Height}};
  }

  // A panel behind what is arranged together, with its name above.
  void PaintGroup(const RectTransform& rectangle, float alpha) {
    const SceneObject& object = rectangle.Owner();
    Rectangle area = rectangle.WorldRectangle();
    float scale = object.Scale().Y;
    if (rectangle.CoversScreen()) {
      bool isFirst = true;
      for (const SceneObject* child : object.Children()) {
        const Ref<RectTransform> part = child->Get<RectTransform>();
        if (!child->IsActive() || !part || !part->Automatic.IsPlaced) continue;
        area = isFirst ? part->WorldRectangle() : Around(area, part->WorldRectangle());
        scale = part->Automatic.Scale;
        isFirst = false;
      }
      if (isFirst) return;
      area = {area.X - 12 * scale, area.Y - 12 * scale, area.Width + 24 * scale, area.Height + 42 * scale};
    }
    const float shade = 0.13f + 0.035f * float(DepthOf(object) % 5);
    const Frame frame{{area.X, area.Y}, {1, 0}, {0, 1}, {area.Width, area.Height}};
    _shapes.Fill(frame, 14 * scale, {shade, shade * 1.12f, shade * 1.4f, alpha});
    _shapes.Outline(frame, 14 * scale, 1.5f, {0.4f, 0.46f, 0.58f, 0.5f * alpha});
    const Vector2 place{area.X + 12 * scale, area.Top() - 22 * scale};
    PaintLine(ReadableName(object.Name()), place, 18 * scale, FAINT.WithAlpha(FAINT.A * alpha));
  }

  void PaintText(const Text& text, float alpha) {
    const RectTransform& rectangle = text.Rect();
    if (text.CharacterCount() == 0) {
      // Shows where a text will be.
      const bool isPart = rectangle.Automatic.IsPlaced && !text.WasSet();
      if (isPart) PaintName(rectangle, ReadableName(text.Name()), alpha * 0.6f);
      return;
    }
    const Frame frame = FrameOf(rectangle);
    const float scale = frame.Up.Length();
    if (scale * text.FontSize < 1) return;
    const TextLayout& layout = text.Shown();
    for (size_t i = 0; i < layout.Characters.size(); i++) {
      const PlacedCharacter& character = layout.Characters[i];
      const Colour colour = Times(text.CharacterColour(int32_t(i)), text.Tint);
      const Vector2 place =
          frame.Corner + frame.Right * character.X + frame.Up * (frame.Size.Y - character.Baseline);
      _glyphs.Draw(
          _picture, _shapes.Clip, character.Code, place,
          {character.Size * scale, character.IsBold, character.IsItalic, colour.WithAlpha(colour.A * alpha)});
      if (character.IsUnderlined || character.Link >= 0) {
        const Vector2 below = place - frame.Up * (character.Size * 0.12f);
        _shapes.Fill({below, frame.Right, frame.Up, {character.Width, character.Size * 0.05f}}, 0,
                     colour.WithAlpha(colour.A * alpha));
      }
    }
  }

  // In the middle of a rectangle, as big as fits.
  void PaintName(const RectTransform& rectangle, const std::string& name, float alpha, float height = 0.5f) {
    const Frame frame = FrameOf(rectangle);
    const float scale = frame.Up.Length();
    const float room = frame.Size.X - 8;
    float size = std::min(22.0f, frame.Size.Y * 0.8f);
    TextLayout layout = LayOutText(name, {.Size = size, .HasTags = false}, {UNLIMITED, UNLIMITED});
    if (layout.Size.X > room && layout.Size.X > 0) size *= std::max(room, 0.0f) / layout.Size.X;
    if (size * scale < 7) return;
    layout = LayOutText(name, {.Size = size, .HasTags = false}, {UNLIMITED, UNLIMITED});
    const Vector2 place = frame.Corner + frame.Right * ((frame.Size.X - layout.Size.X) / 2) +
                          frame.Up * (frame.Size.Y * height - size * 0.35f);
    PaintLine(name, place, size * scale, FAINT.WithAlpha(FAINT.A * alpha));
  }

  void PaintLine(const std::string& line, Vector2 place, float size, const Colour& colour) {
    const TextLayout layout = LayOutText(line, {.Size = size, .HasTags = false}, {UNLIMITED, UNLIMITED});
    for (const PlacedCharacter& character : layout.Characters) {
      _glyphs.Draw(_picture, _shapes.Clip, character.Code, {place.X + character.X, place.Y},
                   {size, false, false, colour});
    }
  }

  Picture& _picture;
  Shapes _shapes;
  Glyphs _glyphs;
};

}  // namespace

Picture Painter::Paint(World& world) {
  const std::vector<ShownGraphic> all = ShownGraphics(world);
  const Vector2 size = InterfaceSystem::Of(world).ScreenSize;
  Picture picture(static_cast<int>(size.X), static_cast<int>(size.Y), BACKGROUND);
  InterfacePainter painter(picture);
  for (const ShownGraphic& shown : all) {
    if (shown.Alpha > 0) painter.Paint(shown);
  }
  return picture;
}

}  // namespace Engine
