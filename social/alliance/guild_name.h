// How players read the name of an alliance. It has none when its first one was refused, nor for others before
// that is decided.
#pragma once
#include <string>

#include "core/util/localize.h"

namespace Zal {

inline std::string GuildName(const std::string& alias) {
  return alias.empty() ? Localize("IDS_GUILD") : alias;
}

}  // namespace Zal
