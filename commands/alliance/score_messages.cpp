/*
 * Ties the requests that keep an alliance's member scores in step to their command ids, and names
 * their keys. Joining takes a list of accounts, leaving a single one. The removal is answered
 * first and confirmed later by GuildMemberScoreIsRemoved.
 */
#include "commands/alliance/score_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<JoinGuild_Request> JOIN(CommandIds::JOIN_GUILD);
const SfcCommand<RemoveGuildMemberScore_Request> REMOVE(CommandIds::REMOVE_GUILD_MEMBER_SCORE);
const SfcServerMessage<GuildMemberScoreIsRemoved> REMOVED(
    CommandIds::LEAVING_PLAYER_REMOVED_FROM_GUILD_SCORE);
const SfcCommand<CheckGuildSortingValues_Request> CHECK(CommandIds::CHECK_GUILD_SORTING_VALUES);
}  // namespace

void JoinGuild_Request::Describe(Fields& fields) {
  fields("ids", AccountIds);
  SfcRequestFor::Describe(fields);
}

void RemoveGuildMemberScore_Request::Describe(Fields& fields) {
  fields("id", AccountId);
  fields("ban", IsBan);
  SfcRequestFor::Describe(fields);
}

void GuildMemberScoreIsRemoved::Describe(Fields& fields) {
  // Optional here, while the requests' own fields are not. The message names no account, only the
  // result and whether it was a ban.
  fields("r", Result, Optional{});
  fields("ban", IsBan, Optional{});
  SfcServerEvent::Describe(fields);
}

void CheckGuildSortingValues_Request::Describe(Fields& fields) {
  fields("gcd", GuildCreationDate);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
