// How long a download still takes, by how fast it was in the last half minute. What owns it tells it each frame how
// much is there.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

namespace Zal {

class RemainingTime {
 public:
  // For the player, whenever there is a new estimate.
  std::optional<std::string> Update(int64_t downloaded, int64_t total);

 private:
  float _seconds = 0;
  int64_t _downloaded = 0;  // when they began
};

}  // namespace Zal
