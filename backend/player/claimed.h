// What a player has had once and for all, by any names. A part of what a feature remembers of him:
//
//   if (!gifts.Days.Take("3")) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
#pragma once
#include <string>
#include <vector>

#include "engine/core/contains.h"
#include "engine/fields/fields.h"

namespace Backend {

struct Claimed {
  void Describe(Engine::Fields& fields) { fields("names", Names); }
  bool Has(const std::string& name) const { return Engine::Contains(Names, name); }
  // Answers false when he has had it.
  bool Take(const std::string& name) {
    if (Has(name)) return false;
    Names.push_back(name);
    return true;
  }

  std::vector<std::string> Names;
};

}  // namespace Backend
