#include "backend/accounts/social_claims.h"

#include <algorithm>

#include "base/support/guid.h"

namespace Backend {

std::string SocialClaims::Keep(Claim claim) {
  constexpr size_t MOST = 100;
  if (_kept.size() == MOST) _kept.pop_front();
  return _kept.emplace_back(Orvex::Guid::NewGuid().ToText(), std::move(claim)).first;
}

Claim SocialClaims::Take(const std::string& id) {
  const auto place = std::ranges::find(_kept, id, &std::pair<std::string, Claim>::first);
  if (place == _kept.end()) return {};
  Claim claim = std::move(place->second);
  _kept.erase(place);
  return claim;
}

}  // namespace Backend
