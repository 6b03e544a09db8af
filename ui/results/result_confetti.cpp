#include "ui/results/result_confetti.h"

#include <cmath>

#include "engine/scene/world.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour COLOURS[] = {Engine::Hex(0xFFC94D), Engine::Hex(0x7CCBFF), Engine::Hex(0xFF8ED6),
                                      Engine::Hex(0x93E65A), Engine::Hex(0xFFFFFF)};
constexpr Engine::Vector2 AREA{1080, 2600};
constexpr int32_t COUNT = 70;

// Spreads numbers evenly between 0 and 1.
float Spread(int32_t number, float step) { return std::fmod(static_cast<float>(number) * step, 1.0f); }

}  // namespace

void ResultConfetti::ArrangeTemplate() { PutPart(Owner(), {}, AREA); }

void ResultConfetti::Begin() {
  if (!_pieces.empty()) return;
  Engine::SceneObject& papers = Owner().AddChild("Papers");  // without a plate behind them
  PutPart(papers, {}, AREA);
  for (int32_t i = 0; i < COUNT; ++i) {
    auto& image = papers.AddChild("Paper").Add<Engine::Image>();
    image.Colour = COLOURS[i % std::size(COLOURS)];
    image.IsRaycastTarget = false;
    const float size = 12 + 14 * Spread(i, 0.37f);
    PutPart(image.Owner(), {}, {size, size * 1.6f});
    const Engine::Vector2 place{(Spread(i, 0.618f) - 0.5f) * AREA.X, (Spread(i, 0.414f) - 0.5f) * AREA.Y};
    _pieces.push_back({image, place, 140 + 180 * Spread(i, 0.73f), 6 * Spread(i, 0.29f)});
  }
}

void ResultConfetti::OnFrame() {
  const float passed = GetWorld().Clock.Delta();
  _time += passed;
  for (Piece& piece : _pieces) {
    piece.Place.Y -= piece.Speed * passed;
    if (piece.Place.Y < -AREA.Y / 2) piece.Place.Y += AREA.Y;
    const float sway = std::sin(2 * _time + piece.Phase);
    Engine::RectOf(*piece.Image).SetAnchoredPosition({piece.Place.X + 30 * sway, piece.Place.Y});
  }
}

}  // namespace Zal
