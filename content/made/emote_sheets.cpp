/*
 * Paints animated emotes as sheets of frames. Paint picks a symbol and a motion by the emote's
 * name, stamps the symbol once onto a canvas, first as a dark edge and then in colour, and draws
 * that canvas into each frame in the pose that the motion gives for its time. Of is the way in and
 * keeps each finished sprite, so a name is painted once.
 */
#include "content/made/emote_sheets.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/painter/glyphs.h"
#include "engine/painter/symbols.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

using Engine::Colour;
using Engine::Hex;

constexpr int SIDE = EmoteSheets::SIDE, FRAMES = EmoteSheets::COLUMNS * EmoteSheets::ROWS;

// --- How they move: where the symbol is at a time from 0 to 1, after which all begins anew

struct Pose {
  float Width = 1, Height = 1;  // shares of its own
  float Degrees = 0;
  float Up = 0;  // as a share of the frame
};
using Motion = Pose (*)(float time);

// One full swing: 0 at time 0, 1 at 0.25, -1 at 0.75 and 0 again at 1. Motions multiply the time
// by whole numbers only, so that the end meets the beginning.
float Wave(float time) { return std::sin(2 * std::numbers::pi_v<float> * time); }

// Two beats, the second weaker: the size is 1.16 at time 0.125 and about 1.1 at 0.625, and 1 in
// the pauses between them.
Pose Beat(float time) {
  const float size = 1 + 0.16f * std::max(Wave(2 * time), 0.0f) * (time < 0.5f ? 1 : 0.6f);
  return {.Width = size, .Height = size};
}
Pose Flicker(float time) {
  const float height = 1 + 0.14f * Wave(time);
  // Gets narrower as it gets taller: a height of 1.14 goes with a width of 0.86.
  return {.Width = 2 - height, .Height = height, .Degrees = 5 * Wave(2 * time), .Up = 0.06f * Wave(time)};
}
// Three swings that die down; the last factor brings the angle to 0 just where the motion begins
// anew.
Pose Shake(float time) { return {.Degrees = 14 * Wave(3 * time) * (1 - time)}; }
// The height runs a quarter ahead of the tilt, so the symbol is upright at its highest point, at
// time 0.
Pose Float(float time) { return {.Degrees = 7 * Wave(time), .Up = 0.08f * Wave(time + 0.25f)}; }
Pose Hop(float time) {
  // The first half of the time is the jump, the second the landing: at 0.75 the symbol is 1.12
  // wide, 0.86 high and 0.04 below its place.
  const float up = std::max(Wave(time), 0.0f), down = std::max(-Wave(time), 0.0f);
  return {.Width = 1 + 0.12f * down, .Height = 1 - 0.14f * down, .Up = 0.14f * up - 0.04f * down};
}

struct Look {
  const char* Name;
  Motion Moves;
  Engine::Symbol Symbol;  // none: the one that its name says
};
const Look LOOKS[] = {
    {"emote_heart", &Beat, {}},
    {"emote_like", &Hop, {}},
    {"emote_fire", &Flicker, {}},
    {"emote_energy", &Shake, {}},
    {"emote_ghost", &Float, {}},
    {"emote_sleep", &Float, {}},
    {"emote_ouch", &Shake, {"emoticon-sad", Hex(0xFFC94D)}},
    {"emote_roar", &Shake, {"bullhorn", Hex(0xFF8A3D)}},
    {"emote_good_luck", &Hop, {"dice-6", Hex(0x4FB02F)}},
    {"emote_hello", &Hop, {"human-greeting", Hex(0x5FB0FF)}},
    {"emote_thanks", &Beat, {"heart", Hex(0xFF6FA8)}},
};

// --- Painting

// Red, green, blue and alpha of each pixel, the colours as much as they are covered.
using Canvas = std::vector<std::array<float, 4>>;

void Stamp(Canvas& canvas, const Engine::Stencil& stencil, const Colour& top, const Colour& foot) {
  for (int y = 0; y < stencil.Height; y++) {
    for (int x = 0; x < stencil.Width; x++) {
      // The stencil is placed from the middle of the canvas, with Top counting upwards while the
      // rows count downwards.
      const int across = SIDE / 2 + stencil.Left + x, down = SIDE / 2 - stencil.Top + y;
      if (across < 0 || down < 0 || across >= SIDE || down >= SIDE) continue;
      const float share = float(stencil.Coverage[size_t(y) * size_t(stencil.Width) + size_t(x)]) / 255;
      const Colour colour = Engine::Lerp(top, foot, float(y) / float(stencil.Height));
      auto& pixel = canvas[size_t(down) * SIDE + size_t(across)];
      const std::array<float, 4> over{colour.R, colour.G, colour.B, 1};
      // Alpha is blended like a colour whose value is 1. Half coverage on an empty pixel gives
      // alpha 0.5 and half of each colour, which is the form that At can mix without dark fringes.
      for (size_t part = 0; part < 4; part++) pixel[part] += (over[part] - pixel[part]) * share;
    }
  }
}

// Mixes the four pixels around a point by nearness: at x = 2.25 column 2 counts 0.75 and column 3
// counts 0.25. Neighbours outside the canvas count as clear.
std::array<float, 4> At(const Canvas& canvas, float x, float y) {
  std::array<float, 4> mixed{};
  const float left = std::floor(x), top = std::floor(y);
  for (int corner = 0; corner < 4; corner++) {
    const int across = int(left) + corner % 2, down = int(top) + corner / 2;
    if (across < 0 || down < 0 || across >= SIDE || down >= SIDE) continue;
    const float share = (corner % 2 ? x - left : 1 - x + left) * (corner / 2 ? y - top : 1 - y + top);
    const auto& pixel = canvas[size_t(down) * SIDE + size_t(across)];
    for (size_t part = 0; part < 4; part++) mixed[part] += pixel[part] * share;
  }
  return mixed;
}

// Works backwards: for each pixel of the frame it asks which point of the symbol lands there, so
// turning and stretching leave no holes.
void PaintFrame(Engine::Texture& sheet, int frame, const Canvas& symbol, const Pose& pose) {
  const float angle = pose.Degrees * std::numbers::pi_v<float> / 180, middle = SIDE / 2.0f;
  // Frames fill the sheet row by row; frame number COLUMNS is the first of the second row.
  const int left = frame % EmoteSheets::COLUMNS * SIDE, top = frame / EmoteSheets::COLUMNS * SIDE;
  for (int y = 0; y < SIDE; y++) {
    for (int x = 0; x < SIDE; x++) {
      // Rows count downwards, so reading further down in the symbol moves it up.
      const float across = float(x) - middle, down = float(y) - middle + pose.Up * SIDE;
      const float turnedAcross = across * std::cos(angle) + down * std::sin(angle);
      const float turnedDown = down * std::cos(angle) - across * std::sin(angle);
      // Dividing makes the symbol larger: with a width of 2, a pixel 10 from the middle shows what
      // is 5 from it.
      const auto seen = At(symbol, middle + turnedAcross / pose.Width, middle + turnedDown / pose.Height);
      uint8_t* const pixel = &sheet.Pixels[(size_t(top + y) * size_t(sheet.Width) + size_t(left + x)) * 4];
      // The canvas holds colours already multiplied by alpha, the sheet wants them plain: 0.5 at
      // alpha 0.5 becomes 255. Clear pixels turn black, as there is nothing to divide by.
      for (size_t part = 0; part < 3; part++)
        pixel[part] = uint8_t(Engine::Clamp01(seen[3] > 0 ? seen[part] / seen[3] : 0) * 255);
      pixel[3] = uint8_t(Engine::Clamp01(seen[3]) * 255);
    }
  }
}

}  // namespace

Engine::Ptr<Engine::Sprite> EmoteSheets::Of(const std::string& name) {
  if (!name.starts_with("emote_")) return nullptr;
  // A reference into the map: a new name gets an empty entry, which the next line fills.
  Engine::Ptr<Engine::Sprite>& known = _known[name];
  if (!known) known = Paint(name);
  return known;
}

Engine::Ptr<Engine::Sprite> EmoteSheets::Paint(const std::string& name) {
  // Leaves room to move: a symbol of this size reaches 0.33 of the frame above the middle, and
  // with the 0.14 of Hop it stays below 0.5.
  constexpr float SIZE = 0.66f * SIDE, EDGE = 4;
  const auto* const known = std::ranges::find(LOOKS, name, &Look::Name);
  const bool isKnown = known != std::end(LOOKS);
  const bool hasOwnSymbol = isKnown && !known->Symbol.Name.empty();
  const Engine::Symbol symbol = hasOwnSymbol ? known->Symbol : Engine::AnySymbolFor(name);
  auto& glyphs = _world.Get<Engine::Glyphs>();
  Canvas canvas(size_t(SIDE) * SIDE);
  constexpr Colour INK = Hex(0x1B2636);
  // The wider shape in ink goes first; the coloured one covers its middle and leaves a dark rim.
  Stamp(canvas, glyphs.Symbol(symbol.Name, SIZE, EDGE), INK, INK);
  Stamp(canvas, glyphs.Symbol(symbol.Name, SIZE), Engine::Lerp(symbol.Colour, Colour(), 0.25f),
        symbol.Colour);

  const auto sheet = Engine::New<Engine::Texture>(name, COLUMNS * SIDE, ROWS * SIDE);
  // PaintFrame writes straight into the pixels, so they must all be there before the first frame.
  sheet->Pixels.resize(size_t(sheet->Width) * size_t(sheet->Height) * 4);
  // An emote that isn't in LOOKS still gets a sheet: it hops, with a symbol found by its name.
  const Motion moves = isKnown ? known->Moves : &Hop;
  // The time stops short of 1, since that pose is the one of time 0 and would show twice in a row.
  for (int frame = 0; frame < FRAMES; frame++)
    PaintFrame(*sheet, frame, canvas, moves(float(frame) / float(FRAMES)));
  sheet->MakeHalves();
  const Engine::Rectangle whole{0, 0, float(sheet->Width), float(sheet->Height)};
  return Engine::New<Engine::Sprite>(name, sheet, whole);
}

}  // namespace Zal
