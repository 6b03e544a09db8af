// Under what a bag holds a value.
#pragma once
#include <cstdint>
#include <string_view>
#include <type_traits>

#include "core/params/crc.h"

namespace Zal {

// A name, or its CRC. A name written in place is hashed by the compiler.
class ParameterKey {
 public:
  constexpr ParameterKey(uint32_t id) : Id(id) {}
  template <size_t SIZE>
  consteval ParameterKey(const char (&name)[SIZE]) : ParameterKey(std::string_view(name)) {}
  template <class Text>
  requires std::is_convertible_v<const Text&, std::string_view>
  constexpr ParameterKey(const Text& name) : Id(Crc::ToUInt(name)), Name(name) {}

  const uint32_t Id;
  // For the log; empty where only the CRC was given.
  const std::string_view Name;
};

}  // namespace Zal
