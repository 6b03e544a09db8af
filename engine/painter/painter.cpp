#include "engine/painter/painter.h"

#include <cmath>

#include "engine/core/name_words.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/mesh_graphic.h"
#include "engine/interface/page_area.h"
#include "engine/interface/shown_graphics.h"
#include "engine/interface/text.h"
#include "engine/interface/things.h"
#include "engine/painter/flat_scenery.h"
#include "engine/painter/letter_material.h"
#include "engine/painter/look.h"
#include "engine/painter/pixels.h"
#include "engine/painter/scenery.h"
#include "engine/painter/symbols.h"
#include "engine/rendering/frame_figures.h"
#include "engine/rendering/material.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

Frame FrameOf(const RectTransform& rectangle) {
  const Rectangle local = rectangle.LocalRectangle();
  const SceneObject& object = rectangle.Owner();
  const Vector2 corner = object.ToWorld({local.X, local.Y, 0});
  const Vector2 right = object.ToWorld({local.X + 1, local.Y, 0}),
                up = object.ToWorld({local.X, local.Y + 1, 0});
  return {corner, right - corner, up - corner, {local.Width, local.Height}};
}

const RectTransform& RectOf(const ShownGraphic& shown) {
  return shown.Group ? *shown.Group : shown.Graphic->Rect();
}

// What reaches from edge to edge of the page goes on behind the screen's cutouts.
Frame FrameOnScreen(const ShownGraphic& shown, const Rectangle& page, Vector2 screen) {
  const Frame frame = FrameOf(RectOf(shown));
  if ((page.Width == screen.X && page.Height == screen.Y) || !dynamic_cast<const Image*>(shown.Graphic.Get()))
    return frame;
  const Rectangle area = RectOf(shown).WorldRectangle();
  const bool atLeft = area.Left() <= page.Left() + 1, atRight = area.Right() >= page.Right() - 1,
             atBottom = area.Bottom() <= page.Bottom() + 1, atTop = area.Top() >= page.Top() - 1;
  const bool isWide = atLeft && atRight, isHigh = atBottom && atTop;
  if (!isWide && !isHigh) return frame;
  // As far over the edges as it lies over those of the page.
  const Vector2 low{area.Left() - (atLeft ? page.Left() : 0), area.Bottom() - (atBottom ? page.Bottom() : 0)};
  const Vector2 high{area.Right() + (atRight ? screen.X - page.Right() : 0),
                     area.Top() + (atTop ? screen.Y - page.Top() : 0)};
  return Rectangle{low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

// Where the player types, or none.
Ref<InputField> FieldInUse(World& world) {
  const Ref<SceneObject> selected = InterfaceInput::Of(world).Selected();
  const Ref<InputField> field = selected ? selected->Get<InputField>() : nullptr;
  return field && field->IsFocused() ? field : nullptr;
}

class InterfacePainter {
 public:
  InterfacePainter(World& world, Drawing& drawing)
      : _field(FieldInUse(world)),
        _time(world.Clock.UnscaledTime()),
        _drawing(drawing),
        _glyphs(world.Get<Glyphs>()),
        _look(drawing, _glyphs, world.Get<NamedPictures>()) {}

  void Paint(const ShownGraphic& shown, const Frame& frame) {
    _drawing.Clip = shown.Clip;
    if (shown.Group) {
      if (LiesOnPlate(shown.Group->Owner())) _look.PaintPlate(frame, shown.Alpha);
    } else if (const auto* text = dynamic_cast<const Text*>(shown.Graphic.Get())) {
      PaintText(*text, frame, shown.Alpha);
    } else if (auto* const mesh = dynamic_cast<MeshGraphic*>(shown.Graphic.Get())) {
      mesh->TakeShape();
      PaintMesh(*mesh, frame, shown.Alpha);
    } else if (MayBeSeen(frame, shown.Clip)) {
      _look.PaintImage(*shown.Graphic, frame, shown.Alpha);
    }
  }

 private:
  // Pictures that are scrolled out of view needn't even be made.
  static bool MayBeSeen(const Frame& frame, const Rectangle& clip) {
    constexpr float SHADOW = 60;
    const Vector2 half = frame.Right * (frame.Size.X / 2) + frame.Up * (frame.Size.Y / 2),
                  middle = frame.Corner + half;
    const float reach = half.Length() + SHADOW;
    return clip.Overlaps({middle.X - reach, middle.Y - reach, 2 * reach, 2 * reach});
  }

  // Before all scenery; among its triangles, the nearest are seen.
  void PaintMesh(const MeshGraphic& mesh, const Frame& frame, float alpha) {
    constexpr float BEFORE_SCENERY = 1e4f;
    const Rectangle local = mesh.Rect().LocalRectangle();
    std::vector<SeenCorner> corners;
    for (const int32_t index : mesh.Triangles) {
      const MeshGraphic::Vertex& vertex = mesh.Vertices.at(size_t(index));
      const Vector2 place =
          frame.Corner + frame.Right * (vertex.Place.X - local.X) + frame.Up * (vertex.Place.Y - local.Y);
      const Colour shade = Times(vertex.Shade, mesh.Tint);
      corners.push_back({place.X * _drawing.PixelsPerUnit(),
                         _drawing.Size().Y - place.Y * _drawing.PixelsPerUnit(),
                         BEFORE_SCENERY - vertex.Place.Z, shade.WithAlpha(shade.A * alpha)});
    }
    _drawing.Add(std::move(corners), mesh.HasSmoothEdges ? Drawing::Edges::Smooth : Drawing::Edges::Plain);
  }

  void PaintText(const Text& text, Frame frame, float alpha) {
    const RectTransform& rectangle = text.Rect();
    if (frame.Scale() * text.FontSize * _drawing.PixelsPerUnit() < 1) return;
    const bool isNameShown = !text.WasSet() && rectangle.Automatic.IsPlaced && text.Owner().ChildCount() == 0;
    if (_field && _field->TextComponent.Get() == &text) PaintCursor(text, frame, alpha);
    if (text.CharacterCount() == 0 && !isNameShown) return;
    if (rectangle.Automatic.Role == PartRole::Badge) _look.PaintNumberBadge(frame, alpha);
    if (rectangle.Automatic.Role == PartRole::Counter && rectangle.Automatic.IsPlaced) {
      frame.Corner += frame.Right * _look.PaintCounter(text.Name(), frame, alpha);
    }
    if (isNameShown) {
      // What the text will be about.
      const TextStyle style{text.FontSize, TextAlignment::Centre, false, false, text.IsBold};
      const TextLayout name = LayOutText(LabelFor(text.Name()), style, frame.Size);
      PaintCharacters(name, frame, [&](size_t) { return Theme::FAINT.WithAlpha(Theme::FAINT.A * alpha); });
      return;
    }
    Lettering lettering = LetteringOn(text.Owner());
    if (lettering.Edge.A == 0 && text.Material && text.Material->Has(LETTER_EDGE))
      lettering.Edge = text.Material->GetColour(LETTER_EDGE);
    alpha *= lettering.Alpha;
    frame = frame.Moved(-lettering.Sunk);
    const auto colourOf = [&](size_t i) {
      const Colour colour = text.CharacterColour(int32_t(i));
      return Colour{colour.R * text.Tint.R, colour.G * text.Tint.G, colour.B * text.Tint.B,
                    colour.A * text.Tint.A * alpha};
    };
    if (lettering.Edge.A > 0) PaintEdges(text.Shown(), frame, lettering.Edge, colourOf);
    PaintCharacters(text.Shown(), frame, colourOf, lettering.Edge.A > 0);
  }

  // A blinking line where the next letter will stand, or what it will replace.
  void PaintCursor(const Text& text, const Frame& frame, float alpha) {
    constexpr float WIDTH = 4, HEIGHT = 1.1f, BELOW = 0.22f;  // the latter two in sizes of letters
    constexpr double PERIOD = 1, SEEN = 0.6;
    const auto fill = [&](const PlacedCharacter& line, float left, float right, const Colour& colour) {
      const float foot = frame.Size.Y - line.Baseline - line.Size * BELOW;
      const Vector2 corner = frame.Corner + frame.Right * left + frame.Up * foot;
      _drawing.Fill(Frame{corner, frame.Right, frame.Up, {right - left, line.Size * HEIGHT}}, 0,
                    colour.WithAlpha(colour.A * alpha));
    };
    if (_field->IsAllSelected()) {
      const std::vector<PlacedCharacter>& letters = text.Shown().Characters;
      for (size_t i = 0; i < letters.size(); i++) {
        const PlacedCharacter& first = letters[i];
        while (i + 1 < letters.size() && letters[i + 1].Line == first.Line) i++;
        fill(first, first.X, letters[i].X + letters[i].Width, Theme::PLAIN.Bottom);
      }
    } else if (std::fmod(_time, PERIOD) < SEEN) {
      // On a line without letters, as if there were one.
      const bool isLineEmpty = text.Shown().Characters.empty() || text.GetText().ends_with('\n');
      const TextStyle style{text.FontSize, text.Alignment, text.Wraps, false, text.IsBold, text.LineSpacing};
      const TextLayout layout =
          isLineEmpty ? LayOutFittingText(text.GetText() + "|", style, frame.Size) : text.Shown();
      const PlacedCharacter& last = layout.Characters.back();
      const float left = isLineEmpty ? last.X : last.X + last.Width;
      fill(last, left, left + WIDTH, Theme::ACCENT);
    }
  }

  static Frame FrameOf(const PlacedCharacter& character, const Frame& text) {
    const Vector2 place =
        text.Corner + text.Right * character.X + text.Up * (text.Size.Y - character.Baseline);
    return {place, text.Right, text.Up, {character.Width, character.Size}};
  }

  template <class ColourOf>
  void PaintCharacters(const TextLayout& layout, const Frame& frame, ColourOf colourOf,
                       bool hasEdges = false) {
    for (size_t i = 0; i < layout.Characters.size(); i++) {
      const PlacedCharacter& character = layout.Characters[i];
      const Frame letter = FrameOf(character, frame);
      if (character.Sprite >= 0) {
        PaintSprite(layout.Sprites[character.Sprite], letter, colourOf(i).A, !hasEdges);
      } else {
        PaintCharacter(character, letter, colourOf(i), layout.Font, !hasEdges);
      }
    }
  }

  // Those of all letters come first, since they reach below the next ones. Dark letters need none.
  template <class ColourOf>
  void PaintEdges(const TextLayout& layout, const Frame& frame, const Colour& edge, ColourOf colourOf) {
    for (size_t i = 0; i < layout.Characters.size(); i++) {
      const PlacedCharacter& character = layout.Characters[i];
      const Colour colour = colourOf(i);
      const Frame letter = FrameOf(character, frame);
      const float size = character.Size * letter.Scale() * _drawing.PixelsPerUnit();
      const Vector2 lower = letter.Up * (character.Size * 0.03f);
      if (character.Sprite >= 0) {
        if (_look.HasPictureOf(NameOfSprite(layout.Sprites[character.Sprite]))) {
          if (edge == Theme::PAY.Ink()) PaintDarknessBehind(letter, edge.WithAlpha(0.8f * colour.A));
          continue;
        }
        const Symbol symbol = SymbolOfSprite(layout.Sprites[character.Sprite]);
        _drawing.Stamp(_glyphs.Symbol(symbol.Name, size, size * Theme::EDGE), MiddleOf(letter) - lower,
                       edge.WithAlpha(colour.A));
      } else if (std::max({colour.R, colour.G, colour.B}) > 0.7f) {
        const Stencil& stencil = _glyphs.Character(
            character.Code, {size, character.IsBold, character.IsItalic, layout.Font, size * Theme::EDGE});
        _drawing.Stamp(stencil, letter.Corner - lower, edge.WithAlpha(colour.A));
      }
    }
  }

  // A golden coin would be lost on a golden button.
  void PaintDarknessBehind(const Frame& good, const Colour& colour) {
    const float side = good.Size.Y * 1.06f;
    const Frame round{
        MiddleOf(good) - (good.Right + good.Up) * (side / 2), good.Right, good.Up, {side, side}};
    _drawing.Blur(round, side / 2, side * 0.2f, colour);
  }

  // It stands on the lower edge of its frame.
  void PaintCharacter(const PlacedCharacter& character, const Frame& letter, const Colour& colour,
                      int32_t font, bool hasShadow) {
    const float size = character.Size * letter.Scale() * _drawing.PixelsPerUnit();
    const Stencil& stencil =
        _glyphs.Character(character.Code, {size, character.IsBold, character.IsItalic, font});
    const Colour shadow = Theme::TEXT_SHADOW.WithAlpha(Theme::TEXT_SHADOW.A * colour.A);
    if (hasShadow) _drawing.Stamp(stencil, letter.Corner - letter.Up * (character.Size * 0.07f), shadow);
    _drawing.Stamp(stencil, letter.Corner, colour);
    if (character.IsUnderlined || character.Link >= 0) {
      const Vector2 below = letter.Corner - letter.Up * (character.Size * 0.12f);
      _drawing.Fill({below, letter.Right, letter.Up, {character.Width, character.Size * 0.05f}}, 0, colour);
    }
  }
  static Vector2 MiddleOf(const Frame& symbol) {
    return symbol.Corner + symbol.Right * (symbol.Size.X / 2) + symbol.Up * (symbol.Size.Y * 0.36f);
  }
  // Goods are the same things in texts as everywhere; what the game has no picture of is a symbol.
  bool PaintGood(const std::string& sprite, const Frame& letter, float alpha) {
    const float side = letter.Size.Y * 1.12f;
    const Vector2 corner = MiddleOf(letter) - (letter.Right + letter.Up) * (side / 2);
    return _look.PaintNamed(NameOfSprite(sprite), {corner, letter.Right, letter.Up, {side, side}}, alpha);
  }
  void PaintSprite(const std::string& sprite, const Frame& letter, float alpha, bool hasShadow) {
    if (PaintGood(sprite, letter, alpha)) return;
    const Symbol symbol = SymbolOfSprite(sprite);
    const Stencil& stencil =
        _glyphs.Symbol(symbol.Name, letter.Size.Y * letter.Scale() * _drawing.PixelsPerUnit());
    const Vector2 middle = MiddleOf(letter);
    if (hasShadow) _drawing.Stamp(stencil, middle - letter.Up * 3, Theme::TEXT_SHADOW.WithAlpha(alpha));
    _drawing.Stamp(stencil, middle, symbol.Colour.WithAlpha(alpha));
  }

  const Ref<InputField> _field;
  const double _time;
  Drawing& _drawing;
  Glyphs& _glyphs;
  Look _look;
};

// A canvas in the world is as far away as its middle.
void PaintFlatScenery(World& world, const Eye& eye, Drawing& drawing, const std::vector<ShownGraphic>& all,
                      InterfacePainter& painter) {
  FlatScenery flat(world, eye, drawing);
  for (size_t from = 0, end = 0; from < all.size(); from = end) {
    const Ref<Canvas>& canvas = all[from].Canvas;
    while (end < all.size() && all[end].Canvas == canvas) end++;
    if (!canvas) continue;
    const auto seen = eye.FrameOf(canvas->Owner(), canvas->Rect().LocalRectangle(), drawing);
    if (!seen) continue;
    flat.Add(*canvas, seen->Nearness, [&, from, end] {
      for (size_t i = from; i < end; i++) {
        const RectTransform& rectangle = RectOf(all[i]);
        const auto frame = eye.FrameOf(rectangle.Owner(), rectangle.LocalRectangle(), drawing);
        if (frame && all[i].Alpha > 0) painter.Paint(all[i], frame->Frame);
      }
    });
  }
  flat.Draw();
}

}  // namespace

Picture Painter::Paint(World& world) {
  const Vector2 size = InterfaceSystem::Of(world).ScreenSize;
  Picture picture(static_cast<int>(size.X), static_cast<int>(size.Y));
  Paint(world, picture);
  return picture;
}

namespace {

Drawing DrawingOf(World& world, const Picture& picture) {
  const std::vector<ShownGraphic> all = ShownGraphics(world);
  const Vector2 screen = InterfaceSystem::Of(world).ScreenSize;
  const Rectangle page = PageArea(world);
  Drawing drawing(picture.Width(), picture.Height(), screen.X), interface = drawing;
  InterfacePainter painter(world, interface);
  for (const ShownGraphic& shown : all) {
    if (shown.Alpha > 0 && !shown.Canvas) painter.Paint(shown, FrameOnScreen(shown, page, screen));
  }
  // Most pages cover the whole world.
  const std::optional<Eye> eye = interface.HidesAll() ? std::nullopt : Eye::OfMainCamera(world, drawing);
  if (eye) {
    AddScenery(world, *eye, drawing);
    InterfacePainter painterInWorld(world, drawing);
    PaintFlatScenery(world, *eye, drawing, all, painterInWorld);
  } else {
    drawing.Fill(Rectangle{-1, -1, screen.X + 2, screen.Y + 2}, 0, {Theme::SCREEN_TOP, Theme::SCREEN_BOTTOM});
  }
  drawing.Add(std::move(interface));
  world.Get<FrameFigures>().DrawCalls = drawing.Steps();
  return drawing;
}

}  // namespace

void Painter::Paint(World& world, Picture& picture) { DrawingOf(world, picture).DrawOn(picture); }

bool Painter::Paint(World& world, Picture& picture, std::optional<Drawing>& shown) {
  Drawing drawing = DrawingOf(world, picture);
  const bool hasChanged = !shown || drawing.DrawOver(*shown, picture);
  if (!shown) drawing.DrawOn(picture);
  shown.emplace(std::move(drawing));
  return hasChanged;
}

Drawing Painter::ViewOf(World& world, int width, int height) {
  Drawing drawing(width, height, InterfaceSystem::Of(world).ScreenSize.X);
  if (const std::optional<Eye> eye = Eye::OfMainCamera(world, drawing)) {
    AddScenery(world, *eye, drawing);
    FlatScenery(world, *eye, drawing).Draw();
  }
  return drawing;
}

}  // namespace Engine
