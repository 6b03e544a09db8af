// Which features have opened for a player, and when.
#pragma once
#include <map>
#include <string>

#include "engine/fields/fields.h"

namespace Backend {

struct Unlocks {
  static constexpr const char* KIND = "unlocks";
  void Describe(Engine::Fields& fields) { fields("times", Times); }

  std::map<std::string, int64_t> Times;  // by the names of Unlockable
};

}  // namespace Backend
