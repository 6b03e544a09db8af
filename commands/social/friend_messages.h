// What players hear of friends, whom the server tells it (notification_provider.h).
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
  std::string AccountIdSender, Timestamp;  // numbers
};

// Somebody has accepted what the player asked.
class FriendRequestAccepted : public Engine::Object {
 public:
  static constexpr const char* FEATURE = "friend";
  static constexpr const char* ACTION = "2";
  void Describe(Engine::Fields& fields) override;
  int64_t Account() const;
  std::string AccountIdInvited, Timestamp;  // numbers
};

}  // namespace Zal
