/*
 * Describes what the server tells about guilds, the player's own and those of others, with their
 * roles and stored data, and keeps some of it in a cache. GuildCaches declares which answers are
 * kept and which functions read and amend them. When the player founds, edits, leaves, deletes or
 * joins a guild, the answer to that call amends the kept AccountGuildInfoResponse or drops it.
 * Short profiles of other accounts are gathered over several calls into one entry, from which
 * later questions are answered if it covers them all. Amending functions return true only when
 * they changed the entry.
 */
#include "net/services/alliance_info.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/framework.h"
#include "net/services/alliance_founding.h"
#include "net/services/alliance_membership.h"
#include "net/webservices/validator_library.h"

namespace OrvexNet {

using Engine::EnumerationName;
using Engine::Optional;
using Engine::Ptr;

// --- The player's own alliance

void GuildInfo::Describe(Engine::Fields& fields) {
  fields("isGuildMaster", IsGuildMaster);
  fields("guildAlias", GuildAlias);
  fields("guildIconId", GuildIconId);
  fields("guildRoleId", GuildRoleId);
}

void GuildInvitation::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId);
  fields("guildAlias", GuildAlias);
  fields("guildIconId", GuildIconId);
  fields("accountIdSender", AccountIdSender);
  fields("expirationDateInMillis", ExpirationDate);
  fields("creationDateTimeInMillis", CreationDate);
}

void JoinRequest::Describe(Engine::Fields& fields) {
  fields("expirationDateInMillis", ExpirationDate);
  fields("creationDateTimeInMillis", CreationDate);
  fields("accountIdSender", AccountIdSender);
}

void RequestSent::Describe(Engine::Fields& fields) {
  fields("expirationDateInMillis", ExpirationDate);
  fields("creationDateTimeInMillis", CreationDate);
  fields("guildId", GuildId);
  fields("guildAlias", GuildAlias);
  fields("guildIconId", GuildIconId);
}

void AccountGuildInfoResponse::Describe(Engine::Fields& fields) {
  // A player without a guild has neither the id nor the info, which is the state that OnLeft
  // restores. Invitations and join requests are separate from both.
  fields("guildId", GuildId, Optional{});
  fields("guildInfo", Info, Optional{});
  fields("guildInvitations", Invitations);
  fields("guildJoinRequests", JoinRequests);
  fields("guildJoinRequestSent", SentRequests);
}

// --- One alliance

std::span<const EnumerationName> NamesOf(AliasInformation::Status) {
  // The numbers are the values of AliasInformation::Status, so the order there decides which code
  // is which.
  static constexpr EnumerationName NAMES[] = {{0, "v"}, {1, "p"}, {2, "r"}, {3, "m"}, {4, "d"}, {5, "c"}};
  return NAMES;
}

void AliasInformation::Describe(Engine::Fields& fields) {
  fields("lastAliasPendingStatus", LastStatus);
  fields("nbrUpdatesRemaining", UpdatesRemaining);
}

void AccountIdGuildRoleId::Describe(Engine::Fields& fields) {
  fields("accountId", AccountId);
  fields("guildRoleId", GuildRoleId);
}

void GuildProfileBody::Describe(Engine::Fields& fields) {
  // Either one names the guild; ValidateProfileBody refuses a body with neither.
  fields("guildId", GuildId, Optional{});
  fields("guildAlias", GuildAlias, Optional{});
}

void GuildProfileResponse::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId, Optional{});
  fields("type", Type);
  fields("isJoinRequestPending", IsJoinRequestPending);
  fields("guildAlias", GuildAlias);
  fields("guildDescription", GuildDescription);
  fields("guildIconId", GuildIconId);
  fields("aliasInformation", Alias, Optional{});
  fields("membersAccountIds", MembersAccountIds);
  fields("guildMasterAccountId", GuildMasterAccountId);
  fields("creationDateTimeInMillis", CreationDate);
  fields("guildLocationCode", LocationCode);
  fields("accountIdGuildRoleIds", Roles);
}

bool GuildProfileResponse::HasMember(int64_t account) const {
  // The master is compared apart, so he counts as a member even if the list of members leaves him
  // out.
  return account == GuildMasterAccountId || Engine::Contains(MembersAccountIds, account);
}

// The master comes first, then the members in the server's order: master 7 with members 8 and 9
// gives 7, 8, 9. Nothing removes duplicates, so a master who is also listed would appear twice.
std::vector<int64_t> GuildProfileResponse::AccountIds() const {
  // Without a guild the master's id means nothing and mustn't get into the list.
  if (!GuildId) return {};
  std::vector<int64_t> accounts = {GuildMasterAccountId};
  accounts.insert(accounts.end(), MembersAccountIds.begin(), MembersAccountIds.end());
  return accounts;
}

// --- The alliances of others

void GuildShortProfileBody::Describe(Engine::Fields& fields) { fields("accountIds", AccountIds); }

void GuildShortProfile::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId);
  fields("accountId", AccountId);
  fields("guildAlias", GuildAlias);
  fields("guildIconId", GuildIconId);
  fields("guildRoleId", GuildRoleId);
  fields("isGuildMaster", IsGuildMaster);
}

void GuildShortProfileResponse::Describe(Engine::Fields& fields) { fields("guilds", Guilds); }

// --- Roles

std::span<const EnumerationName> NamesOf(GuildPermission) {
  // Permissions travel as whole words, not as letters like the other enumerations here. The
  // numbers have to agree with the values of GuildPermission.
  static constexpr EnumerationName NAMES[] = {{0, "VIEW_GUILD_MEMBERS_PROFILE"},
                                              {1, "EDIT_GUILD_SETTINGS"},
                                              {2, "CHAT_WITHIN_GUILD"},
                                              {3, "VIEW_GUILD_MEMBERS_LIST"},
                                              {4, "PROMOTE_DEMOTE_OTHER_GUILD_MEMBERS"},
                                              {5, "REMOVE_PLAYER_FROM_GUILD"},
                                              {6, "ACCEPT_REFUSE_GUILD_JOIN_REQUESTS"},
                                              {7, "PROMOTE_OTHER_MEMBER_TO_LEADER"},
                                              {8, "DELETE_GUILD"},
                                              {9, "INVITE_PLAYERS_GUILD_OPEN_TO_ALL"},
                                              {10, "UPDATE_GUILD_BASIC_INFORMATION"},
                                              {11, "GIFTING_RESOURCES"},
                                              {12, "INVITE_PLAYERS_GUILD_INVITE_ONLY"},
                                              {13, "LEAVE_GUILD"},
                                              {14, "BAN_UNBAN_PLAYERS"}};
  return NAMES;
}

void GuildRole::Describe(Engine::Fields& fields) {
  // A general name for the id of a collection's element: here it is a role, in
  // GuildOnlineCollectionData a guild.
  fields("collectionWebResourceId", GuildRoleId);
  fields("permissions", Permissions);
  fields("roleName", RoleName);
  fields("roleHierarchyOrder", HierarchyOrder);
}

// Looks only at this role's own list. A higher place in the hierarchy grants nothing by itself.
bool GuildRole::Has(GuildPermission permission) const { return Engine::Contains(Permissions, permission); }

void GetGuildRolesResponse::Describe(Engine::Fields& fields) { fields("collectionData", Roles); }

// --- Alliances to join

void ActiveGuild::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId);
  fields("guildAlias", GuildAlias);
  fields("guildIconId", GuildIconId);
  fields("nbrMembers", MemberCount);
  fields("type", Type);
  fields("guildCreationDateMillis", CreationDate);
}

void BrowseActiveGuildResponse::Describe(Engine::Fields& fields) { fields("guilds", Guilds); }

void GetGuildOnlineStoragesBody::Describe(Engine::Fields& fields) {
  // The name is singular, but a list of guilds travels under it.
  fields("guildId", GuildIds);
  fields("key", Keys);
}

void GuildOnlineStorageData::Describe(Engine::Fields& fields) {
  fields("key", Key);
  fields("contentVersion", ContentVersion);
  fields("content", Content);
}

void GuildOnlineCollectionData::Describe(Engine::Fields& fields) {
  fields("collectionWebResourceId", GuildId);
  fields("storages", Storages);
}

void GetGuildOnlineStoragesResponse::Describe(Engine::Fields& fields) { fields("collectionData", Guilds); }

// --- Checks

namespace {

void ValidateProfileBody(const GuildProfileBody& body) {
  // An id of 0 counts as not given, and so does an empty alias.
  if (body.GuildId.value_or(0) == 0 && body.GuildAlias.value_or("").empty())
    throw Engine::FormatError("A valid guildId or exactGuildAlias must be provided.");
  // What is present is checked even when the other would do: a good id doesn't excuse a bad alias.
  if (body.GuildId) ValidateGuildId(*body.GuildId);
  if (body.GuildAlias) GuildTexts::ValidateAlias(*body.GuildAlias);
}

void ValidateProfile(const GuildProfileResponse& response) {
  // The server may answer with an id and still have no such guild. Such an answer shows by lacking
  // both the alias information and the alias. The text gives -1 when even the id is missing.
  if (!response.GuildId || (!response.Alias && response.GuildAlias.empty()))
    throw HttpResponseException(response, Orvex::Format("The guild with the id : {0}, doesn't exist.",
                                                        response.GuildId.value_or(-1)));
}

const Validator<GuildProfileBody> PROFILE_BODY(&ValidateProfileBody);
const Validator<GuildProfileResponse> PROFILE(&ValidateProfile);

// --- The kept answer follows some of what the player does. An answer that refuses changes nothing.

bool OnCreated(const Ptr<CreateGuildBody>& body, const Ptr<CreateGuildResponse>& answer, CacheEntry& entry) {
  const auto info = entry.Object.As<AccountGuildInfoResponse>();
  // With nothing kept there is nothing to amend. A refused founding must not put the player into a
  // guild.
  if (!info || answer->Failure) return false;
  info->GuildId = answer->GuildId;
  // The answer brings only the id, so the rest comes from what was asked for: the founder is
  // master, with the alias and icon of the body. The role id is set to 0.
  info->Info = GuildInfo{true, body->GuildAlias, body->GuildIconId, 0};
  return true;
}

bool OnEdited(const Ptr<EditGuildBody>& body, const Ptr<EditGuildResponse>& answer, CacheEntry& entry) {
  const auto info = entry.Object.As<AccountGuildInfoResponse>();
  // Info has to be there too, since a kept answer may say that the player has no guild.
  if (!info || answer->Failure || !info->Info) return false;
  // The kept info has no place for the description or the location, so only these two follow the
  // edit.
  info->Info->GuildAlias = body->GuildAlias;
  info->Info->GuildIconId = body->GuildIconId;
  return true;
}

// One function for quitting and deleting: both leave the player without a guild, and neither body
// is needed for that.
template <class Body, class Response>
bool OnLeft(const Ptr<Body>&, const Ptr<Response>& answer, CacheEntry& entry) {
  const auto info = entry.Object.As<AccountGuildInfoResponse>();
  if (!info || answer->Failure) return false;
  // The id and the info go together, or the kept answer would speak of a guild without a name.
  // Invitations and requests stay as they are.
  info->GuildId.reset();
  info->Info.reset();
  return true;
}

// What the alliance is called, and who else is in it, is known only to the server.
template <class Body, class Response>
bool OnJoined(const Ptr<Body>&, const Ptr<Response>& answer, CacheEntry& entry) {
  if (answer->Failure) return false;
  // Dropping the object rather than patching it leaves later reads nothing to return until a new
  // answer has been kept.
  entry.Object = nullptr;
  return true;
}

// Members come and go: it stands in for a moment only.
CachedObject ReadOwn(const Ptr<Engine::Object>&, CacheEntry& entry) {
  const Orvex::TimeSpan age = Orvex::DateTime::UtcNow() - entry.Timestamp;
  // At 60 seconds the answer still counts, at 61 it doesn't. The entry itself isn't touched, only
  // not handed out.
  return age <= Orvex::TimeSpan::FromMinutes(1) ? entry.Object : nullptr;
}

// --- The alliances of others are kept together. Answers that were given before stay as they are.

bool KeepShortProfiles(const Ptr<GuildShortProfileBody>& body, const Ptr<GuildShortProfileResponse>& answer,
                       CacheEntry& entry) {
  const auto known = entry.Object.As<GuildShortProfileResponse>();
  // Works on a copy, so answers already handed out don't change under their holders. If the entry
  // already holds this very answer, it starts empty, as otherwise the copy would bring in the same
  // guilds beforehand.
  const auto kept = known && known != answer ? Engine::New<GuildShortProfileResponse>(*known)
                                             : Engine::New<GuildShortProfileResponse>();
  // Whatever was known of the accounts asked for is replaced, even by nothing. With 1 and 2 kept,
  // a question for 2 and 3 that brings a guild only for 3 leaves 1 and 3: account 2 has left his.
  std::erase_if(kept->Guilds, [&body](const GuildShortProfile& guild) {
    return Engine::Contains(body->AccountIds, guild.AccountId);
  });
  kept->Guilds.insert(kept->Guilds.end(), answer->Guilds.begin(), answer->Guilds.end());
  // Accounts without a guild don't appear in Guilds. Remembering who was asked for tells "has
  // none" from "never asked"; in the example above Asked becomes 1, 2 and 3.
  kept->Asked.insert(body->AccountIds.begin(), body->AccountIds.end());
  entry.Object = kept;
  return true;
}

// Only when all of them are known.
CachedObject ReadShortProfiles(const Ptr<GuildShortProfileBody>& body, CacheEntry& entry) {
  const auto kept = entry.Object.As<GuildShortProfileResponse>();
  // Follows kept without a test, so it may only run after the check for null in the next line.
  const auto isKnown = [&kept](int64_t account) { return kept->Asked.contains(account); };
  // One unknown account is enough to give up the whole answer, as a partial one would make him
  // look like a player without a guild.
  if (!kept || !std::ranges::all_of(body->AccountIds, isKnown)) return nullptr;
  const auto answer = Engine::New<GuildShortProfileResponse>();
  // Hands out only the guilds of those asked for, in the order in which they were kept. Accounts
  // known to have none are left out, just as in the server's answer.
  std::ranges::copy_if(kept->Guilds, std::back_inserter(answer->Guilds), [&body](const auto& guild) {
    return Engine::Contains(body->AccountIds, guild.AccountId);
  });
  return answer;
}

// The kept types differ only in how long they last; scope and load condition are the same for all.
template <class T>
CacheableType WhileThrottled(Persistence persistence) {
  return CacheableType::Of<T>({persistence, Scope::User, LoadCondition::OnThrottled});
}

}  // namespace

CacheModule GuildCaches() {
  using Declaration = ObserverDeclaration;
  using Info = AccountGuildInfoResponse;
  using Others = GuildShortProfileResponse;
  // The first list holds the kept types, the second what reads and amends them. In each Write the
  // first type is the answer that arrives and the second the one whose entry it changes. So
  // KeepShortProfiles has the same type twice, while the others turn the answer to an action into
  // a change of the player's own info.
  return {
      {WhileThrottled<Info>(Persistence::Disk), WhileThrottled<GetGuildRolesResponse>(Persistence::Disk),
       WhileThrottled<Others>(Persistence::Session),
       WhileThrottled<BrowseActiveGuildResponse>(Persistence::Session)},
      {Declaration::Read<Info>(&ReadOwn), Declaration::Read<Others>(&ReadShortProfiles),
       Declaration::Write<Others, Others>(&KeepShortProfiles),
       Declaration::Write<CreateGuildResponse, Info>(&OnCreated),
       Declaration::Write<EditGuildResponse, Info>(&OnEdited),
       Declaration::Write<QuitGuildResponse, Info>(&OnLeft<NoBody, QuitGuildResponse>),
       Declaration::Write<DeleteGuildResponse, Info>(&OnLeft<DeleteGuildBody, DeleteGuildResponse>),
       Declaration::Write<QuitJoinGuildResponse, Info>(&OnJoined<QuitJoinGuildBody, QuitJoinGuildResponse>),
       Declaration::Write<AcceptGuildInviteResponse, Info>(
           &OnJoined<InvitationBody, AcceptGuildInviteResponse>)}};
}

// The key is made from the response type alone, so no role or guild has to be named.
void ForgetGuildRoles() {
  Provider::Resolve<CacheLibrary>()->ClearEntry(TypeCacheKey::Make<GetGuildRolesResponse>());
}
// For changes that none of the observers above follows: it drops the whole kept answer,
// invitations and requests included.
void ForgetOwnGuild() {
  Provider::Resolve<CacheLibrary>()->ClearEntry(TypeCacheKey::Make<AccountGuildInfoResponse>());
}

}  // namespace OrvexNet
