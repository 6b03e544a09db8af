// The names of an enumeration whose members count up from zero.
#pragma once
#include <array>
#include <string_view>

#include "engine/fields/value_type.h"

namespace Kestova::Analytics {

template <size_t COUNT>
consteval std::array<Engine::EnumerationName, COUNT> NamesInOrder(const std::string_view (&names)[COUNT]) {
  std::array<Engine::EnumerationName, COUNT> all{};
  for (size_t i = 0; i < COUNT; i++) all[i] = {int64_t(i), names[i]};
  return all;
}

}  // namespace Kestova::Analytics
