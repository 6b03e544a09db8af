#include "backend/accounts/identities.h"

#include <algorithm>

#include "backend/accounts/beginning.h"
#include "backend/framework/login.h"
#include "base/support/guid.h"
#include "base/support/hash_helper.h"

namespace Backend {

namespace {

// Whose an identity is; its owner is the digest of its name.
struct Identity {
  static constexpr const char* KIND = "visitor";  // at first there were no others
  void Describe(Engine::Fields& fields) {
    fields("account", Account);
    fields("secret", SecretDigest, Engine::Optional{});
  }
  int64_t Account = 0;
  std::string SecretDigest;  // older ones have it with the account's login
};

std::string DigestOf(const std::string& text) {
  return Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, text));
}

std::string OwnerOf(const std::string& service, const std::string& name) {
  return DigestOf(service == Claim::VISITOR ? name : service + "\n" + name);
}

std::string DigestOfSecret(const Claim& claim) { return DigestOf(claim.Name + "\n" + claim.Secret); }

// Nine digits that tell nobody how many players there are.
int64_t FreeId(World& world) {
  while (true) {
    const int64_t id = 100'000'000 + std::hash<Orvex::Guid>()(Orvex::Guid::NewGuid()) % 900'000'000;
    if (!world.FindAccount(id)) return id;
  }
}

}  // namespace

void Identities::One::Describe(Engine::Fields& fields) {
  fields("service", Service);
  fields("name", Name);
}

const Identities::One* Identities::Find(const std::string& service) const {
  const auto place = std::ranges::find(All, service, &One::Service);
  return place == All.end() ? nullptr : &*place;
}

Judgement Judge(World& world, const Claim& claim) {
  const Identity* const known = world.States.Find<Identity>(OwnerOf(claim.Service, claim.Name));
  const Engine::Ptr<Account> account = known ? world.FindAccount(known->Account) : nullptr;
  if (!account) return {};
  const std::string& digest =
      known->SecretDigest.empty() ? account->Get<Login>().VisitorSecretDigest : known->SecretDigest;
  if (digest != DigestOfSecret(claim)) return {Standing::Refused};
  return {Standing::Proved, account->Id};
}

void AddIdentity(Account& player, const Claim& claim) {
  Identity& identity = player.World.States.Get<Identity>(OwnerOf(claim.Service, claim.Name));
  identity.Account = player.Id;
  identity.SecretDigest = DigestOfSecret(claim);
  player.Get<Identities>().All.push_back({claim.Service, claim.Name});
}

Engine::Ptr<Account> LogInWith(World& world, const Claim& claim) {
  const Judgement judgement = Judge(world, claim);
  if (judgement.Standing == Standing::Refused) return nullptr;
  if (judgement.Standing == Standing::Proved) return world.FindAccount(judgement.Account);
  const auto account = Engine::New<Account>(world, FreeId(world));
  account->Get<Login>();
  AddIdentity(*account, claim);
  Begin(*account, world.NewPlayers);
  return account;
}

void RemoveIdentities(Account& player) {
  const std::string& older = player.Get<Login>().VisitorName;
  if (!older.empty()) player.World.States.Remove<Identity>(OwnerOf(Claim::VISITOR, older));
  for (const auto& one : std::exchange(player.Get<Identities>().All, {}))
    player.World.States.Remove<Identity>(OwnerOf(one.Service, one.Name));
}

}  // namespace Backend
