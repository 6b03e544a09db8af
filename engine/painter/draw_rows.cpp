// How the steps of a drawing become pixels.
#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstring>

#include "engine/painter/drawing.h"
#include "engine/painter/picture.h"
#include "engine/painter/pixels.h"
#include "engine/painter/surface_rows.h"
#include "engine/tasks/together.h"

namespace Engine {

namespace {

// --- Shapes

class ShapeRows {
 public:
  explicit ShapeRows(const Drawing::Shape& shape) : _shape(shape) {}

  void Draw(const Rows& rows) const {
    const Drawing::PixelArea& area = _shape.Area;
    const bool isUpright = _shape.Across.X > 0.9999f && _shape.Along.Y < -0.9999f;
    const bool isPicture = isUpright && IsPlainPicture();
    for (int y = std::max(area.Top, rows.Top); y < std::min(area.Bottom, rows.Bottom); y++) {
      uint32_t* const row = rows.Target.Pixels(y);
      const bool isFree = !isUpright || _shape.Texture || _shape.Nearness < Drawing::NEAREST;
      if (isPicture) {
        DrawPicture(row, y);
      } else {
        isFree ? DrawFreely(row, rows.NearnessOf(y), y) : DrawUpright(row, y);
      }
    }
  }

 private:
  // Seen from the shape's middle, along its own axes.
  Vector2 PlaceOf(int x, int y) const {
    const Vector2 way = Vector2{x + 0.5f, y + 0.5f} - _shape.Centre;
    return {way.X * _shape.Across.X + way.Y * _shape.Across.Y,
            way.X * _shape.Along.X + way.Y * _shape.Along.Y};
  }

  float CoverageAt(Vector2 place) const {
    const float acrossX = std::abs(place.X) - _shape.Half.X + _shape.Radius;
    const float acrossY = std::abs(place.Y) - _shape.Half.Y + _shape.Radius;
    const float outX = std::max(acrossX, 0.0f), outY = std::max(acrossY, 0.0f);
    // To the edge, below zero inside.
    float distance =
        std::sqrt(outX * outX + outY * outY) + std::min(std::max(acrossX, acrossY), 0.0f) - _shape.Radius;
    if (_shape.Thickness > 0) distance = std::max(distance, -distance - _shape.Thickness);
    if (_shape.Softness <= 0) return Clamp01(0.5f - distance);
    const float share = Clamp01(0.5f - distance / (2 * _shape.Softness));
    return share * share * (3 - 2 * share);
  }

  Colour ColourAt(Vector2 place) const {
    if (!_shape.Texture) {
      return Lerp(_shape.Colours.Top, _shape.Colours.Bottom, 0.5f - place.Y / (2 * _shape.Half.Y));
    }
    const Colour found = TexelAt(0.5f + place.X / (2 * _shape.Half.X), 0.5f + place.Y / (2 * _shape.Half.Y));
    return Times(found, _shape.Colours.Top);
  }

  // Beyond its edges a texture begins anew.
  static float Within(float place, int size) {
    const float inside = place < 0 || place > float(size) ? place - std::floor(place / size) * size : place;
    return Clamp(inside - 0.5f, 0, float(size - 1));
  }

  // Between the four texels around a place, given as fractions of the piece.
  Colour TexelAt(float right, float up) const {
    const Texture& texture = *_shape.Texture;
    const float x = Within(_shape.Piece.X + right * _shape.Piece.Width, texture.Width);
    const float y = Within(texture.Height - _shape.Piece.Y - up * _shape.Piece.Height, texture.Height);
    const int left = int(x), top = int(y);
    const int next = std::min(left + 1, texture.Width - 1), below = std::min(top + 1, texture.Height - 1);
    const auto at = [&](int column, int row) {
      const uint8_t* texel = &texture.Pixels[(size_t(row) * texture.Width + column) * 4];
      return Colour{texel[0] / 255.0f, texel[1] / 255.0f, texel[2] / 255.0f, texel[3] / 255.0f};
    };
    return Lerp(Lerp(at(left, top), at(next, top), x - left),
                Lerp(at(left, below), at(next, below), x - left), y - top);
  }

  void DrawFreely(uint32_t* row, const float* scenery, int y) const {
    for (int x = _shape.Area.Left; x < _shape.Area.Right; x++) {
      if (scenery[x] > _shape.Nearness) continue;
      const Vector2 place = PlaceOf(x, y);
      const float coverage = CoverageAt(place);
      if (coverage > 0) Lay(row, x, x + 1, ColourAt(place), coverage);
    }
  }

  // It lies over everything, has sharp corners, and shows its texture once.
  bool IsPlainPicture() const {
    if (!_shape.Texture || _shape.Nearness < Drawing::NEAREST || _shape.Radius > 0 || _shape.Softness > 0)
      return false;
    const Rectangle& piece = _shape.Piece;
    return piece.Left() >= 0 && piece.Bottom() >= 0 && piece.Right() <= float(_shape.Texture->Width) &&
           piece.Top() <= float(_shape.Texture->Height);
  }

  // As DrawFreely does it, but in whole numbers: most pictures are such, and there are many on a screen.
  void DrawPicture(uint32_t* row, int y) const {
    const Texture& texture = *_shape.Texture;
    const auto texel = [&](size_t index) {
      Pixel found;
      std::memcpy(&found, &texture.Pixels[index * 4], sizeof found);
      return found;
    };
    const float up = 0.5f + PlaceOf(_shape.Area.Left, y).Y / (2 * _shape.Half.Y);
    const float height = Clamp(texture.Height - _shape.Piece.Y - up * _shape.Piece.Height - 0.5f, 0,
                               float(texture.Height - 1));
    const size_t above = size_t(height) * texture.Width,
                 below = std::min(size_t(height) + 1, size_t(texture.Height) - 1) * texture.Width;
    const auto lower = uint32_t((height - std::floor(height)) * 256);
    const bool isAtEdge = std::abs(PlaceOf(0, y).Y) > _shape.Half.Y - 1;
    const bool isTinted = !(_shape.Colours.Top == Colour());
    const float scale = _shape.Piece.Width / (2 * _shape.Half.X);
    for (int x = _shape.Area.Left; x < _shape.Area.Right; x++) {
      const float across = float(x) + 0.5f - _shape.Centre.X;
      const float place =
          Clamp(_shape.Piece.X + (across + _shape.Half.X) * scale - 0.5f, 0, float(texture.Width - 1));
      const size_t left = size_t(place), right = std::min(left + 1, size_t(texture.Width) - 1);
      const auto further = uint32_t((place - float(left)) * 256);
      Pixel pixel = Mix(Mix(texel(above + left), texel(above + right), further),
                        Mix(texel(below + left), texel(below + right), further), lower);
      if (pixel >> 24 == 0) continue;
      if (isTinted) pixel = Tinted(pixel);
      uint32_t share = pixel >> 24;
      share += share >> 7;
      if (isAtEdge || std::abs(across) > _shape.Half.X - 1)
        share = uint32_t(float(share) * CoverageAt(PlaceOf(x, y)));
      row[x] = Mix(row[x], pixel | 0xFF000000u, share);
    }
  }

  Pixel Tinted(Pixel pixel) const {
    const Colour& tint = _shape.Colours.Top;
    const auto part = [pixel](int shift, float share) {
      return uint32_t(float(pixel >> shift & 0xFF) * Clamp01(share)) << shift;
    };
    return part(0, tint.R) | part(8, tint.G) | part(16, tint.B) | part(24, tint.A);
  }

  // A row has one colour, and between its corners it is the same all along.
  void DrawUpright(uint32_t* row, int y) const {
    const Drawing::PixelArea& area = _shape.Area;
    const float reach = std::max({_shape.Radius, _shape.Softness, _shape.Thickness}) + 2;
    const int left =
        std::clamp(int(std::ceil(_shape.Centre.X - _shape.Half.X + reach)), area.Left, area.Right);
    const int right = std::clamp(int(_shape.Centre.X + _shape.Half.X - reach), left, area.Right);
    const Vector2 middle = PlaceOf((left + right) / 2, y);
    const Colour colour = ColourAt(middle);
    const auto drawEdge = [&](int from, int to) {
      for (int x = from; x < to; x++) Lay(row, x, x + 1, colour, CoverageAt(PlaceOf(x, y)));
    };
    drawEdge(area.Left, left);
    // What casts a shadow hides most of it.
    const bool isHidden = _shape.Softness > 0 && std::abs(middle.Y) < _shape.Half.Y - 2 * _shape.Softness;
    if (left < right && !isHidden) Lay(row, left, right, colour, CoverageAt(middle));
    drawEdge(right, area.Right);
  }

  static void Lay(uint32_t* row, int from, int to, const Colour& colour, float coverage) {
    const auto share = static_cast<uint32_t>(Clamp01(colour.A) * coverage * 256 + 0.5f);
    if (share == 0) return;
    const Pixel pixel = ToPixel(colour.WithAlpha(1));
    if (share >= 256) return std::fill(row + from, row + to, pixel), void();
    for (int x = from; x < to; x++) row[x] = Mix(row[x], pixel, share);
  }

  const Drawing::Shape& _shape;
};

void Draw(const Drawing::Shape& shape, const Rows& rows) { ShapeRows(shape).Draw(rows); }

// --- Characters

void Draw(const Drawing::Stamped& stamped, const Rows& rows) {
  const Drawing::PixelArea& area = stamped.Area;
  const Pixel pixel = ToPixel(stamped.Colour.WithAlpha(1));
  const auto alpha = static_cast<uint32_t>(Clamp01(stamped.Colour.A) * 256 + 0.5f);
  for (int y = std::max(area.Top, rows.Top); y < std::min(area.Bottom, rows.Bottom); y++) {
    const uint8_t* coverage = &stamped.Stencil->Coverage[size_t(y - stamped.Top) * stamped.Stencil->Width];
    uint32_t* const row = rows.Target.Pixels(y);
    const float* const scenery = rows.NearnessOf(y);
    for (int x = area.Left; x < area.Right; x++) {
      const uint32_t share = coverage[x - stamped.Left] * alpha / 255;
      if (share > 0 && scenery[x] <= stamped.Nearness) row[x] = Mix(row[x], pixel, share);
    }
  }
}

}  // namespace

void Drawing::DrawBands(Picture& picture, std::atomic<int>& next) const {
  std::vector<float> nearness(size_t(BAND) * _width);
  for (int top = next.fetch_add(BAND); top < _height; top = next.fetch_add(BAND)) {
    const Rows rows{picture, top, std::min(top + BAND, _height), nearness};
    for (const auto& step : _steps) std::visit([&](const auto& one) { Draw(one, rows); }, step);
  }
}

void Drawing::DrawOn(Picture& picture) const {
  std::atomic<int> next = 0;
  DoTogether([&] { DrawBands(picture, next); });
}

void Drawing::DrawAloneOn(Picture& picture) const {
  std::atomic<int> next = 0;
  DrawBands(picture, next);
}

}  // namespace Engine
