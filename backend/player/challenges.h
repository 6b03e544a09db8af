// How far a player is in the challenges of the towers on the map, and what their battles make of that.
#pragma once
#include "backend/framework/account.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/pve_challenge_progression.h"

namespace Backend {

struct Challenges {
  static constexpr const char* KIND = "challenges";
  void Describe(Engine::Fields& fields) { fields("progress", Progress); }

  // By the ids under which the map offers them.
  Orvex::Dictionary<std::string, Zal::PVEChallengeProgression> Progress;
  Zal::PVEChallengeProgression& Of(const std::string& id);
};

// The player's. Ordinary towers begin anew on the day after the last battle, but what he has paid for stays until he has
// won or lost.
Zal::PVEChallengeProgression& ProgressOf(Account& player, const std::string& id);

// Towers of a live event go by the event's id, and whoever fights there when it ends can finish his battle. The second one
// refuses what the map doesn't offer. Both go by the data of the player whose command it is.
Engine::Ptr<Zal::IPveChallengeData> FindChallenge(World& world, const std::string& id);  // or none
Engine::Ptr<Zal::IPveChallengeData> ChallengeOf(World& world, const std::string& id);

// The battle that the player can fight there now. Refuses one that he hasn't paid for, has lost too often, or has won.
Engine::Ptr<Zal::IPveBattleData> NextBattleOf(Account& player, const std::string& id);

// Counts a battle that is over, and lets the tower rest. Answers what a victory brings.
std::vector<Engine::Ptr<Zal::RewardData>> EndBattleOf(Account& player, const std::string& id, int64_t timerId,
                                                      bool isWon);

}  // namespace Backend
