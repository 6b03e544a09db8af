/*
 * Names the keys for the fields of the alliance notifications. GuildMemberKicked, GuildDeleted and
 * GuildJoinRequestAccepted add no fields and share GuildMessage::Describe, so a change to its
 * guildId key reaches all three. The field names are part of the message format, apart from the
 * C++ names.
 */
#include "commands/alliance/alliance_messages.h"

namespace Zal {

void GuildInviteRequest::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId);
  fields("accountIdSender", AccountIdSender);
}

void GuildMessage::Describe(Engine::Fields& fields) { fields("guildId", GuildId); }

void GuildMemberJoined::Describe(Engine::Fields& fields) { fields("newMemberAccountId", NewMemberAccountId); }

void GuildMastershipTransfered::Describe(Engine::Fields& fields) {
  fields("accountIdGuildMaster", AccountIdGuildMaster);
  fields("guildId", GuildId);
}

void GuildJoinRequest::Describe(Engine::Fields& fields) { fields("accountIdSender", AccountIdSender); }

void GuildMemberLeft::Describe(Engine::Fields& fields) { fields("accountId", AccountId); }

void GuildRoleChanged::Describe(Engine::Fields& fields) {
  fields("accountId", AccountId);
  fields("guildRoleId", GuildRoleId);
}

}  // namespace Zal
