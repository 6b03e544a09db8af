// Whose game doesn't know what his other device has done since. One whose player logs in looks for that itself, but one whose
// session came back unseen goes on with what it knew: it is told to load itself anew.
#pragma once
#include <set>
#include <string>

#include "backend/framework/session.h"

namespace Backend {

class MissedProgress {
 public:
  // He has logged in on another device than last time.
  void Begin(int64_t account) { _accounts.insert(account); }
  // The game does more than to come back: it asks with what the account is reached.
  void End(int64_t account) { _accounts.erase(account); }
  // Before anything that a client asks.
  void TellBefore(Session& session, const std::string& command, const GameServerMap& request) const;

 private:
  std::set<int64_t> _accounts;
};

}  // namespace Backend
