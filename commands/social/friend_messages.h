// What the server tells players of their friends (notification_provider.h).
#pragma once
#include "engine/core/object.h"
#include "engine/fields/fields.h"

namespace Zal {

// Somebody wants to be the player's friend.
class FriendRequestReceived : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "friend";
  static constexpr const char* ACTION = "1";
  void Describe(Engine::Fields& fields) override;
  int64_t Account() const;
  int64_t Time() const;                    // in milliseconds since 1970
  std::string AccountIdSender, Timestamp;  // numbers
};

// Somebody is the player's friend now: he has accepted what the player asked, or has come by his link.
class FriendRequestAccepted : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "friend";
  static constexpr const char* ACTION = "2";
  void Describe(Engine::Fields& fields) override;
  int64_t Account() const;
  std::string AccountIdInvited, Timestamp;  // numbers
};

// A friend wants to fight the player.
class FriendlyBattleRequest : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "friend";
  static constexpr const char* ACTION = "3";
  void Describe(Engine::Fields& fields) override;
  int64_t Account() const;
  std::string AccountIdSender, Timestamp;  // numbers
};

// A friend can't fight, or doesn't want to, or not any more, whoever of the two has asked.
class FriendlyBattleRequestRefusal : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "friend";
  static constexpr const char* ACTION = "4";
  void Describe(Engine::Fields& fields) override;
  int64_t Account() const;
  std::string InvitedAccountId, Timestamp;  // numbers
};

// Somebody is no friend any more, or doesn't want to become one. The player isn't told so, but no longer sees him among
// his own.
class FriendshipEnded : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "friend";
  static constexpr const char* ACTION = "5";
  void Describe(Engine::Fields& fields) override;
  std::string AccountId;  // a number
};

}  // namespace Zal
