// Since when, and from where, a player logs in. Every account has it.
#pragma once
#include <optional>
#include <string>

#include "engine/fields/fields.h"

namespace Backend {

class Account;
class World;

struct Login {
  static constexpr const char* KIND = "login";
  void Describe(Engine::Fields& fields);

  // Of accounts from before there were other identities (backend/accounts/identities.h). The secret is kept as a digest only.
  std::string VisitorName, VisitorSecretDigest;
  int64_t SessionCount = 0;
  int64_t LastLogin = 0;  // milliseconds since 1970, as all times
  int64_t LoginBefore = 0;
  std::string LastDevice;
  std::string Language;  // such as "en-US"
  // Of his client's analytics, which name it in each event (backend/web/collector.h).
  std::string AnalyticsSession;
  // By which the attribution service knows his device, when he may be known to it.
  std::string AttributionId;
  std::optional<int64_t> BirthDate;
};

// Whether he has said so, or his client for him. Then others don't read what he writes, and he asks nobody unknown to be
// his friend.
bool IsChild(const Account& player);

// Deeds: he has logged in, and when he did so before, or 0.
struct PlayerCame {
  int64_t LastLogin = 0;
};
// He is gone, or his connection is. He may be back in a moment.
struct PlayerLeft {};

}  // namespace Backend
