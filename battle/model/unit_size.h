// How large a creature of a battle is.
#pragma once
#include <cstdint>
#include <string_view>

namespace Zal {

enum class UnitSize : int32_t { Small, Medium, Large };
// By the name that the species' data give.
constexpr UnitSize UnitSizeOf(std::string_view name) {
  return name == "Large" ? UnitSize::Large : name == "Medium" ? UnitSize::Medium : UnitSize::Small;
}

}  // namespace Zal
