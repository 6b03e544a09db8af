// What the web services were told of players by social networks. The game server gets only an id for it, which counts once,
// while it is among the latest. An account that has used it may do so again, since the answer may have been lost.
#pragma once
#include <deque>
#include <optional>
#include <string>

#include "backend/accounts/identities.h"

namespace Backend {

class SocialClaims {
 public:
  // Answers the id.
  std::string Keep(Claim claim);
  // One without a name for an id that nobody has given, or that somebody else has used. account: 0 for who is about to log in.
  Claim Take(const std::string& id, int64_t account);

 private:
  struct One {
    std::string Id;
    Backend::Claim Claim;
    std::optional<int64_t> UsedBy = {};
  };
  std::deque<One> _kept;
};

}  // namespace Backend
