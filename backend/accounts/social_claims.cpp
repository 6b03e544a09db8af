#include "backend/accounts/social_claims.h"

#include <algorithm>

#include "base/support/guid.h"

namespace Backend {

std::string SocialClaims::Keep(Claim claim) {
  constexpr size_t MOST = 100;
  if (_kept.size() == MOST) _kept.pop_front();
  return _kept.emplace_back(One{Orvex::Guid::NewGuid().ToText(), std::move(claim)}).Id;
}

Claim SocialClaims::Take(const std::string& id, int64_t account) {
  const auto place = std::ranges::find(_kept, id, &One::Id);
  if (place == _kept.end()) return {};
  const bool isHis = !place->UsedBy || (account != 0 && place->UsedBy == account);
  if (!isHis) return {};
  place->UsedBy = account;
  return place->Claim;
}

}  // namespace Backend
