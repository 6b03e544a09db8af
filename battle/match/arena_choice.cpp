#include "battle/match/arena_choice.h"

#include <algorithm>

#include "battle/match/battle_asset_factory.h"
#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/day_night_arena.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/tournament_data.h"
#include "data/records/map/campaign_data.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_data.h"
#include "data/records/map/tour_config.h"
#include "data/records/settings/geoloc_arena_data.h"
#include "engine/core/contains.h"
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

Ptr<CampaignChapterData> ChapterOf(const std::string& missionId) {
  for (const auto& [_, chapter] : GetTable<CampaignChapterData>()) {
    if (Engine::Contains(chapter->Missions, missionId, &CampaignMissionData::Link::Guid)) return chapter;
  }
  return nullptr;
}

// That of the mission's chapter.
void TakeArenaOf(GameModeSettings& settings, const std::string& missionId) {
  if (const auto chapter = ChapterOf(missionId)) settings.BattleArenaName = chapter->ArenaSceneName;
}

Ptr<IGeolocArenaData> ArenaOfChallenge(const std::string& id) {
  DataManager& data = DataManager::Instance();
  const auto challenge = data.GetPVEChallenge(id);
  const Ptr<IGeolocArenaData> own = challenge ? challenge->GetArena() : nullptr;
  return own ? own : data.GetGeolocArenaData();
}

// One for all tours.
void TakeArenaOfTours(GameModeSettings& settings) {
  const auto config = GetConfiguration<TourConfig>();
  const auto arena = config ? DataManager::Instance().GetArenaData(config->ArenaTypeId) : nullptr;
  if (arena) settings.BattleArenaName = arena->ArenaSceneName;
}

// The battle's own, or that of the isle.
Ptr<IGeolocArenaData> ArenaOfIsle(GameMode mode, const std::string& isleGuid, const std::string& node) {
  const auto battle = DataManager::Instance().GetIsleBattleDataByNodeId(node);
  const auto isle = DataLink<IsleData>(isleGuid).GetNoWarning();
  const Ptr<GeolocArenaData> own = battle ? battle->ArenaData.GetNoWarning() : nullptr;
  if (own || !isle) return own;
  const auto& usual = mode == GameMode::IOT_BOSS_BATTLE ? isle->DefaultRaidArenaData : isle->DefaultArenaData;
  return usual.GetNoWarning();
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
    case GameMode::PvEChallenge:
      return Take(settings, ArenaOfChallenge(matchData.PVEChallengeId));
    case GameMode::Raid:
    case GameMode::TourRaid:
      if (!Engine::Contains(settings.BattleArenaName, "Raid")) Take(settings, data.GetRaidArenaData());
      return;
    case GameMode::Tour:
      return TakeArenaOfTours(settings);
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      return Take(settings, ArenaOfIsle(settings.GameMode, matchData.IsleGuid, matchData.IotNodeGuid));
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

// --- For those who are on their way

ShownArena ShownArenaOf(const MatchController& match) {
  DataManager& data = DataManager::Instance();
  const GameMode mode = match.Settings.GameMode;
  ShownArena shown{.Scene = match.Settings.BattleArenaName};
  if (const auto pieces = BattleAssetFactory::GetBattleGameMode(mode))
    shown.Shine = pieces->IconModeShine.GetNoWarning();
  const auto show = [&shown](const std::string& name, std::optional<AssetIdentifier> icon) {
    shown.Name = Localize(name);
    shown.Icon = std::move(icon);
  };
  const auto showPlace = [&show](const Ptr<IGeolocArenaData>& arena) {
    if (arena) show(arena->GetLocalizedArenaName(), arena->GetArenaIconAssetId());
  };
  const auto showByDay = [&show](const Ptr<DayNightArena>& arena) {
    if (arena) show(arena->GetLocalizedArenaName(), arena->GetArenaIcon());
  };
  switch (mode) {
    case GameMode::Battle_Tuto:
    case GameMode::Campaign: {
      const auto chapter = match.CampaignMissionData
                               ? ChapterOf(data.Data.CampaignMissionData.GuidOf(*match.CampaignMissionData))
                               : nullptr;
      if (chapter) show(chapter->Title, chapter->Icon.GetNoWarning());
      break;
    }
    case GameMode::PvEChallenge:
      showPlace(ArenaOfChallenge(match.PveChallengeId));
      break;
    case GameMode::Raid:
      showByDay(data.GetRaidArenaData());
      break;
    case GameMode::Brawl:
      showByDay(data.GetBrawlArenaData());
      break;
    case GameMode::Tour:
    case GameMode::TourRaid:
      if (const auto config = GetConfiguration<TourConfig>())
        show("IDS_UNLOCK_TOURS", config->IntroIcon.GetNoWarning());
      break;
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      showPlace(ArenaOfIsle(mode, match.IsleId, match.IotNodeId));
      break;
    default: {
      Ptr<ArenaBasicStaticData> arena = ArenaOfTournament(match.EventId);
      if (!arena) arena = data.GetMyAccountCurrentArenaData();
      if (!arena) break;
      show(arena->LocalizedKeyName, arena->GetArenaIcon());
      const auto step = arena.As<ArenaStaticData>();
      if (!step) break;
      shown.Number = NumberOfArena(*step);
      shown.Stars = step->StarCount;
      shown.Star = step->GetStarIcon();
    }
  }
  return shown;
}

}  // namespace Zal
