// Goes through a sequence forwards and back. The sequence itself is read once, an element at a time.
//
//   TwoWayEnumerator words(std::views::istream<std::string>(text));
//   while (words.MoveNext()) Read(words.Current());
#pragma once
#include <optional>
#include <ranges>
#include <vector>

#include "engine/core/error.h"

namespace Zal {

template <std::ranges::input_range Source>
class TwoWayEnumerator {
 public:
  using Element = std::ranges::range_value_t<Source>;

  explicit TwoWayEnumerator(Source source) : _source(std::move(source)) {}
  TwoWayEnumerator(const TwoWayEnumerator&) = delete;

  // Before the first element at first. Stays at the last one when there is no other.
  bool MoveNext() {
    if (_index + 1 == _seen.size() && !ReadOn()) return false;
    _index++;
    return true;
  }
  // Stays at the first one.
  bool MovePrevious() {
    if (_index == BEFORE_FIRST || _index == 0) return false;
    _index--;
    return true;
  }
  const Element& Current() const {
    if (_index == BEFORE_FIRST) throw Engine::InvalidOperation("There is no element before the first one");
    return _seen[_index];
  }

 private:
  static constexpr size_t BEFORE_FIRST = size_t(-1);  // the next one is 0

  bool ReadOn() {
    if (!_next) {
      _next = std::ranges::begin(_source);
    } else if (*_next != std::ranges::end(_source)) {
      ++*_next;
    }
    if (*_next == std::ranges::end(_source)) return false;
    _seen.push_back(**_next);
    return true;
  }

  Source _source;
  std::optional<std::ranges::iterator_t<Source>> _next;
  std::vector<Element> _seen;
  size_t _index = BEFORE_FIRST;
};

}  // namespace Zal
