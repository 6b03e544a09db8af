// Chance that is the same on every device: a seed always gives the same numbers. The map draws with it, so
// that all players meet the same creatures and objects at the same places.
#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <string_view>

namespace Orvex {

class SeededRandom {
 public:
  // A number and its negative give the same sequence.
  explicit SeededRandom(int32_t seed);

  // The upper limit is excluded; equal limits give that value. Throws ArgumentError when they are the wrong
  // way round.
  int32_t Next(int32_t from, int32_t to);
  // From 0 to 1, which is excluded.
  double NextDouble();

 private:
  // The numbers 1 to 55; two places that move along them say which ones make the next number.
  std::array<int32_t, 56> _state{};
  size_t _place = 0;
  size_t _otherPlace = 21;
};

// For what is to be the same whenever its name is.
constexpr int32_t SeedOf(std::string_view name) {
  uint32_t hash = 2166136261u;
  for (const char letter : name) hash = (hash ^ uint8_t(letter)) * 16777619u;
  return int32_t(hash >> 1);
}

}  // namespace Orvex
