#include "backend/player/friendships.h"

#include <algorithm>

#include "engine/core/contains.h"

namespace Backend {

void Friendship::Describe(Engine::Fields& fields) {
  fields("account", Account);
  fields("status", Kind);
  fields("since", Since);
  fields("source", Source, Engine::Optional{});
}

bool Friendships::Has(int64_t account, Status status) const {
  return std::ranges::any_of(All, [&](const Friendship& known) {
    return known.Account == account && known.Kind == static_cast<int32_t>(status);
  });
}

bool Friendships::Knows(int64_t account) const {
  return Engine::Contains(All, account, &Friendship::Account);
}

void Friendships::Remove(int64_t account) {
  std::erase_if(All, [account](const Friendship& known) { return known.Account == account; });
}

void Friendships::ForgetOldRequests(int64_t now) {
  std::erase_if(All, [now](const Friendship& known) {
    return known.Kind != static_cast<int32_t>(Status::Confirmed) &&
           known.Since + OrvexNet::FriendEntry::TIME_TO_ANSWER <= now;
  });
}

void Friendships::Set(int64_t account, Status status, int64_t since, Source source) {
  Remove(account);
  All.push_back({account, static_cast<int32_t>(status), since, static_cast<int32_t>(source)});
}

}  // namespace Backend
