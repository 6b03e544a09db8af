// One thing for each value of an enumeration from FIRST to LAST. In the data, each is a member of its own.
#pragma once
#include <array>

#include "engine/fields/fields.h"

namespace Zal {

template <class T, class Value, Value FIRST, Value LAST>
class ByValue {
 public:
  static constexpr size_t COUNT = static_cast<size_t>(LAST) - static_cast<size_t>(FIRST) + 1;

  // None for a value outside of the range; the default where the data leaves it out.
  const T* Find(Value value) const {
    const size_t place = static_cast<size_t>(value) - static_cast<size_t>(FIRST);
    return place < COUNT ? &_things[place] : nullptr;
  }

  template <class... Names>
  void Describe(Engine::Fields& fields, Names... names) {
    static_assert(sizeof...(Names) == COUNT);
    auto thing = _things.begin();
    (fields(names, *thing++), ...);
  }

 private:
  std::array<T, COUNT> _things;
};

}  // namespace Zal
