#include "backend/account_store.h"

#include "base/support/guid.h"
#include "base/support/hash_helper.h"
#include "base/values/numbers.h"
#include "engine/core/log.h"
#include "engine/fields/fields.h"
#include "engine/files/file.h"
#include "net/protocol/codec.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using Engine::Ptr;
using OrvexNet::SfcSerializer;

namespace {

std::string DigestOf(const std::string& text) {
  return Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, text));
}

std::string PathOfAccount(const std::string& id) { return "accounts/" + id; }

void Read(Account& account, const std::string& content) {
  const std::span bytes(reinterpret_cast<const uint8_t*>(content.data()), content.size());
  const auto fields = OrvexNet::SfcReader(bytes).ReadValue().ToMap();
  if (!fields) throw Engine::FormatError("It is empty.");
  account = {};
  SfcSerializer::InitializeObject(account, *fields);
  account.Saved = content;
}

}  // namespace

void Account::Describe(Engine::Fields& fields) {
  fields("id", Id);
  fields("visitor", VisitorName);
  fields("secret", VisitorSecretDigest);
  fields("sessions", SessionCount);
  fields("login", LastLogin);
  fields("device", LastDevice);
  fields("birth", BirthDate, Engine::Optional{});
  fields("state", State);
  fields("answers", Answers);
}

Ptr<Account> AccountStore::LogInVisitor(const std::string& name, const std::string& secret) {
  const std::string visitor = "visitors/" + DigestOf(name), digest = DigestOf(name + "\n" + secret);
  if (const std::optional<std::string> id = _folder.ReadIfThere(visitor)) {
    if (const Ptr<Account> known = Read(*id)) return known->VisitorSecretDigest == digest ? known : nullptr;
  }
  const auto account = Engine::New<Account>();
  const std::string id = FreeId();
  account->Id = *Orvex::ParseInteger(id);
  account->VisitorName = name;
  account->VisitorSecretDigest = digest;
  Save(*account);
  _folder.Write(visitor, id);
  return account;
}

// Nine digits that tell nobody how many players there are, and that two servers over one folder won't both
// give away.
std::string AccountStore::FreeId() const {
  std::string id;
  do {
    const auto random = std::hash<Orvex::Guid>()(Orvex::Guid::NewGuid());
    id = std::to_string(100'000'000 + random % 900'000'000);
  } while (_folder.Has(PathOfAccount(id)));
  return id;
}

// None when there is no such file, or none that can be used.
Ptr<Account> AccountStore::Read(const std::string& id) {
  const std::optional<std::string> content = _folder.ReadIfThere(PathOfAccount(id));
  if (!content) return nullptr;
  const auto account = Engine::New<Account>();
  try {
    ::Backend::Read(*account, *content);
    return account;
  } catch (const Engine::Error& error) {
    const std::string aside = Engine::SetFileAside(_folder.PathOf(PathOfAccount(id)));
    Engine::LogError("Backend", "A damaged account is now " + aside + ": " + error.what());
    return nullptr;
  }
}

void AccountStore::Change(Account& account, const std::function<void()>& change) {
  try {
    change();
    Save(account);
  } catch (...) {
    ::Backend::Read(account, std::string(account.Saved));
    throw;
  }
}

void AccountStore::Save(Account& account) {
  std::vector<uint8_t> bytes;
  OrvexNet::SfcWriter(bytes).WriteValue(SfcSerializer::ToMap(account));
  std::string content(bytes.begin(), bytes.end());
  if (content == account.Saved) return;
  Engine::WriteFileAtomically(_folder.PathOf(PathOfAccount(std::to_string(account.Id))), content,
                              Engine::Flush::Later);
  account.Saved = std::move(content);
}

}  // namespace Backend
