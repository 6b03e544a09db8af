// The battle pass as the server keeps it for each player. Points reach it as the deed PassExperienceGained.
#pragma once
#include "backend/framework/account.h"
#include "backend/player/battle_pass_season.h"
#include "backend/rewards/payout.h"
#include "commands/battle_pass/battle_pass_save.h"

namespace Backend {

struct BattlePass : Zal::BattlePassSave {
  static constexpr const char* KIND = "battle pass";
  void Describe(Engine::Fields& fields) {
    fields("season", Season, Engine::Optional{});
    fields("begin", SeasonBegin, Engine::Optional{});
    fields("told", ToldStep, Engine::Optional{});
    BattlePassSave::Describe(fields);
  }
  std::string Season;  // the tracking id of its event; empty while none runs
  int64_t SeasonBegin = 0;
  int32_t ToldStep = -1;  // how far analytics know him to be; -1 before he has begun
};

// Those of earlier seasons. When a clock was wrong for a while, the present one is among them, with all that he has
// bought and reached.
struct OtherPasses {
  static constexpr const char* KIND = "other battle passes";
  static constexpr size_t MOST = 5;
  void Describe(Engine::Fields& fields) { fields("passes", BySeason); }
  void Keep(const BattlePass& pass);
  std::map<std::string, BattlePass> BySeason;
};

// His pass of the running season. When another one has ended, what he had reached of it and not collected is his, and is
// shown to him as a missed reward.
BattlePass& PassOf(Account& player);
// The rewards of a track that was paid for count as bought.
inline PayoutKind PayoutOf(Zal::PassTrack track) {
  return track == Zal::PassTrack::Paid ? PayoutKind::Purchase : PayoutKind::Play;
}

}  // namespace Backend
