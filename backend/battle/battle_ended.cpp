#include "backend/battle/battle_ended.h"

#include "backend/player/status.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"

namespace Backend {

Engine::Ptr<Zal::ArenaStaticData> ArenaOf(Account& player, const BattleEnded& battle) {
  const int32_t before = player.Get<Status>().Trophies - battle.Reward->TrophiesChanged;
  return Zal::DataManager::Instance().GetArenaDataByTrophies(before);
}

}  // namespace Backend
