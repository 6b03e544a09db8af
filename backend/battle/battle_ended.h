// A deed (backend/framework/deeds.h): a player's battle is over. Whoever keeps what it means for him, such as the
// campaign or the season, hears it here, pays him, and adds to what he is told of the end:
//
//   deeds.On<BattleEnded>([](Account& player, const BattleEnded& battle) {
//     if (battle.IsWon && battle.Mode == GameMode::Campaign) battle.Pay->Give(…);
//   });
#pragma once
#include "backend/rewards/payout.h"
#include "battle/model/match_ended.h"
#include "data/records/battles/game_mode.h"

namespace Backend {

class Match;

struct BattleEnded {
  const Backend::Match& Match;
  Zal::GameMode Mode;  // a season's battles are the arena's
  int32_t Side;
  bool IsWon;
  bool IsDraw;
  int32_t Defeated;  // creatures of the other side
  Payout* Pay;
  Zal::MatchUpdate_MatchEnded* End;
  Zal::MatchReward* Reward;  // his entry in it
};

// The one in which he fought, whether the battle has changed his trophies already or not. Only for battles of the arena and
// of brawls: elsewhere the reward counts other points.
Engine::Ptr<Zal::ArenaStaticData> ArenaOf(Account& player, const BattleEnded& battle);
// By how much the battle has changed the trophies or medals of this account so far: who is paid first has his before others.
int32_t ChangeSoFar(const BattleEnded& battle, int64_t account);

}  // namespace Backend
