// A tiny creature is a group of three bodies, which fall one after the other. How many live at which health is a rule of
// the server and of the client.
#pragma once
#include <cmath>
#include <cstdint>

namespace Zal {

constexpr int32_t TINY_CREATURE_COUNT = 3;

inline int64_t GetFlooredMaxHpPerc(float percentage, int32_t maxHp) {
  return static_cast<int64_t>(std::floor(percentage * static_cast<float>(maxHp)));
}

// The most health with which this body, counted from 0, is still the highest one alive. 0 for -1.
inline int64_t GetTinyUpperHpLimit(int32_t index, int32_t maxHp) {
  return GetFlooredMaxHpPerc(static_cast<float>(index + 1) / TINY_CREATURE_COUNT, maxHp);
}

// The highest body that is alive, from 0; -1 when none is.
inline int32_t GetHighestAliveTinyIndex(int32_t currentHp, int32_t maxHp) {
  int32_t index = -1;
  while (index + 1 < TINY_CREATURE_COUNT && GetTinyUpperHpLimit(index, maxHp) < currentHp) ++index;
  return index;
}

}  // namespace Zal
