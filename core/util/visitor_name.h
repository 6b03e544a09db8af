// A name for a player who has none, such as "FENRIX-7kQm2ZtB0xWd4a".
#pragma once
#include <string>

namespace Zal {

// Made once for this device, and kept.
std::string GetVisitorName();

}  // namespace Zal
