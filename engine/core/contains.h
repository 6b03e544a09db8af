// Whether something is among others, or within a text. Maps and sets have a faster `contains` of their own.
#pragma once
#include <algorithm>
#include <functional>
#include <string_view>
#include <type_traits>

namespace Engine {

inline bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }
inline bool Contains(std::string_view text, char letter) { return text.find(letter) != text.npos; }

template <class Range>
concept NoText = !std::is_convertible_v<Range, std::string_view>;

// With a projection, whether one of them has the value there: Contains(friends, account, &Friend::AccountId).
template <NoText Range, class Value, class Projection = std::identity>
bool Contains(Range&& range, const Value& value, Projection projection = {}) {
  return std::ranges::find(range, value, projection) != std::ranges::end(range);
}

}  // namespace Engine
