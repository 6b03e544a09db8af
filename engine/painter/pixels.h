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

// Does work on many pixels, by the instructions of newer processors where the machine has them: those take more pixels
// at a time. What the work calls is compiled for them as far as it is inlined.
#ifdef __x86_64__
template <class Work>
[[gnu::target("avx2"), gnu::flatten]] void DoOnNewProcessor(const Work& work) {
  work();
}
#endif
template <class Work>
void DoOnPixels(const Work& work) {
#ifdef __x86_64__
  if (__builtin_cpu_supports("avx2")) return DoOnNewProcessor(work);
#endif
  work();
}

}  // namespace Engine
