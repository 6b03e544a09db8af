#include "commands/social/friend_messages.h"

#include "base/values/numbers.h"

namespace Zal {

namespace {

// 0 for what is no number.
int64_t ToNumber(const std::string& text) { return Orvex::ParseInteger(text).value_or(0); }

}  // namespace

void FriendRequestReceived::Describe(Engine::Fields& fields) {
  fields("accountIdSender", AccountIdSender);
  fields("timestamp", Timestamp);
}
int64_t FriendRequestReceived::Account() const { return ToNumber(AccountIdSender); }
int64_t FriendRequestReceived::Time() const { return ToNumber(Timestamp); }

void FriendRequestAccepted::Describe(Engine::Fields& fields) {
  fields("accountIdInvited", AccountIdInvited);
  fields("timestamp", Timestamp);
}
int64_t FriendRequestAccepted::Account() const { return ToNumber(AccountIdInvited); }

void FriendlyBattleRequest::Describe(Engine::Fields& fields) {
  fields("accountIdSender", AccountIdSender);
  fields("timestamp", Timestamp);
}
int64_t FriendlyBattleRequest::Account() const { return ToNumber(AccountIdSender); }

void FriendlyBattleRequestRefusal::Describe(Engine::Fields& fields) {
  fields("invitedAccountId", InvitedAccountId);
  fields("timestamp", Timestamp);
}
int64_t FriendlyBattleRequestRefusal::Account() const { return ToNumber(InvitedAccountId); }

void FriendshipEnded::Describe(Engine::Fields& fields) { fields("accountId", AccountId); }

}  // namespace Zal
