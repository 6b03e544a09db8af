#include "fx/interface/confetti.h"

#include <algorithm>
#include <numbers>

#include "engine/math/places.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Hex;
using Engine::Spread;
using Engine::Vector2;

namespace {

constexpr Engine::Colour COLOURS[] = {Hex(0xFFC94D), Hex(0x7CCBFF), Hex(0xFF8ED6), Hex(0x93E65A),
                                      Hex(0xFFFFFF)};
constexpr int PAPERS = 90;
constexpr float FLIGHT = 2.6f;  // seconds after which thrown paper is gone
constexpr float CIRCLE = 2 * std::numbers::pi_v<float>;

Vector2 AtAngle(float angle, float distance) {
  return {std::sin(angle) * distance, std::cos(angle) * distance};
}

}  // namespace

void Confetti::OnFrame() {
  Vertices.clear(), Triangles.clear();
  _age += GetWorld().Clock.Delta();
  if (_flight == Flight::Thrown && _age > FLIGHT) _flight = Flight::None;
  if (_flight == Flight::None) return;
  for (int i = 0; i < PAPERS; i++) AddPaper(i);
}

Vector2 Confetti::PlaceOf(int paper) const {
  const float width = Rect().Width(), height = Rect().Height();
  if (_flight == Flight::Falling) {
    const float fallen = Spread(paper, 0.414f) + _age * (140 + 180 * Spread(paper, 0.73f)) / height;
    const float sway = 30 * std::sin(2 * _age + CIRCLE * Spread(paper, 0.29f));
    return {(Spread(paper, 0.618f) - 0.5f) * width + sway, (0.55f - 1.1f * std::fmod(fallen, 1.0f)) * height};
  }
  const float radius = std::min(width, height) / 2, slowed = 1 - std::exp(-3 * _age);
  return AtAngle(CIRCLE * Spread(paper, 0.618f), radius * (0.3f + 0.8f * Spread(paper, 0.414f)) * slowed) +
         Vector2(0, radius * (0.25f * slowed - 0.13f * _age * _age));
}

// It turns over and over, and what was thrown is gone before it lands.
void Confetti::AddPaper(int paper) {
  const float size = 8 + 10 * Spread(paper, 0.37f), angle = CIRCLE * Spread(paper, 0.618f) + _age;
  const float turned = std::cos(_age * (4 + 5 * Spread(paper, 0.29f)) + float(paper));
  const Vector2 place = PlaceOf(paper), along = AtAngle(angle, size * 1.5f),
                across = AtAngle(angle + CIRCLE / 4, size * turned);
  const float alpha = _flight == Flight::Thrown ? Engine::Clamp01((FLIGHT - _age) * 2) : 1;
  const Engine::Colour colour = COLOURS[paper % std::size(COLOURS)].WithAlpha(alpha);
  const auto start = static_cast<int32_t>(Vertices.size());
  for (const Vector2 corner : {along + across, along - across, Vector2() - along - across, across - along})
    Vertices.push_back({place + corner, colour});
  Triangles.insert(Triangles.end(), {start, start + 1, start + 2, start, start + 2, start + 3});
}

}  // namespace Zal
