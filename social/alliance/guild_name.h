// How players read the name of an alliance. One whose name was refused has none.
#pragma once
#include <string>

#include "core/util/localize.h"

namespace Zal {

inline std::string GuildName(const std::string& alias) {
  return alias.empty() ? Localize("IDS_GUILD") : alias;
}

}  // namespace Zal
