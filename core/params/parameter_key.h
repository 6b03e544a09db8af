// Under what a bag holds a value, and of which type that is. Whoever reads it declares the key in his header:
//
//   static constexpr Key<Ptr<RaidData>> RAID_DATA_PARAM = "RaidData";
//
// The type needn't be complete there.
#pragma once
#include <cstdint>
#include <string_view>
#include <type_traits>

#include "core/forward.h"
#include "core/params/crc.h"

namespace Engine {
template <class T>
class Ptr;
template <class T>
class Ref;
}  // namespace Engine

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

template <class T>
class Key : public ParameterKey {
  static_assert(!std::is_same_v<T, std::string_view> && !std::is_pointer_v<T>,
                "Bags hold texts as std::string, and objects as Ptr or Ref.");

 public:
  constexpr Key(uint32_t id) : ParameterKey(id) {}
  template <size_t SIZE>
  consteval Key(const char (&name)[SIZE]) : ParameterKey(name) {}
  template <class Text>
    requires std::is_convertible_v<const Text&, std::string_view>
  constexpr Key(const Text& name) : ParameterKey(name) {}
  // For who has asked the bag of what type it is.
  constexpr explicit Key(const ParameterKey& key) : ParameterKey(key) {}
};

}  // namespace Zal
