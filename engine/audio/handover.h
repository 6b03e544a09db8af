// Hands the latest value of one thread to another one. Neither ever waits, and values that came too fast are skipped.
#pragma once
#include <array>
#include <atomic>
#include <cstdint>

namespace Engine {

template <class T>
class Handover {
 public:
  // The giving thread fills the next value, which may hold an old one, and hands it over.
  T& Next() { return _values[_next]; }
  void Give() { _next = _between.exchange(_next | IS_NEW) & PLACE; }

  // The taking thread may use the value until it asks again.
  const T& Latest() {
    if (_between.load() & IS_NEW) _latest = _between.exchange(_latest) & PLACE;
    return _values[_latest];
  }

 private:
  static constexpr uint8_t PLACE = 3, IS_NEW = 4;
  std::array<T, 3> _values = {};
  uint8_t _next = 0, _latest = 1;
  std::atomic<uint8_t> _between = 2;
};

}  // namespace Engine
