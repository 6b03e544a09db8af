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

// A colour, ready to be laid over pixels that a shape covers in part.
class Paint {
 public:
  explicit Paint(const Colour& colour) : _pixel(ToPixel(colour.WithAlpha(1))), _alpha(Clamp01(colour.A)) {}

  void Lay(uint32_t& pixel, float coverage) const {
    if (const uint32_t share = ShareOf(coverage)) pixel = share < 256 ? Mix(pixel, _pixel, share) : _pixel;
  }
  void Lay(uint32_t* row, int from, int to, float coverage) const {
    const uint32_t share = ShareOf(coverage);
    if (share == 0) return;
    if (share >= 256) return std::fill(row + from, row + to, _pixel), void();
    for (int x = from; x < to; x++) row[x] = Mix(row[x], _pixel, share);
  }

 private:
  uint32_t ShareOf(float coverage) const { return static_cast<uint32_t>(_alpha * coverage * 256 + 0.5f); }

  const Pixel _pixel;
  const float _alpha;
};

class ShapeRows {
 public:
  ShapeRows(const Drawing::Shape& shape, const Rows& rows)
      : _shape(shape), _area(shape.Area.CommonWith(rows.Area)) {}

  [[gnu::always_inline]] void Draw(const Rows& rows) const {
    const bool isUpright = _shape.Across.X > 0.9999f && _shape.Along.Y < -0.9999f;
    const bool isPicture = isUpright && IsPlainPicture();
    const std::vector<Column> columns = isPicture ? Columns() : std::vector<Column>();
    for (int y = _area.Top; y < _area.Bottom; y++) {
      uint32_t* const row = rows.Target.Pixels(y);
      const bool isFree = !isUpright || _shape.Texture || _shape.Nearness < Drawing::NEAREST;
      if (isPicture) {
        DrawPicture(row, y, columns);
      } else {
        if (isFree) {
          DrawFreely(row, rows.NearnessOf(y), y);
        } else {
          DrawUpright(row, y);
        }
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

  [[gnu::always_inline]] float CoverageAt(Vector2 place) const {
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

  [[gnu::always_inline]] Colour ColourAt(Vector2 place) const {
    if (_shape.Texture) return TexelAt(place);
    return Lerp(_shape.Colours.Top, _shape.Colours.Bottom, 0.5f - place.Y / (2 * _shape.Half.Y));
  }

  // Beyond its edges a texture begins anew.
  static float Within(float place, int size) {
    const float inside = place < 0 || place > float(size) ? place - std::floor(place / size) * size : place;
    return Clamp(inside - 0.5f, 0, float(size - 1));
  }

  // The four parts of a colour, which are reckoned with at once.
  using Parts [[gnu::vector_size(16)]] = float;
  static Parts PartsOf(const uint8_t* texel) {
    using Bytes [[gnu::vector_size(4)]] = uint8_t;
    Bytes bytes;
    std::memcpy(&bytes, texel, sizeof(bytes));
    return __builtin_convertvector(bytes, Parts) / 255.0f;
  }

  // Between the four texels around a place.
  [[gnu::always_inline]] Colour TexelAt(Vector2 place) const {
    const float right = 0.5f + place.X / (2 * _shape.Half.X), up = 0.5f + place.Y / (2 * _shape.Half.Y);
    const Texture& texture = *_shape.Texture.Get();
    const float x = Within(_shape.Piece.X + right * _shape.Piece.Width, texture.Width);
    const float y = Within(texture.Height - _shape.Piece.Y - up * _shape.Piece.Height, texture.Height);
    const int left = int(x), top = int(y);
    const int next = std::min(left + 1, texture.Width - 1), below = std::min(top + 1, texture.Height - 1);
    const auto at = [&](int column, int row) {
      return PartsOf(&texture.Pixels[(size_t(row) * texture.Width + column) * 4]);
    };
    const Parts upperLeft = at(left, top), lowerLeft = at(left, below);
    const Parts upper = upperLeft + (at(next, top) - upperLeft) * (x - left),
                lower = lowerLeft + (at(next, below) - lowerLeft) * (x - left);
    const Parts found = upper + (lower - upper) * (y - top);
    return Times({found[0], found[1], found[2], found[3]}, _shape.Colours.Top);
  }

  // How far from its ends any row may change along its way.
  float Widest() const { return std::max({_shape.Radius, _shape.Softness, _shape.Thickness}) + 2; }

  struct Span {
    int From, To;
  };
  // The part of a row that lies so far within its ends.
  Span Inside(float reach) const {
    const float left = _shape.Centre.X - _shape.Half.X, right = _shape.Centre.X + _shape.Half.X;
    const int from = std::clamp(int(std::ceil(left + reach)), _area.Left, _area.Right);
    return {from, std::clamp(int(right - reach), from, _area.Right)};
  }

  [[gnu::always_inline]] void DrawFreely(uint32_t* row, const float* scenery, int y) const {
    const bool isStraight = _shape.Across.Y == 0 && _shape.Along.X == 0;
    const Span even = isStraight ? Inside(Widest()) : Span{0, 0};
    const float within = CoverageAt(PlaceOf(int(_shape.Centre.X), y));
    for (int x = _area.Left; x < _area.Right; x++) {
      if (scenery[x] > _shape.Nearness) continue;
      const Vector2 place = PlaceOf(x, y);
      const float coverage = x >= even.From && x < even.To ? within : CoverageAt(place);
      if (coverage > 0) Paint(ColourAt(place)).Lay(row[x], coverage);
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

  // Between which texels a pixel lies, and how far from the left one, of 256.
  struct Column {
    uint32_t Left, Right, Further;
  };
  // The same in each row.
  std::vector<Column> Columns() const {
    const auto last = float(_shape.Texture->Width - 1);
    const float scale = _shape.Piece.Width / (2 * _shape.Half.X);
    std::vector<Column> columns;
    columns.reserve(size_t(std::max(_area.Right - _area.Left, 0)));
    for (int x = _area.Left; x < _area.Right; x++) {
      const float across = float(x) + 0.5f - _shape.Centre.X;
      const float place = Clamp(_shape.Piece.X + (across + _shape.Half.X) * scale - 0.5f, 0, last);
      const auto left = uint32_t(place);
      columns.push_back({left, std::min(left + 1, uint32_t(last)), uint32_t((place - float(left)) * 256)});
    }
    return columns;
  }

  // As DrawFreely does it, but in whole numbers: most pictures are such, and there are many on a screen.
  void DrawPicture(uint32_t* row, int y, const std::vector<Column>& columns) const {
    const Texture& texture = *_shape.Texture;
    const auto texel = [&](size_t index) {
      Pixel found;
      std::memcpy(&found, &texture.Pixels[index * 4], sizeof found);
      return found;
    };
    const float up = 0.5f + PlaceOf(_area.Left, y).Y / (2 * _shape.Half.Y);
    const float height = Clamp(texture.Height - _shape.Piece.Y - up * _shape.Piece.Height - 0.5f, 0,
                               float(texture.Height - 1));
    const size_t above = size_t(height) * texture.Width,
                 below = std::min(size_t(height) + 1, size_t(texture.Height) - 1) * texture.Width;
    const auto lower = uint32_t((height - std::floor(height)) * 256);
    const bool isAtEdge = std::abs(PlaceOf(0, y).Y) > _shape.Half.Y - 1;
    const bool isTinted = !(_shape.Colours.Top == Colour());
    for (int x = _area.Left; x < _area.Right; x++) {
      const auto [left, right, further] = columns[size_t(x - _area.Left)];
      Pixel pixel = Mix(Mix(texel(above + left), texel(above + right), further),
                        Mix(texel(below + left), texel(below + right), further), lower);
      if (pixel >> 24 == 0) continue;
      if (isTinted) pixel = Tinted(pixel);
      uint32_t share = pixel >> 24;
      share += share >> 7;
      if (isAtEdge || std::abs(float(x) + 0.5f - _shape.Centre.X) > _shape.Half.X - 1)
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

  // A row has one colour, and between its edges it is the same all along.
  [[gnu::always_inline]] void DrawUpright(uint32_t* row, int y) const {
    const float blurred = std::max(_shape.Softness, _shape.Thickness);
    const Vector2 place = PlaceOf(int(_shape.Centre.X), y);
    // What lies this deep within a corner is the same, too.
    const float deep = _shape.Radius - blurred - 1,
                down = std::max(std::abs(place.Y) - _shape.Half.Y + _shape.Radius, 0.0f);
    const Span even =
        Inside(down < deep ? _shape.Radius - std::sqrt(deep * deep - down * down) + 1 : Widest());
    // What casts a shadow hides most of it.
    const bool isHidden = _shape.Softness > 0 && std::abs(place.Y) < _shape.Half.Y - 2 * _shape.Softness;
    const Span hidden = isHidden ? Inside(Widest()) : Span{even.To, even.To};

    const Paint paint(ColourAt(place));
    const auto drawEdge = [&](int from, int to) __attribute__((always_inline)) {
      for (int x = from; x < to; x++) paint.Lay(row[x], CoverageAt(PlaceOf(x, y)));
    };
    drawEdge(_area.Left, even.From);
    if (even.From < even.To) {
      const float coverage = CoverageAt(place);
      paint.Lay(row, even.From, hidden.From, coverage);
      paint.Lay(row, hidden.To, even.To, coverage);
    }
    drawEdge(even.To, _area.Right);
  }

  const Drawing::Shape& _shape;
  const Drawing::PixelArea _area;
};

[[gnu::always_inline]] inline void Draw(const Drawing::Shape& shape, const Rows& rows) {
  ShapeRows(shape, rows).Draw(rows);
}

// --- Characters

[[gnu::always_inline]] inline void Draw(const Drawing::Stamped& stamped, const Rows& rows) {
  const Drawing::PixelArea area = stamped.Area.CommonWith(rows.Area);
  const Pixel pixel = ToPixel(stamped.Colour.WithAlpha(1));
  const auto alpha = static_cast<uint32_t>(Clamp01(stamped.Colour.A) * 256 + 0.5f);
  for (int y = area.Top; y < area.Bottom; y++) {
    const uint8_t* __restrict coverage =
        &stamped.Stencil
             ->Coverage[size_t(y - stamped.Top) * stamped.Stencil->Width + area.Left - stamped.Left];
    uint32_t* __restrict row = rows.Target.Pixels(y) + area.Left;
    const float* __restrict scenery = rows.NearnessOf(y) + area.Left;
    // Without a branch, so that several pixels are drawn at once.
    for (int i = 0; i < area.Right - area.Left; i++) {
      const uint32_t product = coverage[i] * alpha, share = (product + 1 + (product >> 8)) >> 8;  // by 255
      row[i] = Mix(row[i], pixel, scenery[i] <= stamped.Nearness ? share : 0);
    }
  }
}

}  // namespace

// --- Tiles

namespace {

bool LooksLike(const Drawing::Scenery& one, const Drawing::Scenery& other, size_t tile) {
  const auto isSame = [&](uint32_t corner, uint32_t otherCorner) {
    return std::equal(&one.Corners[corner], &one.Corners[corner] + 3, &other.Corners[otherCorner]);
  };
  return one.Area == other.Area && std::ranges::equal(one.Tiles[tile], other.Tiles[tile], isSame);
}

// The columns in which a shape hides everything below it, in the whole height of a tile.
std::pair<int, int> HiddenBy(const Drawing::Shape& shape, const Drawing::PixelArea& tile) {
  const bool isSolid = !shape.Texture && shape.Thickness == 0 && shape.Softness == 0 &&
                       std::min(shape.Colours.Top.A, shape.Colours.Bottom.A) >= 1 &&
                       shape.Nearness == Drawing::NEAREST;
  if (!isSolid || shape.Across != Vector2{1, 0} || shape.Along != Vector2{0, -1}) return {};
  const auto reaches = [&](float lessHigh) {
    const float half = shape.Half.Y - lessHigh;
    return shape.Area.Top <= tile.Top && shape.Area.Bottom >= tile.Bottom &&
           float(tile.Top) >= shape.Centre.Y - half && float(tile.Bottom) <= shape.Centre.Y + half;
  };
  // Beside its round corners, or between them.
  constexpr float ROUNDING = -0.001f;  // so that what fills the picture hides its first and last pixels, too
  const float narrower = reaches(shape.Radius + ROUNDING) ? ROUNDING : shape.Radius + ROUNDING;
  if (!reaches(ROUNDING)) return {};
  const float half = shape.Half.X - narrower;
  return {std::max({int(std::ceil(shape.Centre.X - half)), shape.Area.Left, tile.Left}),
          std::min({int(std::floor(shape.Centre.X + half)), shape.Area.Right, tile.Right})};
}

}  // namespace

bool Drawing::HidesAll() const {
  const PixelArea whole{0, 0, _width, _height};
  return std::ranges::any_of(_steps, [&whole](const Step& step) {
    const auto* const shape = std::get_if<Shape>(&step);
    return shape && HiddenBy(*shape, whole) == std::pair(whole.Left, whole.Right);
  });
}

// Mostly the town behind a page or a panel.
void Drawing::Tile::FindHidden() {
  constexpr int WORTH_IT = 64;  // pixels
  // A page hides all that is below it, whatever stands on the page.
  for (size_t i = Steps.size(); i-- > 1;) {
    const auto* const shape = std::get_if<Shape>(Steps[i]);
    const auto [from, to] = shape ? HiddenBy(*shape, Area) : std::pair(0, 0);
    if (from > Area.Left || to < Area.Right) continue;
    Steps.erase(Steps.begin(), Steps.begin() + std::ptrdiff_t(i));
    break;
  }
  for (size_t i = Steps.size(); i-- > 1;) {
    const auto* const shape = std::get_if<Shape>(Steps[i]);
    if (!shape && !std::holds_alternative<Stamped>(*Steps[i]))
      return;  // what is nearer in the scenery is seen
    const auto [from, to] = shape ? HiddenBy(*shape, Area) : std::pair(0, 0);
    if (to - from < WORTH_IT) continue;
    HiddenSteps = i;
    HiddenFrom = from;
    HiddenTo = to;
    return;
  }
}

bool Drawing::Tile::LooksLike(const Tile& other) const {
  return std::ranges::equal(Steps, other.Steps, [this](const Step* one, const Step* another) {
    const auto *scenery = std::get_if<Scenery>(one), *before = std::get_if<Scenery>(another);
    return scenery && before ? Engine::LooksLike(*scenery, *before, Number) : *one == *another;
  });
}

std::vector<Drawing::Tile> Drawing::Tiles() const {
  const PixelArea whole{0, 0, _width, _height};
  std::vector<Tile> tiles;
  for (size_t number = 0; number < TileCount(); number++) {
    const int left = int(number % COLUMNS) * TileWidth(), top = int(number / COLUMNS) * TILE_HEIGHT;
    tiles.push_back({number, whole.CommonWith({left, top, left + TileWidth(), top + TILE_HEIGHT}), {}});
  }
  for (const Step& step : _steps) {
    // Scenery also tells what comes after it how near it is, even where it shows nothing.
    const PixelArea area = std::holds_alternative<Scenery>(step)
                               ? whole
                               : std::visit([](const auto& one) { return one.Area; }, step);
    ForEachTile(area, [&](size_t number) { tiles[number].Steps.push_back(&step); });
  }
  for (Tile& tile : tiles) tile.FindHidden();
  return tiles;
}

void Drawing::DrawTiles(const std::vector<Tile>& tiles, Picture& picture, std::atomic<size_t>& next) const {
  std::vector<float> nearness(size_t(TILE_HEIGHT) * _width);
  const auto draw = [&](const Tile& tile, const PixelArea& area, size_t first, size_t last) {
    if (area.Left >= area.Right) return;
    const Rows rows{picture, tile.Number, area, nearness};
    for (size_t i = first; i < last; i++)
      std::visit([&](const auto& one) { DoOnPixels([&] { Draw(one, rows); }); }, *tile.Steps[i]);
  };
  for (size_t i = next++; i < tiles.size(); i = next++) {
    const Tile& tile = tiles[i];
    const PixelArea& area = tile.Area;
    draw(tile, {area.Left, area.Top, tile.HiddenFrom, area.Bottom}, 0, tile.HiddenSteps);
    draw(tile, {tile.HiddenTo, area.Top, area.Right, area.Bottom}, 0, tile.HiddenSteps);
    draw(tile, area, tile.HiddenSteps, tile.Steps.size());
  }
}

void Drawing::DrawTogether(const std::vector<Tile>& tiles, Picture& picture) const {
  std::atomic<size_t> next = 0;
  DoTogether([&] { DrawTiles(tiles, picture, next); });
}

void Drawing::DrawOn(Picture& picture) const { DrawTogether(Tiles(), picture); }

bool Drawing::DrawOver(const Drawing& shown, Picture& picture) const {
  std::vector<Tile> tiles = Tiles();
  if (shown._width == _width && shown._height == _height) {
    const std::vector<Tile> before = shown.Tiles();
    std::erase_if(tiles, [&](const Tile& tile) { return tile.LooksLike(before[tile.Number]); });
  }
  if (tiles.empty()) return false;
  DrawTogether(tiles, picture);
  return true;
}

void Drawing::DrawAloneOn(Picture& picture) const {
  std::atomic<size_t> next = 0;
  DrawTiles(Tiles(), picture, next);
}

}  // namespace Engine
