// How a player is shown to others: his name, which ends in "#" and four digits, and his badge.
#pragma once
#include <cstdint>
#include <map>
#include <string>

namespace Zal {

struct GamerInfo {
  std::string GamerId;
  int64_t IconId = 0;
};
// By account.
using GamerInfos = std::map<int64_t, GamerInfo>;

}  // namespace Zal
