// A name that the player types to find somebody else. Main thread only.
#pragma once
#include <string>

namespace Zal {

// Complete is a name with its "#" and four digits, unless it is the player's own.
enum class TypedName { Incomplete, Own, Complete };

TypedName CheckTypedName(const std::string& gamerId);

}  // namespace Zal
