// Knuth's subtractive generator.
#include "base/values/seeded_random.h"

#include <cstdlib>
#include <limits>

#include "base/values/numbers.h"
#include "engine/core/error.h"

namespace Orvex {
namespace {

constexpr int32_t BIGGEST = std::numeric_limits<int32_t>::max();
constexpr int32_t START = 161803398;
constexpr size_t COUNT = 55;

int32_t Difference(int32_t a, int32_t b) {
  const int32_t difference = SubtractWrapping(a, b);
  return difference < 0 ? difference + BIGGEST : difference;
}

}  // namespace

SeededRandom::SeededRandom(int32_t seed) {
  int32_t previous = START - (seed == std::numeric_limits<int32_t>::min() ? BIGGEST : std::abs(seed));
  _state[COUNT] = previous;
  int32_t next = 1;
  for (size_t i = 1; i < COUNT; i++) {
    const size_t place = 21 * i % COUNT;
    _state[place] = next;
    next = Difference(previous, next);
    previous = _state[place];
  }
  for (int round = 0; round < 4; round++) {
    for (size_t i = 1; i <= COUNT; i++) _state[i] = Difference(_state[i], _state[1 + (i + 30) % COUNT]);
  }
}

double SeededRandom::NextDouble() {
  _place = _place % COUNT + 1;
  _otherPlace = _otherPlace % COUNT + 1;
  int32_t number = SubtractWrapping(_state[_place], _state[_otherPlace]);
  if (number == BIGGEST) number--;
  if (number < 0) number += BIGGEST;
  _state[_place] = number;
  // Multiplied, not divided: the last digit differs.
  return number * (1.0 / BIGGEST);
}

int32_t SeededRandom::Next(int32_t from, int32_t to) {
  if (to < from) throw Engine::ArgumentError("The limits of a random number are the wrong way round.");
  const double range = static_cast<double>(to) - from;
  return static_cast<int32_t>(from + static_cast<int64_t>(NextDouble() * range));
}

}  // namespace Orvex
