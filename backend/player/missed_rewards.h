// Rewards that the client has yet to confirm as seen. Whoever pays some that are shown at once keeps them here, and
// tells the client their id:
//
//   answer.Rewards = payout.Rewards();
//   answer.MissedRewardId = KeepUntilSeen(*session.Player, payout);   // "mrid"; empty when there is nothing to see
#pragma once
#include "backend/account.h"
#include "backend/rewards/payout.h"
#include "commands/rewards/missed_rewards.h"

namespace Backend {

struct UnseenRewards {
  static constexpr const char* KIND = "unseen rewards";
  static constexpr size_t MOST = 50;  // older ones are forgotten: they are his anyway
  void Describe(Engine::Fields& fields) {
    fields("next", NextId);
    Rewards.Describe(fields);
  }
  int64_t NextId = 100'000'000;  // all as long, so that their order is that of the texts
  Zal::MissedRewards Rewards;
};

std::string KeepUntilSeen(Account& player, const Payout& payout);

}  // namespace Backend
