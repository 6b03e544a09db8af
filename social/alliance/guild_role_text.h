#pragma once
#include <string>

#include "social/alliance/guild_provider.h"

namespace Zal {

// What players call a role; that of an ordinary member for none.
std::string GuildRoleText(const GuildRole* role);

}  // namespace Zal
