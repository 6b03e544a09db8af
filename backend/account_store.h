// The players' accounts, a file each. The files are the truth: what was saved survives the end of the
// process, also a sudden one, and nothing else is remembered here. Belongs to the server's thread.
#pragma once
#include <functional>
#include <string>

#include "engine/core/ptr.h"
#include "engine/files/folder.h"
#include "net/protocol/game_server_map.h"

namespace Backend {

struct Account {
  void Describe(Engine::Fields& fields);

  int64_t Id = 0;
  // The visitor's secret is kept as a digest only.
  std::string VisitorName, VisitorSecretDigest;
  int64_t SessionCount = 0;
  int64_t LastLogin = 0;  // milliseconds since 1970, as all times
  std::string LastDevice;
  std::optional<int64_t> BirthDate;
  // Everything else that commands keep, by keys of their own.
  OrvexNet::GameServerMap State;
  // What critical commands were answered, so that one that comes twice is applied once.
  OrvexNet::GameServerMap Answers;

  // Its file's content.
  std::string Saved;
};

class AccountStore {
 public:
  explicit AccountStore(Engine::Folder folder) : _folder(std::move(folder)) {}

  // A new name gets a new account. None when the name is taken and the secret is wrong.
  Engine::Ptr<Account> LogInVisitor(const std::string& name, const std::string& secret);
  // Changes an account and saves it. When the change throws, or the disk refuses, the account is as before.
  void Change(Account& account, const std::function<void()>& change);

 private:
  Engine::Ptr<Account> Read(const std::string& id);
  std::string FreeId() const;
  void Save(Account& account);

  Engine::Folder _folder;
};

}  // namespace Backend
