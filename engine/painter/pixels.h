// Pixels as pictures keep them, and how colours are laid over them.
#pragma once
#include <cstdint>

#include "engine/math/vector.h"

namespace Engine {

// Red, green, blue and alpha, a byte each, red in the lowest one.
using Pixel = uint32_t;

inline Pixel ToPixel(const Colour& colour) {
  const auto byte = [](float part) { return static_cast<uint32_t>(Clamp01(part) * 255 + 0.5f); };
  return byte(colour.R) | byte(colour.G) << 8 | byte(colour.B) << 16 | byte(colour.A) << 24;
}

// Colours multiplied part by part, as tints are.
inline Colour Times(const Colour& one, const Colour& other) {
  return {one.R * other.R, one.G * other.G, one.B * other.B, one.A * other.A};
}

// A share between two pixels, from 0 to 256: two parts are mixed at a time.
inline Pixel Mix(Pixel under, Pixel over, uint32_t share) {
  constexpr uint32_t PARTS = 0xFF00FF;
  const uint32_t rest = 256 - share;
  return (((under & PARTS) * rest + (over & PARTS) * share) >> 8 & PARTS) |
         (((under >> 8 & PARTS) * rest + (over >> 8 & PARTS) * share) & ~PARTS);
}

}  // namespace Engine
