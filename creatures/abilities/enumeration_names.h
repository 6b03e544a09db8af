// What logs call the members of the records' enumerations.
#pragma once
#include "base/values/text.h"
#include "data/framework/record.h"

namespace Zal {

// The number of a member without a name.
template <class Value>
std::string NameOf(Value value) {
  for (const Engine::EnumerationName& name : NamesOf(value)) {
    if (name.Number == static_cast<int64_t>(value)) return std::string(name.Name);
  }
  return Orvex::ToText(static_cast<int64_t>(value));
}

}  // namespace Zal
