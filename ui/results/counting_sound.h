// Ticks while a number on the screen runs: with each value that it shows, but never faster than ticks can be told apart.
#pragma once
#include <cstdint>
#include <optional>

namespace Zal {

class CountingSound {
 public:
  // What the number shows now. The first one is silent.
  void Follow(int64_t shown);

 private:
  std::optional<int64_t> _shown;
  double _lastTick = 0;
};

}  // namespace Zal
