// When each player's game has last asked for something, in the server's time. A quiet one gives a sign of life every
// half minute.
#pragma once
#include <cstdint>
#include <map>

namespace Backend {

struct LastHeard {
  std::map<int64_t, int64_t> ByAccount;
};

}  // namespace Backend
