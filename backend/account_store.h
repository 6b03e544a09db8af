// The players' accounts, a file each. What was saved survives the end of the process, also a sudden one.
// Belongs to the server's thread.
#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/files/folder.h"
#include "net/protocol/game_server_map.h"

namespace Backend {

using Fields = OrvexNet::GameServerMap;

struct Account {
  int64_t Id = 0;
  // Who the player says to be when there is no other sign-in. Of the secret, only a digest is kept.
  std::string VisitorName, VisitorSecretDigest;
  int64_t SessionCount = 0;
  int64_t LastLogin = 0;  // milliseconds since 1970
  // Everything else that commands keep, by keys of their own.
  Fields State;
  // The answers to critical commands by command and time stamp, so that one that comes twice is applied once.
  Fields AnsweredCommands;
};

class AccountStore {
 public:
  // Reads the accounts that the folder holds. A file that is damaged is set aside and reported.
  explicit AccountStore(const Engine::Folder& folder);

  // None when the name is taken by somebody with another secret. A new name gets a new account.
  Account* LogInVisitor(const std::string& name, const std::string& secret);
  // Writes an account that has changed. Throws FileError when the disk refuses.
  void Save(const Account& account);

 private:
  Engine::Folder _folder;
  std::map<int64_t, Account> _accounts;
  std::map<int64_t, std::string> _saved;
};

}  // namespace Backend
