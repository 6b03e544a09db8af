// With what a player logs in, and since when. Every account has it.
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

  // The visitor's secret is kept as a digest only.
  std::string VisitorName, VisitorSecretDigest;
  int64_t SessionCount = 0;
  int64_t LastLogin = 0;  // milliseconds since 1970, as all times
  std::string LastDevice;
  std::string Language;  // such as "en-US"
  std::optional<int64_t> BirthDate;
};

// A deed: he is gone, or his connection is. He may be back in a moment.
struct PlayerLeft {};

// A new name gets a new account. None when the name is taken and the secret is wrong.
Engine::Ptr<Account> LogInVisitor(World& world, const std::string& name, const std::string& secret);

}  // namespace Backend
