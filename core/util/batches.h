// Parts of a long list, for who can be asked about only so many at once:
//
//   for (const auto& accounts : InBatches(all, MOST)) …
#pragma once
#include <algorithm>
#include <cstddef>
#include <vector>

namespace Zal {

template <class T>
std::vector<std::vector<T>> InBatches(const std::vector<T>& all, size_t most) {
  std::vector<std::vector<T>> batches;
  for (size_t first = 0; first < all.size(); first += most)
    batches.emplace_back(all.begin() + ptrdiff_t(first),
                         all.begin() + ptrdiff_t(std::min(first + most, all.size())));
  return batches;
}

}  // namespace Zal
