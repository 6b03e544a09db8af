#include "net/services/alliance_membership.h"

#include "net/runtime/account_information.h"
#include "net/services/refusals.h"

namespace OrvexNet {

using Engine::EnumerationName;
using Engine::Optional;

std::span<const EnumerationName> NamesOf(JoinGuildFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "g"}, {1, "o"}, {2, "x"}, {3, "j"}, {4, "b"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(QuitJoinGuildFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "m"}, {1, "n"}, {2, "j"}, {3, "h"},
                                              {4, "f"}, {5, "u"}, {6, "b"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(JoinGuildByTokenResponse::FailureReason) {
  static constexpr EnumerationName NAMES[] = {{0, "g"}, {1, "n"}, {2, "e"}, {3, "t"}, {4, "m"},
                                              {5, "j"}, {6, "h"}, {7, "f"}, {8, "u"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(QuitGuildFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "m"}, {1, "n"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(AcceptJoinFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "g"}, {1, "h"}, {2, "r"}, {3, "e"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(RefuseJoinFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "e"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(GuildInviteFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "o"}, {1, "e"}, {2, "x"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(SendGuildInviteByGamerIdResponse::FailureReason) {
  static constexpr EnumerationName NAMES[] = {{0, "o"}, {1, "e"}, {2, "x"}, {3, "b"}, {4, "f"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(AcceptGuildInviteFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "m"}, {1, "n"}, {2, "i"}, {3, "j"}, {4, "h"}, {5, "f"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(DeclineGuildInviteFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "i"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(GuildJoinShareableLinkResponse::FailureReason) {
  static constexpr EnumerationName NAMES[] = {{0, "g"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(ChangeGuildRoleFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "m"}, {1, "x"}, {2, "g"}, {3, "r"}, {4, "h"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(TransferGuildMastershipFailure) {
  static constexpr EnumerationName NAMES[] = {{0, "g"}, {1, "m"}, {2, "e"}};
  return NAMES;
}
std::span<const EnumerationName> NamesOf(RemoveGuildMemberResponse::FailureReason) {
  static constexpr EnumerationName NAMES[] = {{0, "m"}};
  return NAMES;
}

void GuildIdBody::Describe(Engine::Fields& fields) { fields("guildId", GuildId); }

void QuitJoinGuildBody::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId, Optional{});
  fields("exactGuildAlias", ExactGuildAlias, Optional{});
}

void JoinGuildByTokenBody::Describe(Engine::Fields& fields) { fields("token", Token); }
void JoinGuildByTokenResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
  fields("guildId", GuildId, Optional{});
}

void JoinRequestsBody::Describe(Engine::Fields& fields) { fields("accountIdSenders", AccountIdSenders); }
void AcceptJoinRequest::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
  fields("accountId", AccountId);
}
void AcceptJoinGuildResponse::Describe(Engine::Fields& fields) { fields("guildJoinRequests", Requests); }
void RefuseJoinRequest::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
  fields("accountId", AccountId);
}
void RefuseJoinGuildResponse::Describe(Engine::Fields& fields) { fields("guildJoinRequests", Requests); }

void GuildInviteBody::Describe(Engine::Fields& fields) { fields("accountIds", AccountIds); }
void GuildInviteEntry::Describe(Engine::Fields& fields) {
  fields("accountId", AccountId);
  fields("failureReasonCode", Failure, Optional{});
}
void GuildInviteResponse::Describe(Engine::Fields& fields) { fields("guildInvitations", Invitations); }

void SendGuildInviteByGamerIdBody::Describe(Engine::Fields& fields) { fields("gamerId", GamerId); }
void SendGuildInviteByGamerIdResponse::Describe(Engine::Fields& fields) {
  fields("accountId", AccountId, Optional{});
  fields("failureReasonCode", Failure, Optional{});
}

void InvitationBody::Describe(Engine::Fields& fields) {
  fields("accountIdSender", AccountIdSender);
  fields("guildId", GuildId);
}

void GuildJoinShareableLinkResponse::Describe(Engine::Fields& fields) {
  fields("dynamicLink", DynamicLink, Optional{});
  fields("failureReasonCode", Failure, Optional{});
}

DynamicLink DynamicLink::Parse(const std::string& link) {
  constexpr size_t PARTS = 5;
  const std::vector<std::string> parts = Orvex::Split(link, '/');
  if (parts.size() != PARTS) return {.Link = link};
  return {link, parts[2], parts[3], parts[4]};
}

void ChangeGuildRoleBody::Describe(Engine::Fields& fields) {
  fields("accountId", AccountId);
  fields("guildRoleId", GuildRoleId);
}

void TransferGuildMastershipBody::Describe(Engine::Fields& fields) { fields("accountId", AccountId); }

void RemoveGuildMemberBody::Describe(Engine::Fields& fields) { fields("accountIds", AccountIds); }
void RemoveGuildMemberResponse::Describe(Engine::Fields& fields) {
  fields("kickedAccountIds", KickedAccountIds);
  fields("notRemovedAccountIds", NotRemovedAccountIds);
  fields("failureReasonCode", Failure, Optional{});
}

// --- Checks

namespace {

void ValidateOther(int64_t account, const AccountInformation& own) {
  if (account == own.AccountId())
    throw Engine::FormatError("Given account Id cannot be the same as the current user's account Id.");
  if (account < 1) throw Engine::FormatError(Orvex::Format("Account Id {0} is invalid.", account));
}

void ValidateJoining(const QuitJoinGuildBody& body) {
  const bool hasAlias = !body.ExactGuildAlias.value_or("").empty();
  if (!body.GuildId && !hasAlias)
    throw Engine::FormatError("A valid guildId or exactGuildAlias must be provided.");
  if (body.GuildId && hasAlias)
    throw Engine::FormatError(Orvex::Format(
        "One and only one of these 2 parameters must be provided. guildId : {0}, exactGuildAlias : \"{1}\".",
        *body.GuildId, *body.ExactGuildAlias));
  if (body.GuildId) ValidateGuildId(*body.GuildId);
  if (body.ExactGuildAlias) GuildTexts::ValidateAlias(*body.ExactGuildAlias);
}

void ValidateToken(const JoinGuildByTokenBody& body) {
  if (body.Token.empty()) throw Engine::FormatError("Invalid guild Id token.");
}

void ValidateInvitation(const InvitationBody& body, AccountInformation& own) {
  ValidateOther(body.AccountIdSender, own);
  ValidateGuildId(body.GuildId);
}

const Validator<GuildIdBody> GUILD_ID([](const GuildIdBody& body) { ValidateGuildId(body.GuildId); });
const Validator<QuitJoinGuildBody> JOINING(&ValidateJoining);
const Validator<JoinGuildByTokenBody> TOKEN(&ValidateToken);
const Validator<InvitationBody, AccountInformation> INVITATION(&ValidateInvitation);
const Validator<TransferGuildMastershipBody, AccountInformation> TRANSFER(
    [](const TransferGuildMastershipBody& body, AccountInformation& own) {
      ValidateOther(body.AccountId, own);
    });

constexpr std::string_view NOT_ASKED[] = {
    "The caller is already in a guild.",
    "The requested guild has too many pending join requests and cannot receive any more.",
    "A guild with the given Id does not exist.", "The player has already sent a join request to this guild.",
    "The player is banned from this guild."};
constexpr std::string_view NOT_JOINED[] = {"IsGuildMaster",    "GuildNotFound", "JoinLimit", "GuildIsFull",
                                           "ConcurrentAccess", "ClosedGuild",   "Banned"};
constexpr std::string_view NOT_LEFT[] = {"IsNotAuthorized", "IsNotInGuild"};
constexpr std::string_view NOT_INVITED[] = {"OtherPlayerLimit", "NotInGuild", "AlreadyExist",
                                            "GamerIdNotFound", "BadGamerId"};
constexpr std::string_view NOT_ACCEPTED[] = {"IsNotAuthorized",    "GuildNotFound", "InvitationNotFound",
                                             "InvitedPlayerLimit", "GuildIsFull",   "ConcurrentAccess"};
constexpr std::string_view NOT_DECLINED[] = {"Invitation not found."};
constexpr std::string_view NOT_LINKED[] = {"Caller is not in a guild"};
constexpr std::string_view NOT_CHANGED[] = {"IsNotAuthorized", "UnknownRoleId", "UserNotInGuild",
                                            "SameRoleOrHigherHierarchy", "MemberHierarchyIsHigher"};
constexpr std::string_view NOT_TRANSFERRED[] = {
    "The account is not in the caller's guild.",
    "The caller is not the guild master or does not have the guild permission to do this action.",
    "The input account Id is the same as this caller's."};
constexpr std::string_view NOT_REMOVED[] = {
    "The caller does not have the permission to remove players from the guild."};

const Validator<JoinGuildResponse> ASKED(&Refuse<NOT_ASKED>);
const Validator<QuitJoinGuildResponse> JOINED(&Refuse<NOT_JOINED>);
const Validator<QuitGuildResponse> LEFT(&Refuse<NOT_LEFT>);
const Validator<SendGuildInviteByGamerIdResponse> INVITED(&Refuse<NOT_INVITED>);
const Validator<AcceptGuildInviteResponse> ACCEPTED(&Refuse<NOT_ACCEPTED>);
const Validator<DeclineGuildInviteResponse> DECLINED(&Refuse<NOT_DECLINED>);
const Validator<GuildJoinShareableLinkResponse> LINKED(&Refuse<NOT_LINKED>);
const Validator<ChangeGuildRoleResponse> CHANGED(&Refuse<NOT_CHANGED>);
const Validator<TransferGuildMastershipResponse> TRANSFERRED(&Refuse<NOT_TRANSFERRED>);
const Validator<RemoveGuildMemberResponse> REMOVED(&Refuse<NOT_REMOVED>);

}  // namespace

}  // namespace OrvexNet
