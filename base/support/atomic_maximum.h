// Raises a shared number to at least a value.
#pragma once
#include <atomic>

namespace Orvex {

// Answers the number's value afterwards. Any thread, no lock.
template <class T>
T RaiseToAtLeast(std::atomic<T>& number, T value) {
  T current = number.load();
  while (current < value) {
    if (number.compare_exchange_weak(current, value)) return value;
  }
  return current;
}

}  // namespace Orvex
