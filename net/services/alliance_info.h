// What the web services tell of alliances, which their classes call guilds. GuildProvider (social/alliance) asks them for
// the game.
#pragma once
#include <set>

#include "net/runtime/cache_handler.h"
#include "net/services/guild_records.h"

namespace OrvexNet {

// --- The player's own alliance, and who wants whom in which one. All times are in milliseconds since 1970.

struct GuildInfo {
  void Describe(Engine::Fields& fields);
  bool IsGuildMaster = false;
  std::string GuildAlias;
  int64_t GuildIconId = 0;
  int64_t GuildRoleId = 0;
};
// Somebody wants the player in his alliance.
struct GuildInvitation {
  void Describe(Engine::Fields& fields);
  int64_t GuildId = 0;
  std::string GuildAlias;
  int64_t GuildIconId = 0;
  int64_t AccountIdSender = 0;
  int64_t ExpirationDate = 0, CreationDate = 0;
};
// Somebody wants to be in the player's.
struct JoinRequest {
  void Describe(Engine::Fields& fields);
  int64_t AccountIdSender = 0;
  int64_t ExpirationDate = 0, CreationDate = 0;
};
// What the player has asked for himself.
struct RequestSent {
  void Describe(Engine::Fields& fields);
  int64_t GuildId = 0;
  std::string GuildAlias;
  int64_t GuildIconId = 0;
  int64_t ExpirationDate = 0, CreationDate = 0;
};
struct AccountGuildInfoResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::optional<int64_t> GuildId;  // none for a player without an alliance
  std::optional<OrvexNet::GuildInfo> Info;
  std::vector<GuildInvitation> Invitations;
  std::vector<JoinRequest> JoinRequests;
  std::vector<RequestSent> SentRequests;
};
class GetAccountGuildInfoRequest : public WebServiceCall<NoBody, AccountGuildInfoResponse> {
 public:
  GetAccountGuildInfoRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "accountGuildInfo") {}
};

// --- One alliance, by its id, its name or a part of that

struct AliasInformation {
  enum class Status : int32_t { Validated, Pending, Refused, ModeratedByOstrel, Duplicate, ModeratedByWords };
  void Describe(Engine::Fields& fields);
  Status LastStatus = Status::Validated;  // of the name that its leader asked for last
  int32_t UpdatesRemaining = 0;
};
std::span<const Engine::EnumerationName> NamesOf(AliasInformation::Status);

struct AccountIdGuildRoleId {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
  int64_t GuildRoleId = 0;
};
struct GuildProfileBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::optional<int64_t> GuildId;
  std::optional<std::string> GuildAlias;
};
struct GuildProfileResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  // Whoever leads it is a member, too.
  bool HasMember(int64_t account) const;
  // The leader first.
  std::vector<int64_t> AccountIds() const;

  std::optional<int64_t> GuildId;
  GuildType Type = GuildType::Open;
  bool IsJoinRequestPending = false;
  std::string GuildAlias, GuildDescription;
  int64_t GuildIconId = 0;
  std::optional<AliasInformation> Alias;
  std::vector<int64_t> MembersAccountIds;  // without the leader
  int64_t GuildMasterAccountId = 0;
  int64_t CreationDate = 0;
  std::string LocationCode;  // three letters, or none
  std::vector<AccountIdGuildRoleId> Roles;
};
class GetGuildProfileRequest : public WebServiceCall<GuildProfileBody, GuildProfileResponse> {
 public:
  GetGuildProfileRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildProfile") {}
};

// --- The alliances of others. Who is in none has no entry.

struct GuildShortProfileBody : Engine::Object {
  static constexpr size_t MOST = 100;
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
};
struct GuildShortProfile {
  void Describe(Engine::Fields& fields);
  int64_t GuildId = 0;
  int64_t AccountId = 0;
  std::string GuildAlias;
  int64_t GuildIconId = 0;
  int64_t GuildRoleId = 0;
  bool IsGuildMaster = false;
};
struct GuildShortProfileResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<GuildShortProfile> Guilds;
  // Whom it is about, also those in no alliance. Only what the device keeps says it.
  std::set<int64_t> Asked;
};
class GetGuildShortProfileRequest : public WebServiceCall<GuildShortProfileBody, GuildShortProfileResponse> {
 public:
  GetGuildShortProfileRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildShortProfile") {}
};

// --- What members may do

enum class GuildPermission : int32_t {
  ViewGuildMembersProfile,
  EditGuildSettings,
  ChatWithinGuild,
  ViewGuildMembersList,
  PromoteDemoteOtherGuildMembers,
  RemovePlayerFromGuild,
  AcceptRefuseGuildJoinRequests,
  PromoteOtherMemberToLeader,
  DeleteGuild,
  InvitePlayersGuildOpenToAll,
  UpdateGuildBasicInformation,
  GiftingResources,
  InvitePlayersGuildInviteOnly,
  LeaveGuild,
  BanUnbanPlayers
};
std::span<const Engine::EnumerationName> NamesOf(GuildPermission);

struct GuildRole {
  void Describe(Engine::Fields& fields);
  bool Has(GuildPermission permission) const;

  int64_t GuildRoleId = 0;
  std::vector<GuildPermission> Permissions;
  std::string RoleName;
  int32_t HierarchyOrder = 0;  // the leader's is the lowest
};
struct GetGuildRolesResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<GuildRole> Roles;
};
class GetGuildRolesRequest : public WebServiceCall<NoBody, GetGuildRolesResponse> {
 public:
  GetGuildRolesRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildRoles") {}
};

// --- Alliances that a player may want to join, and what they are ordered by

struct ActiveGuild {
  void Describe(Engine::Fields& fields);
  int64_t GuildId = 0;
  std::string GuildAlias;
  int64_t GuildIconId = 0;
  int32_t MemberCount = 0;
  GuildType Type = GuildType::Open;
  int64_t CreationDate = 0;
};
struct BrowseActiveGuildResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<ActiveGuild> Guilds;
};
class BrowseActiveGuildRequest : public WebServiceCall<NoBody, BrowseActiveGuildResponse> {
 public:
  BrowseActiveGuildRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "browseActiveGuild") {}
};

struct GetGuildOnlineStoragesBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> GuildIds;
  std::vector<std::string> Keys;
};
struct GuildOnlineStorageData {
  void Describe(Engine::Fields& fields);
  std::string Key;
  int64_t ContentVersion = 0;
  std::map<std::string, std::string> Content;
};
struct GuildOnlineCollectionData {
  void Describe(Engine::Fields& fields);
  int64_t GuildId = 0;
  std::vector<GuildOnlineStorageData> Storages;
};
struct GetGuildOnlineStoragesResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<GuildOnlineCollectionData> Guilds;
};
class GetGuildOnlineStorages
    : public WebServiceCall<GetGuildOnlineStoragesBody, GetGuildOnlineStoragesResponse> {
 public:
  GetGuildOnlineStorages()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildOnlineStorages") {}
};

// Answers that stand in while the server asks for patience. Some of what the player does himself is worked into them; the rest,
// and what others do to his alliance, isn't known, so that his own stands in for a short time only.
CacheModule GuildCaches();
// The next time, they come from the server: while the game starts, rights must be those of today.
void ForgetGuildRoles();
// The same for the player's own alliance, after something that may have been done to it without an answer.
void ForgetOwnGuild();

}  // namespace OrvexNet
