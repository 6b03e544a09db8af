// Memberships: bought for real money, they last a month by the server's clock. What members get more of asks
// RunningGame::HasActiveSubscription, here as in the client.
#pragma once
#include "backend/framework/account.h"
#include "data/framework/running_game.h"

namespace Backend {

struct Membership {
  static constexpr const char* KIND = "membership";
  void Describe(Engine::Fields& fields) { fields("end", End); }
  int64_t End = 0;  // in milliseconds since 1970
};

// At the moment. The player's status says the same from then on.
bool IsMember(Account& player);
// For a month, or a month longer.
void BeginMembership(Account& player);

}  // namespace Backend
