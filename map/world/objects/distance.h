// How far something on the map is from the player, as far as that matters to him.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace Zal {

struct Distance {
  enum Value : int32_t {
    ShortRange,   // close enough to use
    LongRange,    // farther, and still in reach
    OutOfRange,   // seen, but out of reach
    VipRange,     // in reach for subscribers alone
    CulledRange,  // too far to be shown
  };

  // The letters under which the server knows them.
  static std::string GetStringValueFromEnum(Value value) {
    return value >= ShortRange && value <= CulledRange ? std::string(1, CODES[value]) : "o";
  }
  static Value GetEnumValueFromString(std::string_view code) {
    const size_t value = code.size() == 1 ? CODES.find(code[0]) : CODES.npos;
    return value == CODES.npos ? OutOfRange : Value(value);
  }

 private:
  static constexpr std::string_view CODES = "slovz";
};

}  // namespace Zal
