// Puts a list into an order that a seed decides, the same on every device.
#pragma once
#include <cstdint>
#include <utility>
#include <vector>

#include "base/values/seeded_random.h"

namespace Zal {

template <class T>
void Shuffle(std::vector<T>& list, Orvex::SeededRandom& random) {
  const auto count = static_cast<int32_t>(list.size());
  for (int32_t i = 0; i + 1 < count; i++) {
    std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(random.Next(i, count))]);
  }
}

}  // namespace Zal
