// How players come into an alliance and leave it, and what its members may do with one another. GuildActions
// (social/alliance) asks for them; each answer names what went wrong, if anything.
#pragma once
#include "net/services/guild_records.h"

namespace OrvexNet {

// --- Joining an alliance: at once, if it is open, or by asking

struct GuildIdBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t GuildId = 0;
};

enum class JoinGuildFailure : int32_t {
  AlreadyInGuild,
  TooManyPendingRequests,
  GuildNotFound,
  RequestAlreadyExists,
  Banned
};
std::span<const Engine::EnumerationName> NamesOf(JoinGuildFailure);
struct JoinGuildResponse : GuildAnswer<JoinGuildFailure> {};
class JoinGuildRequest : public WebServiceCall<GuildIdBody, JoinGuildResponse> {
 public:
  JoinGuildRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "sendJoinGuildRequest") {}
};

struct QuitJoinGuildBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::optional<int64_t> GuildId;
  std::optional<std::string> ExactGuildAlias;  // one of the two
};
enum class QuitJoinGuildFailure : int32_t {
  IsGuildMaster,
  GuildNotFound,
  JoinLimit,
  GuildIsFull,
  ConcurrentAccess,
  ClosedGuild,
  Banned
};
std::span<const Engine::EnumerationName> NamesOf(QuitJoinGuildFailure);
struct QuitJoinGuildResponse : GuildAnswer<QuitJoinGuildFailure> {};
class QuitJoinGuildRequest : public WebServiceCall<QuitJoinGuildBody, QuitJoinGuildResponse> {
 public:
  QuitJoinGuildRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "quitJoinGuild") {}
};

struct JoinGuildByTokenBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string Token;  // of a link that a member has shared
};
struct JoinGuildByTokenResponse : Engine::Object {
  enum class FailureReason : int32_t {
    AlreadyInGuild,
    GuildNotFound,
    TokenHasExpired,
    BadFormatToken,
    IsGuildMaster,
    JoinLimitReached,
    GuildIsFull,
    ConcurrentAccess,
    TokenWasUsed
  };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
  std::optional<int64_t> GuildId;
};
std::span<const Engine::EnumerationName> NamesOf(JoinGuildByTokenResponse::FailureReason);
class JoinGuildByToken : public WebServiceCall<JoinGuildByTokenBody, JoinGuildByTokenResponse> {
 public:
  JoinGuildByToken() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "joinGuildByToken") {}
};

// --- Leaving it

enum class QuitGuildFailure : int32_t { IsNotAuthorized, IsNotInGuild };
std::span<const Engine::EnumerationName> NamesOf(QuitGuildFailure);
struct QuitGuildResponse : GuildAnswer<QuitGuildFailure> {};
class QuitGuildRequest : public WebServiceCall<NoBody, QuitGuildResponse> {
 public:
  QuitGuildRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "quitGuild") {}
};

// --- Answers to those who have asked

struct JoinRequestsBody : Engine::Object {
  static constexpr size_t MOST = 50;
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIdSenders;
};

enum class AcceptJoinFailure : int32_t { AlreadyInGuild, GuildFull, RequestNotFound, InternalError };
std::span<const Engine::EnumerationName> NamesOf(AcceptJoinFailure);
struct AcceptJoinRequest {
  void Describe(Engine::Fields& fields);
  std::optional<AcceptJoinFailure> Failure;
  int64_t AccountId = 0;
};
struct AcceptJoinGuildResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<AcceptJoinRequest> Requests;
};
class AcceptJoinGuildRequest : public WebServiceCall<JoinRequestsBody, AcceptJoinGuildResponse> {
 public:
  AcceptJoinGuildRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "acceptJoinGuildRequest") {}
};

enum class RefuseJoinFailure : int32_t { InternalError };
std::span<const Engine::EnumerationName> NamesOf(RefuseJoinFailure);
struct RefuseJoinRequest {
  void Describe(Engine::Fields& fields);
  std::optional<RefuseJoinFailure> Failure;
  int64_t AccountId = 0;
};
struct RefuseJoinGuildResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<RefuseJoinRequest> Requests;
};
class RefuseJoinGuildRequest : public WebServiceCall<JoinRequestsBody, RefuseJoinGuildResponse> {
 public:
  RefuseJoinGuildRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "refuseJoinGuildRequest") {}
};

// --- Inviting others, and what they answer

struct GuildInviteBody : Engine::Object {
  static constexpr size_t MOST = 50;
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
};
enum class GuildInviteFailure : int32_t { PendingInvitationLimit, ServerSideError, InvitationExistAlready };
std::span<const Engine::EnumerationName> NamesOf(GuildInviteFailure);
struct GuildInviteEntry {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
  std::optional<GuildInviteFailure> Failure;
};
struct GuildInviteResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<GuildInviteEntry> Invitations;
};
class SendGuildInviteRequest : public WebServiceCall<GuildInviteBody, GuildInviteResponse> {
 public:
  SendGuildInviteRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "sendGuildInvite") {}
};

struct SendGuildInviteByGamerIdBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string GamerId;
};
struct SendGuildInviteByGamerIdResponse : Engine::Object {
  enum class FailureReason : int32_t {
    OtherPlayerLimit,
    NotInGuild,
    AlreadyExist,
    GamerIdNotFound,
    BadGamerId
  };
  void Describe(Engine::Fields& fields) override;
  int64_t AccountId = 0;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(SendGuildInviteByGamerIdResponse::FailureReason);
class SendGuildInviteByGamerId
    : public WebServiceCall<SendGuildInviteByGamerIdBody, SendGuildInviteByGamerIdResponse> {
 public:
  SendGuildInviteByGamerId()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "sendGuildInviteByGamerId") {}
};

struct InvitationBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t AccountIdSender = 0;
  int64_t GuildId = 0;
};
enum class AcceptGuildInviteFailure : int32_t {
  IsNotAuthorized,
  GuildNotFound,
  InvitationNotFound,
  InvitedPlayerLimit,
  GuildIsFull,
  ConcurrentAccess
};
std::span<const Engine::EnumerationName> NamesOf(AcceptGuildInviteFailure);
struct AcceptGuildInviteResponse : GuildAnswer<AcceptGuildInviteFailure> {};
class AcceptGuildInviteRequest : public WebServiceCall<InvitationBody, AcceptGuildInviteResponse> {
 public:
  AcceptGuildInviteRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "acceptGuildInvite") {}
};

enum class DeclineGuildInviteFailure : int32_t { InvitationNotFound };
std::span<const Engine::EnumerationName> NamesOf(DeclineGuildInviteFailure);
struct DeclineGuildInviteResponse : GuildAnswer<DeclineGuildInviteFailure> {};
class DeclineGuildInviteRequest : public WebServiceCall<InvitationBody, DeclineGuildInviteResponse> {
 public:
  DeclineGuildInviteRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "declineGuildInvite") {}
};

struct GuildJoinShareableLinkResponse : Engine::Object {
  enum class FailureReason : int32_t { CallerNotInAGuild };
  void Describe(Engine::Fields& fields) override;
  std::string DynamicLink;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(GuildJoinShareableLinkResponse::FailureReason);
class GetGuildJoinShareableLink : public WebServiceCall<NoBody, GuildJoinShareableLinkResponse> {
 public:
  GetGuildJoinShareableLink()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildJoinShareableLink") {}
};

// A link that brings the player into the game, taken apart: SCHEME://HOST/ACTION/TOKEN.
struct DynamicLink {
  // Actions.
  static constexpr const char *JOIN_GUILD = "guildJoinByToken", *BECOME_FRIENDS = "friendRequestByToken";
  // Of another link only the whole.
  static DynamicLink Parse(const std::string& link);
  std::string Link, DeepLink, Action, Token;
};

// --- Higher and lower roles, and the end of a membership

struct ChangeGuildRoleBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t AccountId = 0;
  int64_t GuildRoleId = 0;
};
enum class ChangeGuildRoleFailure : int32_t {
  IsNotAuthorized,
  UnknownRoleId,
  UserNotInGuild,
  SameRoleOrHigherHierarchy,
  MemberHierarchyIsHigher
};
std::span<const Engine::EnumerationName> NamesOf(ChangeGuildRoleFailure);
struct ChangeGuildRoleResponse : GuildAnswer<ChangeGuildRoleFailure> {};
class ChangeGuildRoleRequest : public WebServiceCall<ChangeGuildRoleBody, ChangeGuildRoleResponse> {
 public:
  ChangeGuildRoleRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "changeRoleForPlayer") {}
};

struct TransferGuildMastershipBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t AccountId = 0;
};
enum class TransferGuildMastershipFailure : int32_t { PlayerNotInGuild, IsNotAuthorized, IsCallerAccountId };
std::span<const Engine::EnumerationName> NamesOf(TransferGuildMastershipFailure);
struct TransferGuildMastershipResponse : GuildAnswer<TransferGuildMastershipFailure> {};
class TransferGuildMastershipRequest
    : public WebServiceCall<TransferGuildMastershipBody, TransferGuildMastershipResponse> {
 public:
  TransferGuildMastershipRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "transferMastership") {}
};

struct RemoveGuildMemberBody : Engine::Object {
  static constexpr size_t MOST = 49;
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
};
struct RemoveGuildMemberResponse : Engine::Object {
  enum class FailureReason : int32_t { IsNotAuthorized };
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> KickedAccountIds, NotRemovedAccountIds;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(RemoveGuildMemberResponse::FailureReason);
class RemoveGuildMemberRequest : public WebServiceCall<RemoveGuildMemberBody, RemoveGuildMemberResponse> {
 public:
  RemoveGuildMemberRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "removeGuildMember") {}
};

}  // namespace OrvexNet
