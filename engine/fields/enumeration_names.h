// What logs and reports call the members of an enumeration that has its NamesOf beside it.
#pragma once
#include <string>
#include <type_traits>

#include "engine/fields/value_type.h"

namespace Engine {

template <class Value>
concept Enumeration = std::is_enum_v<Value>;

// The number of a member without a name.
template <Enumeration Value>
std::string NameOf(Value value) {
  for (const EnumerationName& name : NamesOf(value)) {
    if (name.Number == static_cast<int64_t>(value)) return std::string(name.Name);
  }
  return std::to_string(static_cast<int64_t>(value));
}

}  // namespace Engine
