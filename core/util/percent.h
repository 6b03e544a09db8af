// Shares as the player's language writes them.
#pragma once
#include "base/values/text.h"
#include "core/util/localize.h"

namespace Zal {

// "25%", or "25 %" in a language that sets the sign apart.
inline std::string InPercent(const Orvex::FormatArgument& number) {
  return Localize("IDS_PERCENT", {number});
}

}  // namespace Zal
