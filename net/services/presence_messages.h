// What the server for presence is asked, and what it tells.
#pragma once
#include <vector>

#include "net/protocol/sfc_request.h"

namespace OrvexNet {

// The status of players without a connection. The others are the game's own.
inline constexpr const char* PRESENCE_OFFLINE = "offline";

struct AccountStatus {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
  std::string Status;
};

// The player's own status. Also the client's sign of life.
class SetPresenceStatusResponse : public SfcResponse {};
class SetPresenceStatusRequest : public SfcRequestFor<SetPresenceStatusResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Status;
};

// Whom he watches from now on. At once, he is told of them all, and then of each change.
class SubscribeToUserStatusResponse : public SfcResponse {};
class SubscribeToUserStatusRequest : public SfcRequestFor<SubscribeToUserStatusResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
};

class PresenceStatusChangedEvent : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<AccountStatus> Statuses;
};

}  // namespace OrvexNet
