// Alliances that a player may want to join, in the order in which they may suit him.
#pragma once
#include "net/services/alliance_info.h"

namespace Zal {

struct SuggestedGuilds {
  // Under which alliances keep how strong their members are.
  static constexpr const char* SORTING_VALUES = "SortingValues";

  // Equal ones stay as they are.
  static std::vector<OrvexNet::ActiveGuild> Sort(
      std::vector<OrvexNet::ActiveGuild> guilds,
      const std::vector<OrvexNet::GuildOnlineCollectionData>& known);
};

}  // namespace Zal
