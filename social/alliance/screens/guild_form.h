// What the player has typed and chosen for an alliance that he may found: this device keeps it for each account, until it is
// founded.
#pragma once
#include "engine/fields/fields.h"

namespace Zal {

struct GuildForm {
  void Describe(Engine::Fields& fields);
  static GuildForm Load();
  void Save() const;

  std::string Alias, Description;
  int64_t IconId = 0;    // none chosen yet
  int32_t Country = -1;  // its place in the table of countries
};

}  // namespace Zal
