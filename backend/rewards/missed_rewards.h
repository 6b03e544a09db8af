// Rewards that the client has yet to confirm as seen. Payout::Tell keeps them here.
#pragma once
#include "backend/framework/account.h"
#include "backend/rewards/payout.h"
#include "commands/rewards/missed_rewards.h"

namespace Backend {

struct UnseenRewards {
  static constexpr const char* KIND = "unseen rewards";
  static constexpr size_t MOST = 50;  // older ones are forgotten: they are his anyway
  void Describe(Engine::Fields& fields) {
    fields("next", NextId);
    fields("season", Season, Engine::Optional{});
    Rewards.Describe(fields);
  }
  // Without what he got for a battle pass that is over.
  static UnseenRewards& Of(Account& player);

  int64_t NextId = 100'000'000;  // all as long, so that their order is that of the texts
  std::string Season;            // of the battle pass's points and passes among them
  Zal::MissedRewards Rewards;
};

// Answers their id; an empty one when there is nothing to see.
std::string KeepUntilSeen(Account& player, const Payout& payout);
// A battle pass that was bought elsewhere, by the item's GUID: with what else the order brought, under that one's id.
std::string KeepPassUntilSeen(Account& player, const std::string& item, std::string id);

}  // namespace Backend
