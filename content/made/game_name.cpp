#include "content/made/game_name.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

namespace Zal {

namespace {

using Engine::Clamp01;
using Engine::Colour;
using Engine::Hex;
using Engine::Lerp;
using Engine::Vector2;

struct Stroke {
  Vector2 From, To;
};
struct Letter {
  std::vector<Stroke> Strokes;  // in a box of height 1, whose lower left corner is (0, 0)
  float Width;
};
// They spell "Fenrix".
const Letter LETTERS[] = {
    {{{{0, 0}, {0, 1}}, {{0, 1}, {0.5f, 1}}, {{0, 0.5f}, {0.38f, 0.5f}}}, 0.5f},
    {{{{0, 0}, {0, 1}}, {{0, 1}, {0.48f, 1}}, {{0, 0.5f}, {0.38f, 0.5f}}, {{0, 0}, {0.48f, 0}}}, 0.48f},
    {{{{0, 0}, {0, 1}}, {{0, 1}, {0.58f, 0}}, {{0.58f, 0}, {0.58f, 1}}}, 0.58f},
    {{{{0, 0}, {0, 1}},
      {{0, 1}, {0.3f, 1}},
      {{0.3f, 1}, {0.5f, 0.88f}},
      {{0.5f, 0.88f}, {0.5f, 0.6f}},
      {{0.5f, 0.6f}, {0.3f, 0.46f}},
      {{0, 0.46f}, {0.3f, 0.46f}},
      {{0.26f, 0.46f}, {0.54f, 0}}},
     0.54f},
    {{{{0, 0}, {0, 1}}}, 0},
    {{{{0, 0}, {0.6f, 1}}, {{0, 1}, {0.6f, 0}}}, 0.6f}};

float DistanceTo(const Stroke& stroke, Vector2 point) {
  const Vector2 way = stroke.To - stroke.From, there = point - stroke.From;
  const float share = Clamp01((there.X * way.X + there.Y * way.Y) / (way.X * way.X + way.Y * way.Y));
  return std::hypot(there.X - way.X * share, there.Y - way.Y * share);
}

// From the middle of the nearest stroke.
float DistanceTo(const Letter& letter, Vector2 point) {
  float nearest = 10;
  for (const Stroke& stroke : letter.Strokes) nearest = std::min(nearest, DistanceTo(stroke, point));
  return nearest;
}

class Lettering {
 public:
  Engine::Ptr<Engine::Texture> Paint() {
    float width = 0;
    for (const Letter& letter : LETTERS) width += letter.Width + GAP;
    constexpr float MARGIN = 2 * (THICKNESS + EDGE + RIM);
    _scale = float(GameName::WIDTH) / (width - GAP + MARGIN + 0.1f);
    // Those at the ends are larger and lean outwards, as on a bow.
    float left = (-width + GAP) / 2;
    for (const Letter& letter : LETTERS) {
      const float middle = left + letter.Width / 2, aside = 2 * middle / width;
      Add(letter, {middle, -0.12f * aside * aside}, -5 * aside, 0.94f + 0.1f * aside * aside);
      left += letter.Width + GAP;
    }
    return _texture;
  }

 private:
  // In heights of a letter.
  static constexpr float THICKNESS = 0.125f, EDGE = 0.07f, RIM = 0.035f, DEPTH = 0.09f, GAP = 0.4f;

  static constexpr Colour TOP = Hex(0xFFF3A8), MIDDLE = Hex(0xFFC23C), FOOT = Hex(0xF2761E),
                          SHINE = Hex(0xFFFFFF);
  static constexpr Colour INK = Hex(0x3A1B52), SIDE = Hex(0x7A2F1C), GLOW = Hex(0xFFFFFF);

  void Add(const Letter& letter, Vector2 middle, float degrees, float size) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const Vector2 right{std::cos(angle) / size, std::sin(angle) / size}, up{-right.Y, right.X};
    const float reach = size * (letter.Width / 2 + 0.45f);
    const int from = std::max(int(PixelX(middle.X - reach)), 0),
              to = std::min(int(PixelX(middle.X + reach)), GameName::WIDTH);
    for (int y = 0; y < GameName::HEIGHT; y++) {
      for (int x = from; x < to; x++) {
        const Vector2 point = Vector2{(float(x) - GameName::WIDTH / 2.0f) / _scale,
                                      (GameName::HEIGHT * 0.47f - float(y)) / _scale} -
                              middle;
        const Vector2 inLetter{point.X * right.X + point.Y * right.Y + letter.Width / 2,
                               point.X * up.X + point.Y * up.Y + 0.5f};
        Shade(letter, inLetter, &_texture->Pixels[(size_t(y) * GameName::WIDTH + x) * 4]);
      }
    }
  }
  float PixelX(float x) const { return x * _scale + GameName::WIDTH / 2.0f; }

  // From below: a light rim, a dark edge, the letter's side and its face.
  void Shade(const Letter& letter, Vector2 point, uint8_t* pixel) const {
    const float face = DistanceTo(letter, point);
    const float body = std::min({face, DistanceTo(letter, point + Vector2{0, DEPTH / 2}),
                                 DistanceTo(letter, point + Vector2{0, DEPTH})});
    Lay(GLOW, body - THICKNESS - EDGE - RIM, pixel);
    Lay(INK, body - THICKNESS - EDGE, pixel);
    Lay(SIDE, body - THICKNESS, pixel);
    const float height = Clamp01((point.Y + THICKNESS) / (1 + 2 * THICKNESS));
    const Colour own = height > 0.5f ? Lerp(MIDDLE, TOP, 2 * height - 1) : Lerp(FOOT, MIDDLE, 2 * height);
    Lay(own, face - THICKNESS, pixel);
    // Light falls on the upper edge of each stroke.
    const float above = DistanceTo(letter, point + Vector2{0.02f, 0.045f});
    if (above > face) Lay(SHINE.WithAlpha(0.75f), std::abs(face - 0.6f * THICKNESS) - 0.014f, pixel);
  }

  // Where the distance to the edge is negative.
  void Lay(const Colour& colour, float distance, uint8_t* pixel) const {
    const float share = Clamp01(0.5f - distance * _scale) * colour.A;
    if (share <= 0) return;
    const float under = float(pixel[3]) / 255 * (1 - share), alpha = share + under;
    const float parts[] = {colour.R, colour.G, colour.B};
    for (int i = 0; i < 3; i++)
      pixel[i] = uint8_t((parts[i] * 255 * share + float(pixel[i]) * under) / alpha);
    pixel[3] = uint8_t(alpha * 255);
  }

  Engine::Ptr<Engine::Texture> _texture = [] {
    auto texture = Engine::New<Engine::Texture>("GameName", GameName::WIDTH, GameName::HEIGHT);
    texture->Pixels.resize(size_t(GameName::WIDTH) * GameName::HEIGHT * 4);
    return texture;
  }();
  float _scale = 1;  // pixels in the height of a letter
};

}  // namespace

const Engine::Ptr<Engine::Sprite>& GameName::Picture() {
  if (!_picture) {
    const auto texture = Lettering().Paint();
    texture->MakeHalves();
    _picture = Engine::New<Engine::Sprite>("GameName", texture, Engine::Rectangle{0, 0, WIDTH, HEIGHT});
  }
  return _picture;
}

}  // namespace Zal
