// Where the data manager finds the arena of a player, the rules of a game mode, and what else decides which
// battles there are.
#include <algorithm>
#include <limits>

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/day_night_arena.h"
#include "data/records/battles/game_mode.h"
#include "data/records/creatures/daily_rarity_limiter_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_node_data.h"
#include "data/records/map/location_zone.h"
#include "data/records/settings/game_mode_static_data.h"
#include "data/records/settings/geoloc_arena_data.h"

namespace Zal {

// --- Arenas

Ptr<ArenaBasicStaticData> DataManager::GetArenaData(int32_t arenaId) {
  for (const auto& [_, arena] : Data.ArenaStaticData.Dictionary()) {
    if (arena->TypeId == arenaId) return arena;
  }
  return nullptr;
}

std::vector<Ptr<ArenaStaticData>> DataManager::GetAllArenaStaticDatas() {
  std::vector<Ptr<ArenaStaticData>> arenas;
  for (const auto& [_, arena] : Data.ArenaStaticData.Dictionary()) {
    if (typeid(*arena) == typeid(ArenaStaticData)) arenas.push_back(arena.As<ArenaStaticData>());
  }
  return arenas;
}

Ptr<ArenaStaticData> DataManager::GetEliteArena() {
  const Ptr<BattleConfiguration> battles = Data.BattleConfiguration.Get();
  return battles ? battles->EliteArena.GetNoWarning() : nullptr;
}

Ptr<ArenaStaticData> DataManager::GetArenaDataByTrophies(int64_t trophies) {
  const Ptr<ArenaStaticData> elite = GetEliteArena();
  Ptr<ArenaStaticData> highest;
  for (const auto& arena : GetAllArenaStaticDatas()) {
    if (elite && arena->TypeId == elite->TypeId) continue;
    if (arena->TypeId < (highest ? highest->TypeId : 0)) continue;
    if (arena->TrophiesNeeded <= trophies) highest = arena;
  }
  return highest;
}

Ptr<ArenaStaticData> DataManager::GetArenaDataByTrophiesAndRank(int64_t trophies, int64_t rank) {
  const Ptr<ArenaStaticData> elite = GetEliteArena();
  const bool isElite =
      elite && trophies >= elite->TrophiesNeeded && rank <= Data.BattleConfiguration->EliteArenaPlayerCount;
  return isElite ? elite : GetArenaDataByTrophies(trophies);
}

bool DataManager::MeetsEliteArenaRequirements(int64_t trophies, int64_t rank) {
  const Ptr<ArenaStaticData> elite = GetEliteArena();
  return elite && rank > 0 && GetArenaDataByTrophiesAndRank(trophies, rank) == elite;
}

Ptr<ArenaStaticData> DataManager::GetMyAccountCurrentArenaData() {
  const RunningGame& game = RunningGame::Current();
  return GetMyAccountCurrentArenaData(game.CurrentTrophies(), game.SeasonalRank());
}

Ptr<ArenaStaticData> DataManager::GetMyAccountCurrentArenaData(int64_t trophies, int64_t rank) {
  const bool isElite =
      RunningGame::Current().IsSubscribedToEliteArena() && MeetsEliteArenaRequirements(trophies, rank);
  return isElite ? GetEliteArena() : GetArenaDataByTrophies(trophies);
}

Ptr<ArenaStaticData> DataManager::GetCurrentFloorArenaData() {
  const Ptr<ArenaStaticData> current = GetMyAccountCurrentArenaData();
  std::vector<Ptr<ArenaStaticData>> arenas = GetAllArenaStaticDatas();
  if (arenas.empty()) return nullptr;
  if (!current) return arenas.back();
  std::ranges::stable_sort(arenas, std::greater(), [](const auto& arena) { return arena->TypeId; });
  const auto floor = std::ranges::find_if(
      arenas, [&](const auto& arena) { return arena->HasFloor && arena->TypeId <= current->TypeId; });
  return floor == arenas.end() ? arenas.back() : *floor;
}

Ptr<ArenaStaticData> DataManager::GetNextArenaData(int32_t fromArenaId, int32_t direction) {
  if (direction == 0) {
    LogWrapper::LogWarning(
        "GetNextArenaData was used with a direction of 0. Use GetArenaData directly instead.");
    return GetArenaData(fromArenaId).As<ArenaStaticData>();
  }
  std::vector<Ptr<ArenaStaticData>> arenas = GetAllArenaStaticDatas();
  std::ranges::stable_sort(arenas, {}, [](const auto& arena) { return arena->TrophiesNeeded; });
  int64_t place = 0;
  for (size_t i = 0; i < arenas.size(); i++) {
    if (arenas[i]->TypeId == fromArenaId) place = static_cast<int64_t>(i);
  }
  place += direction > 0 ? 1 : -1;
  return place >= 0 && place < std::ssize(arenas) ? arenas[place] : nullptr;
}

bool DataManager::IsInHighestSeasonalArena(int64_t trophies) {
  const Ptr<ArenaStaticData> current = GetArenaDataByTrophies(trophies);
  const Ptr<ArenaStaticData> elite = GetEliteArena();
  return current && std::ranges::none_of(GetAllArenaStaticDatas(), [&](const Ptr<ArenaStaticData>& arena) {
           return arena->TypeId > current->TypeId && !(elite && arena->TypeId == elite->TypeId);
         });
}

Ptr<ArenaBasicStaticData> DataManager::GetTournamentUnlockArenaData() {
  const Ptr<UnlockableConfiguration> unlocks = Data.UnlockableConfig.Get();
  return unlocks ? GetArenaData(unlocks->GetUnlockableRequiredLevel(Unlockable::Tournament)) : nullptr;
}

namespace {

template <class Configuration, class Arena>
Ptr<Arena> FirstArena(const Ptr<Configuration>& configuration,
                      std::vector<DataLink<Arena>> Configuration::* arenas) {
  if (!configuration || ((*configuration).*arenas).empty()) return nullptr;
  return ((*configuration).*arenas).front().Get();
}

}  // namespace

Ptr<GeolocArenaData> DataManager::GetGeolocArenaData() {
  return FirstArena(Data.GeolocArenasConfiguration.Get(), &GeolocArenasConfiguration::GeolocArenas);
}
Ptr<RaidArenaData> DataManager::GetRaidArenaData() {
  return FirstArena(Data.RaidArenasConfiguration.Get(), &RaidArenasConfiguration::RaidArenas);
}
Ptr<BrawlArenaData> DataManager::GetBrawlArenaData() {
  return FirstArena(Data.BrawlArenasConfiguration.Get(), &BrawlArenasConfiguration::BrawlArenas);
}

// --- Game modes

namespace {

std::string GuidOf(GameMode mode) {
  switch (mode) {
    case GameMode::Pvp_Legacy:
      return "22797dea9da99c240a9d9811b67f5e63";
    case GameMode::Battle_Tuto:
      return "7a8919bba22ab1c42a9c3549ef5937da";
    case GameMode::PvEChallenge:
      return "a3a05d1e4946efc42b7b04fb0a9cd545";
    case GameMode::Tournament:
      return "db421e20a14cacb4fafbaf457634a441";
    case GameMode::Seasonal:
      return "ffb08041c1c9ba1428b562ffce45c63a";
    case GameMode::FriendlyChallenge:
      return "d11ecc53cc15bff488c9ed1adb737a2e";
    case GameMode::Raid:
      return "204d7c5b6f4ac0d4383f65fbbe52204e";
    case GameMode::Campaign:
      return "b1127eac037393249bcdaf5af1dc4db2";
    case GameMode::Tour:
      return "53baf40244e43d7409c78d6278f044f7";
    case GameMode::TourRaid:
      return "9fad14bdd312da749aa1dc00bd7b0aec";
    case GameMode::Brawl:
      return "a73973183557ef44e96e2af99b27b52a";
    case GameMode::IOT_BATTLE:
      return "1e432e96783493843bc6bf82552bda94";
    case GameMode::IOT_BOSS_BATTLE:
      return "76d8f6b0318aa024eb6783e5ac123780";
    default:
      return "";
  }
}

template <class T>
T ValueOf(const Ptr<GameModeStaticData>& mode, T GameModeStaticData::* member, T otherwise) {
  return mode ? (*mode).*member : otherwise;
}

// 0 stands for a limit that is never reached.
int32_t LimitOf(const Ptr<GameModeStaticData>& mode, int32_t GameModeStaticData::* member) {
  const int32_t limit = ValueOf(mode, member, 0);
  return limit == 0 ? std::numeric_limits<int32_t>::max() : limit;
}

}  // namespace

Ptr<GameModeStaticData> DataManager::GetGameModeStaticData(GameMode mode) {
  return Data.GameModeStaticData.Find(GuidOf(mode));
}
int32_t DataManager::GetMaxUnitOnBoardPerPlayer(GameMode mode) {
  return ValueOf(GetGameModeStaticData(mode), &GameModeStaticData::CreaturesOnBoard, 0);
}
int32_t DataManager::GetGameModeHandSize(GameMode mode) {
  return ValueOf(GetGameModeStaticData(mode), &GameModeStaticData::CreaturesInHand, 0);
}
int32_t DataManager::GetDefeatsInRowToTriggeredEasyMode(GameMode mode) {
  return LimitOf(GetGameModeStaticData(mode), &GameModeStaticData::DefeatsInARowToTriggeredEasyMode);
}
int32_t DataManager::GetTrophiesCountToDisableEasyMode(GameMode mode) {
  return LimitOf(GetGameModeStaticData(mode), &GameModeStaticData::TrophiesToDisableEasyMode);
}
bool DataManager::GetIsShowFaceOff(GameMode mode) {
  return ValueOf(GetGameModeStaticData(mode), &GameModeStaticData::ShowFaceOff, false);
}
bool DataManager::GetIsShowEliteArenaFaceOff(GameMode mode) {
  return ValueOf(GetGameModeStaticData(mode), &GameModeStaticData::ShowEliteArenaFaceOff, false);
}
bool DataManager::HasEnoughCreatureToFightInMode(GameMode mode) {
  return RunningGame::Current().CreaturesInMainDeck() >= GetGameModeHandSize(mode);
}

// --- What the player can do

bool DataManager::CanUnlock(Unlockable unlockable) {
  const Ptr<UnlockableConfiguration> unlocks = Data.UnlockableConfig.Get();
  if (!unlocks) {
    LogWrapper::LogError("PlayerSave or UnlockableConfig is null");
    return false;
  }
  return RunningGame::Current().PlayerLevel() >= unlocks->GetUnlockableRequiredLevel(unlockable);
}

bool DataManager::IsValidPartnerType(const std::string& type) {
  return std::ranges::any_of(Data.PartnerType.Records(),
                             [&](const auto& partner) { return partner->PartnerType == type; });
}

RarityLimits DataManager::GetMaxRarityForRadarTypeAndLevel(const std::string& radarType,
                                                           const std::string& rarityGuid, int32_t level) {
  for (const auto& [_, limiter] : Data.DailyRarityLimiterData.Dictionary()) {
    if (limiter->RadarType == radarType) return limiter->GetLimits(rarityGuid, level);
  }
  return DailyRarityLimiterData().GetLimits(rarityGuid, level);
}

Ptr<IsleBattleData> DataManager::GetIsleBattleDataByNodeId(const std::string& isleNodeId) {
  const auto node = Data.IsleNodeData.Find(isleNodeId).As<FightIsleNodeData>();
  return node ? node->BattleData.Get() : nullptr;
}

}  // namespace Zal
