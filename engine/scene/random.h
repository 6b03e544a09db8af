// The world's source of chance. A test gives it a seed and gets the same game again.
#pragma once
#include <cstdint>
#include <random>

namespace Engine {

class Random {
 public:
  Random() : _generator(std::random_device()()) {}
  void Seed(uint32_t seed) { _generator.seed(seed); }

  // Between both limits, the upper one excluded for integers. Equal limits give that value.
  int32_t Range(int32_t from, int32_t to) {
    return to <= from ? from : std::uniform_int_distribution<int32_t>(from, to - 1)(_generator);
  }
  float Range(float from, float to) { return from + (to - from) * Value(); }
  // From 0 to 1.
  float Value() { return std::uniform_real_distribution<float>(0, 1)(_generator); }

 private:
  std::mt19937 _generator;
};

}  // namespace Engine
