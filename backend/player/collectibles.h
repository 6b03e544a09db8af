// The emotes, badges, titles and skins that a player owns, and those that he has only seen, by GUID.
#pragma once
#include <string>
#include <vector>

#include "engine/fields/fields.h"

namespace Backend {

struct Collectibles {
  static constexpr const char* KIND = "collectibles";
  void Describe(Engine::Fields& fields) {
    fields("owned", Owned);
    fields("discovered", Discovered);
  }

  // Also what everybody has.
  bool Has(const std::string& guid) const;
  std::vector<std::string> All() const;
  void Add(const std::string& guid);

  std::vector<std::string> Owned;  // what he was given
  std::vector<std::string> Discovered;
};

}  // namespace Backend
