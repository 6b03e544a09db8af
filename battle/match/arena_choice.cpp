#include "battle/match/arena_choice.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/day_night_arena.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/tournament_data.h"
#include "data/records/creatures/tour_config.h"
#include "data/records/map/campaign_data.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_data.h"
#include "data/records/settings/geoloc_arena_data.h"
#include "features/tournaments/tournament_event_manager.h"

namespace Zal {

namespace {

void Take(GameModeSettings& settings, const Ptr<IGeolocArenaData>& arena) {
  if (!arena) return;
  settings.BattleArenaName = arena->GetArenaSceneName();
  settings.BattleStaticArenaName = arena->GetArenaStaticSceneName();
}

void Take(GameModeSettings& settings, const Ptr<DayNightArena>& arena) {
  if (!arena) return;
  settings.BattleArenaName = arena->GetArenaSceneName();
  settings.BattleStaticArenaName = arena->ArenaStaticSceneName;
}

Ptr<ArenaBasicStaticData> ArenaOfTournament(const std::string& id) {
  const auto tournament = id.empty() ? nullptr : TournamentEventManager::Instance().GetTournament(id);
  const auto about = tournament ? tournament->GetTournamentData() : nullptr;
  return about ? about->GetArena() : nullptr;
}

// That of the mission's chapter.
void TakeArenaOf(GameModeSettings& settings, const std::string& missionId) {
  for (const auto& [_, chapter] : GetTable<CampaignChapterData>()) {
    if (std::ranges::find(chapter->Missions, missionId, &CampaignMissionData::Link::Guid) !=
        chapter->Missions.end())
      settings.BattleArenaName = chapter->ArenaSceneName;
  }
}

// One for all tours.
void TakeArenaOfTours(GameModeSettings& settings) {
  const auto config = GetConfiguration<TourConfig>();
  for (const auto& [_, arena] : GetTable<ArenaStaticData>()) {
    if (config && arena->TypeId == config->ArenaTypeId) settings.BattleArenaName = arena->ArenaSceneName;
  }
}

// The battle's own, or that of the isle.
void TakeArenaOfIsle(GameModeSettings& settings, const MatchData& matchData) {
  const auto battle = DataManager::Instance().GetIsleBattleDataByNodeId(matchData.IotNodeGuid);
  const auto isle = DataLink<IsleData>(matchData.IsleGuid).GetNoWarning();
  const Ptr<GeolocArenaData> own = battle ? battle->ArenaData.GetNoWarning() : nullptr;
  const bool isBoss = settings.GameMode == GameMode::IOT_BOSS_BATTLE;
  if (own || !isle) return Take(settings, Ptr<IGeolocArenaData>(own));
  const auto& usual = isBoss ? isle->DefaultRaidArenaData : isle->DefaultArenaData;
  Take(settings, Ptr<IGeolocArenaData>(usual.GetNoWarning()));
}

// That of the trophies with which he fought, also when he sees the battle again.
Ptr<ArenaStaticData> ArenaOfTrophies(const MatchData& matchData) {
  const RunningGame& game = RunningGame::Current();
  const auto me = std::ranges::find(matchData.Accounts, game.AccountId(), &MatchAccount::AccountId);
  const int64_t trophies = me == matchData.Accounts.end() ? game.CurrentTrophies() : (*me)->Trophies;
  return DataManager::Instance().GetMyAccountCurrentArenaData(trophies, game.SeasonalRank());
}

}  // namespace

void ChooseArena(GameModeSettings& settings, const MatchData& matchData) {
  DataManager& data = DataManager::Instance();
  switch (settings.GameMode) {
    case GameMode::PvEChallenge: {
      const auto challenge = data.GetPVEChallenge(matchData.PVEChallengeId);
      const Ptr<IGeolocArenaData> own = challenge ? challenge->GetArena() : nullptr;
      return Take(settings, own ? own : data.GetGeolocArenaData());
    }
    case GameMode::Raid:
    case GameMode::TourRaid:
      if (settings.BattleArenaName.find("Raid") == std::string::npos) Take(settings, data.GetRaidArenaData());
      return;
    case GameMode::Tour:
      return TakeArenaOfTours(settings);
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      return TakeArenaOfIsle(settings, matchData);
    case GameMode::Brawl:
      return Take(settings, data.GetBrawlArenaData());
    case GameMode::Battle_Tuto:
    case GameMode::Campaign:
      return TakeArenaOf(settings, matchData.CampaignMissionId);
    case GameMode::Pvp_Legacy:
    case GameMode::FriendlyChallenge:
    case GameMode::Tournament:
    case GameMode::Seasonal:
      if (settings.IsUsingCheatDeck) return;
      if (const auto arena = ArenaOfTournament(matchData.TournamentEventId)) {
        settings.BattleArenaName = arena->ArenaSceneName;
      } else if (const auto arena = ArenaOfTrophies(matchData))
        settings.BattleArenaName = arena->ArenaSceneName;
      return;
    default:
      return;
  }
}

}  // namespace Zal
