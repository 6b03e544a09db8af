#include "social/alliance/guild_role_text.h"

#include "core/util/localize.h"

namespace Zal {

std::string GuildRoleText(const GuildRole* role) {
  return role ? Localize("IDS_ALLIANCE_ROLE_" + std::to_string(role->HierarchyOrder))
              : Localize("IDS_MEMBER");
}

}  // namespace Zal
