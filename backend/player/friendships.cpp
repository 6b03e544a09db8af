/*
 * Keeps one player's side of his friendships, and counts the requests that he declined. Set
 * replaces the whole entry of an account, so it leaves one for each. Nothing here touches the
 * other player's record.
 */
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

void DeclinedAsker::Describe(Engine::Fields& fields) {
  fields("account", Account);
  fields("times", Times);
}

void Friendships::Describe(Engine::Fields& fields) {
  fields("all", All);
  fields("declined", Declined, Engine::Optional{});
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
    // Confirmed friends never grow old. If the time to answer were 500, a request from 1000 would
    // go at 1500 exactly.
    return known.Kind != static_cast<int32_t>(Status::Confirmed) &&
           known.Since + OrvexNet::FriendEntry::TIME_TO_ANSWER <= now;
  });
}

void Friendships::Set(int64_t account, Status status, int64_t since, Source source) {
  Remove(account);
  All.push_back({account, static_cast<int32_t>(status), since, static_cast<int32_t>(source)});
  // A request that comes in leaves the count standing, or asking again would wipe out earlier
  // refusals.
  if (status != Status::ReceivedPending)
    std::erase_if(Declined, [account](const DeclinedAsker& one) { return one.Account == account; });
}

void Friendships::Decline(int64_t account) {
  constexpr size_t MOST_KEPT = 200;
  DeclinedAsker asker{account, 0};
  const auto known = std::ranges::find(Declined, account, &DeclinedAsker::Account);
  if (known != Declined.end()) {
    asker = *known;
    Declined.erase(known);
  }
  asker.Times++;
  Declined.push_back(asker);
  // Decline puts an asker at the end each time, so the first is the one whose last refusal is
  // oldest. The 201st pushes him out, and his count is forgotten.
  if (Declined.size() > MOST_KEPT) Declined.erase(Declined.begin());
}

bool Friendships::MayBeAskedBy(int64_t account) const {
  constexpr int32_t MOST_TIMES = 2;
  const auto known = std::ranges::find(Declined, account, &DeclinedAsker::Account);
  // After one refusal he may ask again, after the second no more.
  return known == Declined.end() || known->Times < MOST_TIMES;
}

}  // namespace Backend
