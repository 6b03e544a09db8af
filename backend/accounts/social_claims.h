// What the web services were told of players by social networks. The game server gets only an id for it, which counts once,
// and not for long.
#pragma once
#include <deque>
#include <string>
#include <utility>

#include "backend/accounts/identities.h"

namespace Backend {

class SocialClaims {
 public:
  // Answers the id.
  std::string Keep(Claim claim);
  // One without a name for an id that nobody has given, or that was used.
  Claim Take(const std::string& id);

 private:
  std::deque<std::pair<std::string, Claim>> _kept;
};

}  // namespace Backend
