#include "backend/battle/battle_ended.h"

#include <algorithm>

#include "backend/player/status.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"

namespace Backend {

Engine::Ptr<Zal::ArenaStaticData> ArenaOf(Account& player, const BattleEnded& battle) {
  const int32_t before = player.Get<Status>().Trophies - battle.Reward->TrophiesChanged;
  return Zal::DataManager::Instance().GetArenaDataByTrophies(before);
}

int32_t ChangeSoFar(const BattleEnded& battle, int64_t account) {
  const auto paid = std::ranges::find(battle.End->MatchRewards, account,
                                      [](const auto& reward) { return reward->AccountId; });
  return paid == battle.End->MatchRewards.end() ? 0 : (*paid)->TrophiesChanged;
}

}  // namespace Backend
