#include "commands/social/friend_messages.h"

#include <charconv>

namespace Zal {

namespace {

// 0 for what is no number.
int64_t ToAccount(const std::string& text) {
  int64_t account = 0;
  std::from_chars(text.data(), text.data() + text.size(), account);
  return account;
}

}  // namespace

void FriendRequestReceived::Describe(Engine::Fields& fields) {
  fields("accountIdSender", AccountIdSender);
  fields("timestamp", Timestamp);
}
int64_t FriendRequestReceived::Account() const { return ToAccount(AccountIdSender); }

void FriendRequestAccepted::Describe(Engine::Fields& fields) {
  fields("accountIdInvited", AccountIdInvited);
  fields("timestamp", Timestamp);
}
int64_t FriendRequestAccepted::Account() const { return ToAccount(AccountIdInvited); }

void FriendlyBattleRequest::Describe(Engine::Fields& fields) {
  fields("accountIdSender", AccountIdSender);
  fields("timestamp", Timestamp);
}
int64_t FriendlyBattleRequest::Account() const { return ToAccount(AccountIdSender); }

void FriendlyBattleRequestRefusal::Describe(Engine::Fields& fields) {
  fields("invitedAccountId", InvitedAccountId);
  fields("timestamp", Timestamp);
}
int64_t FriendlyBattleRequestRefusal::Account() const { return ToAccount(InvitedAccountId); }

void FriendshipEnded::Describe(Engine::Fields& fields) { fields("accountId", AccountId); }

}  // namespace Zal
