/*
 * Names the fields of a player's login record, and wraps a visitor's name and secret into a claim
 * for LogInWith, whose account, or none, goes back to the caller as it is.
 */
#include "backend/player/login.h"

#include "backend/account.h"
#include "backend/player/identities.h"

namespace Backend {

void Login::Describe(Engine::Fields& fields) {
  fields("visitor", VisitorName, Engine::Optional{});
  fields("secret", VisitorSecretDigest, Engine::Optional{});
  fields("sessions", SessionCount);
  fields("login", LastLogin);
  fields("device", LastDevice);
  fields("language", Language, Engine::Optional{});
  fields("birth", BirthDate, Engine::Optional{});
  fields("analytics", AnalyticsSession, Engine::Optional{});
}

Engine::Ptr<Account> LogInVisitor(World& world, const std::string& name, const std::string& secret) {
  return LogInWith(world, {Claim::VISITOR, name, secret});
}

}  // namespace Backend
