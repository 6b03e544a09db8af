// With what accounts can be reached: a visitor's name for each device, and the player's accounts at other services. Who says
// that he is somebody proves it with a secret, of which only the digest is kept.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "backend/framework/account.h"

namespace Backend {

// What a client says of itself.
struct Claim {
  std::string Service;  // such as VISITOR
  std::string Name;     // under which the service knows him
  std::string Secret;

  static constexpr const char* VISITOR = "visitor";
};

// What an account has, in the order in which it came.
struct Identities {
  struct One {
    void Describe(Engine::Fields& fields);
    std::string Service, Name;
  };
  static constexpr const char* KIND = "identities";
  void Describe(Engine::Fields& fields) { fields("all", All); }

  // None when the account can't be reached in this way.
  const One* Find(const std::string& service) const;

  std::vector<One> All;
};

enum class Standing { Unknown, Proved, Refused };
struct Judgement {
  Backend::Standing Standing = Backend::Standing::Unknown;
  int64_t Account = 0;  // when it is proved
};
Judgement Judge(World& world, const Claim& claim);

// A new identity gets a new account. None when the secret is wrong.
Engine::Ptr<Account> LogInWith(World& world, const Claim& claim);
// The claim must be unknown so far.
void AddIdentity(Account& player, const Claim& claim);
// Nobody can log in as him any more.
void RemoveIdentities(Account& player);

}  // namespace Backend
