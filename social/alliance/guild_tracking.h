// Tells analytics what the player does about alliances, and in which he is.
//
//   TrackGuildAction("quit_guild", {.GuildId = id});
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

struct GuildActionDetails {
  int64_t Account = 0;  // with whom he does it, or 0
  int64_t GuildId = 0;
  int64_t Since = 0;           // for what he answers: when it was asked, in milliseconds since 1970
  const char* Context = "na";  // where he came from, such as "Friend List"
};

void TrackGuildAction(const std::string& action, const GuildActionDetails& details = {});

// What analysts know of the player's alliance: "na" without one.
struct TrackedGuild {
  std::string Status;  // such as "guild_leader", or "regular" without one
  std::string Id, Name, Type;
  static TrackedGuild Now();
};
void TrackOwnGuild();

}  // namespace Zal
