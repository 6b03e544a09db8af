// The rights that a player has bought and not yet used up, such as that to another name.
#pragma once
#include <map>

#include "backend/account.h"
#include "backend/player/claimed.h"

namespace Backend {

struct SocialResources {
  static constexpr const char* KIND = "social_resources";
  void Describe(Engine::Fields& fields) {
    fields("owned", Owned);
    fields("free", FreeOnes);
  }
  std::map<std::string, int64_t> Owned;
  Claimed FreeOnes;
};

}  // namespace Backend
