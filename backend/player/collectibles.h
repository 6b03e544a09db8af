// The emotes, badges, titles and skins that a player owns, by GUID.
#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/fields/fields.h"

namespace Backend {

struct Collectibles {
  static constexpr const char* KIND = "collectibles";
  void Describe(Engine::Fields& fields) { fields("owned", Owned); }

  bool Has(const std::string& guid) const { return std::ranges::find(Owned, guid) != Owned.end(); }

  std::vector<std::string> Owned;
};

}  // namespace Backend
