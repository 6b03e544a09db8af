// The instruments of all music and of all sounds but creatures' voices, and the one scale that they share: whatever they
// play at the same time goes together.
#pragma once
#include <cmath>

#include "engine/audio/score.h"

namespace Engine {

inline constexpr Instrument WOOD{0.002f, 0.14f, {1, 0.1f, 0, 0.3f}};
inline constexpr Instrument MALLET{0.004f, 0.5f, {1, 0.05f, 0, 0.22f}};
inline constexpr Instrument PLUCK{0.005f, 1.1f, {1, 0.45f, 0.2f, 0.1f, 0.04f}};
inline constexpr Instrument BELL{0.006f, 1.5f, {1, 0.12f, 0.02f, 0.1f}};
inline constexpr Instrument FLUTE{0.07f, 0.35f, {1, 0.22f, 0.08f, 0.03f}, true, 0.06f, 0, 0.004f};
inline constexpr Instrument PAD{0.9f, 1.8f, {1, 0.4f, 0.22f, 0.08f}, true, 0, 0, 0.0015f};
inline constexpr Instrument BASS{0.012f, 1.3f, {1, 0.5f, 0.18f, 0.05f}};
inline constexpr Instrument DRUM{0.003f, 0.32f, {1, 0.25f}, false, 0.04f, 1.2f};
// Higher than a drum, so that small loudspeakers have it, too.
inline constexpr Instrument BLOW{0.002f, 0.24f, {1, 0.6f, 0.35f, 0.2f}, false, 0.45f, 1.1f};
inline constexpr Instrument DART{0.003f, 0.16f, {1, 0.2f}, false, 0.35f, 1.4f};
inline constexpr Instrument ROTOR{0.3f, 0.6f, {1, 0.5f, 0.3f, 0.2f, 0.1f}, true, 0.3f, 0, 0.01f};
inline constexpr Instrument BRUSH{0.004f, 0.09f, {}, false, 1};
inline constexpr Instrument AIR{0.12f, 0.3f, {}, true, 1};
inline constexpr Instrument SWISH{0.09f, 0.12f, {}, true, 1};
inline constexpr Instrument WEATHER{2.5f, 2.5f, {}, true, 1};

// Half tones above the lowest D that is used. All music stays on D major, which B minor shares.
inline float PitchOf(int halfTones) { return 73.416f * std::exp2(float(halfTones) / 12); }

// The notes that go with each other in any order: D, E, F sharp, A and B, from 'a', the lowest, to 'z'.
constexpr int HalfTonesOf(char note) {
  constexpr int STEPS[] = {0, 2, 4, 7, 9};
  return 12 * ((note - 'a') / 5) + STEPS[(note - 'a') % 5];
}
inline float PitchOfNote(char note) { return PitchOf(HalfTonesOf(note)); }

}  // namespace Engine
