// The colours of surfaces, buttons and marks where code and data name none; symbols.cpp has those of symbols. Change
// them here, and all screens follow.
#pragma once
#include "engine/painter/drawing.h"

namespace Engine::Theme {

// A raised surface, and the edge below it that makes it look thick.
struct Surface {
  Colour Top, Bottom, Edge;
  // Around the letters and symbols on it.
  constexpr Colour Ink() const { return {Edge.R * 0.6f, Edge.G * 0.6f, Edge.B * 0.6f, 1}; }
};

// --- Surfaces
inline constexpr Colour SCREEN_TOP = Hex(0x24486B), SCREEN_BOTTOM = Hex(0x12253E);
inline constexpr Colour SCREEN_GLOW = Hex(0x5E9BCB, 0.42f), SCREEN_TRACKS = Hex(0xCFE6FF, 0.05f);
inline constexpr Surface PANEL{Hex(0x34567F), Hex(0x233E62), Hex(0x14263F)};
inline constexpr Surface CARD{Hex(0x456A96), Hex(0x34557D), Hex(0x1B304D)};
inline constexpr Colour RIM = Hex(0x8FB6DE, 0.55f);
inline constexpr Colour HOLLOW = Hex(0x0B182B, 0.72f);  // fields, tracks, counters
inline constexpr Colour SHADOW = Hex(0x040A14, 0.5f);

// --- Buttons, by what they do
inline constexpr Surface GO{Hex(0x8EDD4B), Hex(0x4FB02F), Hex(0x2C741F)};
inline constexpr Surface PAY{Hex(0xFFD15A), Hex(0xF59B1D), Hex(0xAD6209)};
inline constexpr Surface PLAIN{Hex(0x5CB4F7), Hex(0x2F80DC), Hex(0x1D5199)};
inline constexpr Surface QUIET{Hex(0x8CA0BD), Hex(0x647998), Hex(0x42536D)};
inline constexpr Surface RISKY{Hex(0xF77B68), Hex(0xD83E3A), Hex(0x922523)};
inline constexpr Colour IDLE = Hex(0xA9BCD6);  // flat, for those that can't be used; their tint darkens it

// --- Texts and marks
inline constexpr Colour TEXT_SHADOW = Hex(0x0A1526, 0.6f);
// Around what is written on buttons, in fractions of its size.
inline constexpr float EDGE = 0.09f, SYMBOL_EDGE = 0.05f;
inline constexpr Colour FAINT = Hex(0xC6D8EE, 0.8f);
inline constexpr Colour ACCENT = Hex(0xFFC94D);
inline constexpr Colour FILLED_TOP = Hex(0x9BE85A), FILLED_BOTTOM = Hex(0x4DAE34);

}  // namespace Engine::Theme
