// Turns a score into samples: as loud beside others as it says, without clicks and without harsh overtones. A score
// always gives the same samples. Any thread.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/audio/score.h"

namespace Engine {

struct Sound {
  static constexpr int RATE = 32000;    // samples a second, of all sounds and of what the mixer gives
  static constexpr float FULL = 32767;  // the loudest sample
  struct Sample {
    int16_t Left, Right;
  };
  std::vector<Sample> Samples;
};

Sound Synthesise(const Score& score);

}  // namespace Engine
