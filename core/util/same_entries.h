// Whether two maps hold the same entries in the same order. Empty ones hold none, so that the answer is no; neither are maps
// compared that hold collections.
#pragma once
#include <algorithm>
#include <concepts>
#include <ranges>
#include <string_view>

namespace Zal {

template <class Map>
bool HaveSameEntries(const Map& first, const Map& second) {
  using Element = std::remove_cvref_t<decltype(first.begin()->second)>;
  if constexpr (std::ranges::range<Element> && !std::convertible_to<Element, std::string_view>) {
    return false;
  } else {
    return first.begin() != first.end() && std::ranges::equal(first, second);
  }
}

}  // namespace Zal
