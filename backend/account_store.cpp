#include "backend/account_store.h"

#include "base/support/hash_helper.h"
#include "engine/core/log.h"
#include "engine/files/file.h"
#include "net/protocol/codec.h"

namespace Backend {

namespace {

constexpr int64_t FIRST_ID = 1001;

std::string DigestOf(const std::string& name, const std::string& secret) {
  return Orvex::HashHelper::ConvertToString(
      Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, name + "\n" + secret));
}

std::string Encode(const Account& account) {
  const Fields fields{{"id", account.Id},
                      {"name", account.VisitorName},
                      {"secret", account.VisitorSecretDigest},
                      {"sessions", account.SessionCount},
                      {"login", account.LastLogin},
                      {"state", Engine::New<Fields>(account.State)},
                      {"answered", Engine::New<Fields>(account.AnsweredCommands)}};
  std::vector<uint8_t> bytes;
  OrvexNet::SfcWriter(bytes).WriteValue(Engine::New<Fields>(fields));
  return {bytes.begin(), bytes.end()};
}

Account Decode(const std::string& content) {
  const std::span bytes(reinterpret_cast<const uint8_t*>(content.data()), content.size());
  const Engine::Ptr<Fields> fields = OrvexNet::SfcReader(bytes).ReadValue().ToMap();
  Account account;
  account.Id = fields->Get<int64_t>("id");
  account.VisitorName = fields->Get<std::string>("name");
  account.VisitorSecretDigest = fields->Get<std::string>("secret");
  account.SessionCount = fields->Get<int64_t>("sessions");
  account.LastLogin = fields->Get<int64_t>("login");
  account.State = *fields->Get<Engine::Ptr<Fields>>("state");
  account.AnsweredCommands = *fields->Get<Engine::Ptr<Fields>>("answered");
  return account;
}

}  // namespace

AccountStore::AccountStore(const Engine::Folder& folder) : _folder(folder) {
  for (const std::string& file : _folder.List()) {
    try {
      Account account = Decode(_folder.Read(file));
      const int64_t id = account.Id;
      _saved[id] = Encode(account);
      _accounts[id] = std::move(account);
    } catch (const Engine::Error& error) {
      const std::string aside = Engine::SetFileAside(_folder.PathOf(file));
      Engine::LogError("Backend", "A damaged account is now " + aside + ": " + error.what());
    }
  }
}

Account* AccountStore::LogInVisitor(const std::string& name, const std::string& secret) {
  const std::string digest = DigestOf(name, secret);
  for (auto& [_, account] : _accounts) {
    if (account.VisitorName == name) return account.VisitorSecretDigest == digest ? &account : nullptr;
  }
  const int64_t id = _accounts.empty() ? FIRST_ID : _accounts.rbegin()->first + 1;
  Account& account = _accounts[id];
  account.Id = id;
  account.VisitorName = name;
  account.VisitorSecretDigest = digest;
  return &account;
}

void AccountStore::Save(const Account& account) {
  std::string content = Encode(account);
  std::string& saved = _saved[account.Id];
  if (content == saved) return;
  _folder.Write(std::to_string(account.Id), content);
  saved = std::move(content);
}

}  // namespace Backend
