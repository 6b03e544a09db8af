// A 128-bit identifier. The default one is all zeros and stands for "none".
#pragma once
#include <array>
#include <compare>
#include <cstdint>
#include <cstring>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/fields/type_of.h"

namespace Orvex {

struct Guid {
  // Takes 32 hexadecimal digits, also with hyphens between the groups, and then also in braces.
  static std::optional<Guid> Parse(std::string_view text);
  // A random one that nobody can guess.
  static Guid NewGuid();

  // "00112233-4455-6677-8899-aabbccddeeff"
  std::string ToText() const;
  bool IsEmpty() const { return *this == Guid(); }
  auto operator<=>(const Guid&) const = default;

  // In the order in which the text shows them.
  std::array<uint8_t, 16> Bytes{};
};

}  // namespace Orvex

template <>
struct std::hash<Orvex::Guid> {
  size_t operator()(const Orvex::Guid& guid) const {
    size_t halves[2];
    std::memcpy(halves, guid.Bytes.data(), sizeof halves);
    return halves[0] ^ halves[1] * 31;
  }
};

template <>
struct Engine::ValueTypeFor<Orvex::Guid> {
  static constexpr PlainValueType<Orvex::Guid, ValueKind::Other> TYPE{};
};
