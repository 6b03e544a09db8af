#include "engine/painter/drawing.h"

#include <algorithm>

namespace Engine {

// --- Frames

Frame Frame::Part(float left, float bottom, float right, float top) const {
  return {Corner + Right * (Size.X * left) + Up * (Size.Y * bottom),
          Right,
          Up,
          {Size.X * (right - left), Size.Y * (top - bottom)}};
}

Frame Frame::Grown(float margin) const {
  return {Corner - (Right + Up) * margin, Right, Up, Size + Vector2{2 * margin, 2 * margin}};
}

// --- Drawings

Drawing::Drawing(int width, int height, float units)
    : _width(width), _height(height), _scale(float(width) / units) {}

Drawing::PixelArea Drawing::ClipArea() const {
  const auto column = [this](float x) { return int(Clamp(std::round(x * _scale), 0, float(_width))); };
  const auto row = [this](float y) {
    return int(Clamp(std::round(_height - y * _scale), 0, float(_height)));
  };
  return {column(Clip.Left()), row(Clip.Top()), column(Clip.Right()), row(Clip.Bottom())};
}

namespace {

bool IsEmpty(const Drawing::PixelArea& area) { return area.Left >= area.Right || area.Top >= area.Bottom; }

// Keeps what lies far outside from leaving the range of integers.
int ToPixel(float place) { return int(Clamp(place, -1e6f, 1e6f)); }

}  // namespace

Drawing::Shape* Drawing::AddShape(const Frame& frame, float radius, float reach, const Fade& fade) {
  const float width = frame.Right.Length(), height = frame.Up.Length();
  if (width < 1e-6f || height < 1e-6f || frame.Size.X <= 0 || frame.Size.Y <= 0) return nullptr;
  const Vector2 middle = frame.Corner + frame.Right * (frame.Size.X / 2) + frame.Up * (frame.Size.Y / 2);
  Shape shape{.Colours = fade};
  shape.Centre = {middle.X * _scale, _height - middle.Y * _scale};
  shape.Across = {frame.Right.X / width, -frame.Right.Y / width};
  shape.Along = {frame.Up.X / height, -frame.Up.Y / height};
  shape.Half = {frame.Size.X * width * _scale / 2, frame.Size.Y * height * _scale / 2};
  shape.Radius = std::min({radius * height * _scale, shape.Half.X, shape.Half.Y});
  reach = reach * height * _scale + 1;
  const Vector2 extent{
      std::abs(shape.Across.X) * shape.Half.X + std::abs(shape.Along.X) * shape.Half.Y + reach,
      std::abs(shape.Across.Y) * shape.Half.X + std::abs(shape.Along.Y) * shape.Half.Y + reach};
  shape.Area =
      ClipArea().CommonWith({ToPixel(shape.Centre.X - extent.X), ToPixel(shape.Centre.Y - extent.Y),
                             ToPixel(shape.Centre.X + extent.X) + 1, ToPixel(shape.Centre.Y + extent.Y) + 1});
  if (IsEmpty(shape.Area)) return nullptr;
  // In a skewed frame, a way along one axis is no way along the other one.
  const Vector2 across = shape.Across, along = shape.Along;
  const float skew = across.X * along.Y - across.Y * along.X;
  if (std::abs(skew) < 0.01f) return nullptr;  // seen from its edge
  shape.Across = Vector2{along.Y, -along.X} / skew, shape.Along = Vector2{-across.Y, across.X} / skew;
  shape.Nearness = Nearness;
  return &std::get<Shape>(_steps.emplace_back(std::move(shape)));
}

void Drawing::Fill(const Frame& frame, float radius, const Fade& fade) { AddShape(frame, radius, 0, fade); }

void Drawing::Outline(const Frame& frame, float radius, float thickness, const Colour& colour) {
  Shape* const shape = AddShape(frame, radius, 0, colour);
  if (shape) shape->Thickness = thickness * frame.Scale() * _scale;
}

void Drawing::Blur(const Frame& frame, float radius, float softness, const Colour& colour) {
  Shape* const shape = AddShape(frame, radius, softness, colour);
  if (shape) shape->Softness = softness * frame.Scale() * _scale;
}

void Drawing::Paste(const Frame& frame, float radius, Ptr<Texture> texture, Rectangle piece,
                    const Colour& tint) {
  const float height = frame.Size.Y * frame.Scale() * _scale;
  for (; texture->Half && piece.Height > 1.5f * height; texture = texture->Half)
    piece = {piece.X / 2, piece.Y / 2, piece.Width / 2, piece.Height / 2};
  if (texture->Width <= 0 || texture->Pixels.size() < size_t(texture->Width) * texture->Height * 4) return;
  Shape* const shape = AddShape(frame, radius, 0, tint);
  if (!shape) return;
  shape->TextureVersion = texture->Version;
  shape->Texture = std::move(texture);
  shape->Piece = piece;
}

void Drawing::Stamp(const Stencil& stencil, Vector2 place, const Colour& colour) {
  const int left = ToPixel(std::round(place.X * _scale)) + stencil.Left;
  const int top = ToPixel(std::round(_height - place.Y * _scale)) - stencil.Top;
  const PixelArea area = ClipArea().CommonWith({left, top, left + stencil.Width, top + stencil.Height});
  if (!IsEmpty(area)) _steps.push_back(Stamped{area, &stencil, left, top, colour, Nearness});
}

void Drawing::Add(std::vector<SeenCorner> triangles, Edges edges) {
  if (triangles.empty()) return;
  std::vector<std::vector<uint32_t>> tiles(TileCount());
  // A little wider, so that each tile gets what begins at the very middle of its last pixel. Smooth edges are looked for
  // around it.
  const float slack = edges == Edges::Smooth ? 0.26f : 0.01f;
  const auto pixelAfter = [](float place, int last) { return int(Clamp(place + 0.5f, 0, float(last))); };
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    const SeenCorner *a = &triangles[i], *b = a + 1, *c = a + 2;
    const PixelArea area{pixelAfter(std::min({a->X, b->X, c->X}) - slack, _width),
                         pixelAfter(std::min({a->Y, b->Y, c->Y}) - slack, _height),
                         pixelAfter(std::max({a->X, b->X, c->X}) + slack, _width),
                         pixelAfter(std::max({a->Y, b->Y, c->Y}) + slack, _height)};
    // Many are so small or far away that no pixel's middle lies in them.
    if (!IsEmpty(area)) ForEachTile(area, [&](size_t tile) { tiles[tile].push_back(uint32_t(i)); });
  }
  _steps.push_back(Scenery{ClipArea(), std::move(triangles), std::move(tiles), edges});
}

void Drawing::Add(Drawing other) { std::ranges::move(other._steps, std::back_inserter(_steps)); }

}  // namespace Engine
