#include "backend/player/login.h"

#include "backend/account.h"
#include "backend/player/beginning.h"
#include "base/support/guid.h"
#include "base/support/hash_helper.h"

namespace Backend {

namespace {

// Whose account a visitor's name leads to; its owner is the digest of the name.
struct Visitor {
  static constexpr const char* KIND = "visitor";
  void Describe(Engine::Fields& fields) { fields("account", Account); }
  int64_t Account = 0;
};

std::string DigestOf(const std::string& text) {
  return Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, text));
}

// Nine digits that tell nobody how many players there are.
int64_t FreeId(World& world) {
  while (true) {
    const int64_t id = 100'000'000 + std::hash<Orvex::Guid>()(Orvex::Guid::NewGuid()) % 900'000'000;
    if (!world.FindAccount(id)) return id;
  }
}

}  // namespace

void Login::Describe(Engine::Fields& fields) {
  fields("visitor", VisitorName);
  fields("secret", VisitorSecretDigest);
  fields("sessions", SessionCount);
  fields("login", LastLogin);
  fields("device", LastDevice);
  fields("language", Language, Engine::Optional{});
  fields("birth", BirthDate, Engine::Optional{});
}

Engine::Ptr<Account> LogInVisitor(World& world, const std::string& name, const std::string& secret) {
  Visitor& visitor = world.States.Get<Visitor>(DigestOf(name));
  const std::string digest = DigestOf(name + "\n" + secret);
  if (const Engine::Ptr<Account> known = world.FindAccount(visitor.Account))
    return known->Get<Login>().VisitorSecretDigest == digest ? known : nullptr;
  visitor.Account = FreeId(world);
  const auto account = Engine::New<Account>(world, visitor.Account);
  Login& login = account->Get<Login>();
  login.VisitorName = name;
  login.VisitorSecretDigest = digest;
  Begin(*account, world.NewPlayers);
  return account;
}

}  // namespace Backend
