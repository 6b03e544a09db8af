// For tests: does something again and again, such as to run a frame, until a condition holds. False when it
// never does; that takes so long that no slow machine gets there.
#pragma once
#include <chrono>
#include <thread>

namespace Engine {

template <class Condition, class Turn>
bool RepeatUntil(const Condition& isOver, const Turn& turn) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(3);
  while (!isOver()) {
    if (std::chrono::steady_clock::now() > end) return false;
    turn();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return true;
}

}  // namespace Engine
