// Sorting that keeps the order of equal elements and ends well with any comparer, also with an inconsistent
// one.
#pragma once
#include <algorithm>
#include <vector>

namespace Orvex {

// Merge sort: it asks only "is a before b", never relies on the answers to fit together, and so stays in
// bounds.
template <class T, class Before>
void SortStably(std::vector<T>& items, const Before& isBefore) {
  std::vector<T> merged;
  merged.reserve(items.size());
  for (size_t width = 1; width < items.size(); width *= 2) {
    merged.clear();
    for (size_t start = 0; start < items.size(); start += 2 * width) {
      size_t left = start, right = std::min(start + width, items.size());
      const size_t leftEnd = right, rightEnd = std::min(start + 2 * width, items.size());
      while (left < leftEnd || right < rightEnd) {
        const bool takeRight = left == leftEnd || (right < rightEnd && isBefore(items[right], items[left]));
        merged.push_back(std::move(items[takeRight ? right++ : left++]));
      }
    }
    items.swap(merged);
  }
}

}  // namespace Orvex
