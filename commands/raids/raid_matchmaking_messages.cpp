/*
 * Gives the matchmaking messages their command ids and field keys, and the role and status
 * enumerations their names. One request switches matchmaking on or off; two pushed messages report
 * the outcome and a lobby that was found. Lobbies travel here as one line of text, not as a
 * LobbyData object.
 */
#include "commands/raids/raid_matchmaking_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

using Engine::EnumerationName;

constexpr std::array<EnumerationName, 3> ROLES = {{{0, "None"}, {1, "Foundable"}, {2, "Searcher"}}};
// Numbers and order must follow RaidMatchmakingStatus. Each name holds both the step and its
// outcome: 3 is a failed cancel of being foundable.
constexpr std::array<EnumerationName, 6> STATUSES = {{{0, "SetFoundableSuccess"},
                                                      {1, "SetFoundableFail"},
                                                      {2, "CancelFoundableSuccess"},
                                                      {3, "CancelFoundableFail"},
                                                      {4, "SetSearcherSuccess"},
                                                      {5, "SetSearcherFail"}}};

const SfcCommand<SetRaidMatchmakingOnOff_Request> ON_OFF(CommandIds::SET_RAID_MATCHMAKING_ONOFF);
const SfcServerMessage<RaidMatchmakingStatus_Response> STATUS(CommandIds::RAID_MATCHMAKING_STATUS_RECEIVED);
const SfcServerMessage<RaidMatchmakingFound_Response> FOUND(CommandIds::RAID_MATCHMAKING_MATCH_FOUND);

}  // namespace

// The arrays live at namespace scope, so the returned spans stay valid.
std::span<const EnumerationName> NamesOf(RaidMatchmakingRole) { return ROLES; }
std::span<const EnumerationName> NamesOf(RaidMatchmakingStatus) { return STATUSES; }

void SetRaidMatchmakingOnOff_Request::Describe(Fields& fields) {
  // Only the switch itself isn't Optional.
  fields("smmon", SetMatchmakingOn);
  fields("mmr", MatchmakingRole, Optional{});
  fields("pn", PoolName, Optional{});
  fields("td", TimeDuration, Optional{});
  fields("ld", LobbyData, Optional{});
  SfcRequestFor::Describe(fields);
}

void RaidMatchmakingStatus_Response::Describe(Fields& fields) {
  // A fresh response holds 0, which is SetFoundableSuccess and not a neutral value.
  fields("rms", Status, Optional{});
  fields("pn", PoolName, Optional{});
  fields("et", ExpirationTimeStamp, Optional{});
  CommandEventsResults::Describe(fields);
}

void RaidMatchmakingFound_Response::Describe(Fields& fields) {
  fields("ld", LobbyData);
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
