// The rights that a player has bought and not yet used up, such as that to another name.
#pragma once
#include <map>

#include "backend/framework/account.h"
#include "backend/player/claimed.h"

namespace Backend {

struct SocialResources {
  static constexpr const char* KIND = "social_resources";
  void Describe(Engine::Fields& fields) {
    fields("owned", Owned);
    fields("free", FreeOnes);
    fields("used", Used, Engine::Optional{});
  }
  // Takes one for what it is for; answers false when he has none. The first change of a name costs nothing.
  bool Use(const std::string& id);
  void GiveBack(const std::string& id);
  // His client says that it is used. Answers false when he had none.
  bool Settle(const std::string& id);

  std::map<std::string, int64_t> Owned;
  std::map<std::string, int64_t> Used;  // of which his client has yet to say so
  Claimed FreeOnes;
};

}  // namespace Backend
