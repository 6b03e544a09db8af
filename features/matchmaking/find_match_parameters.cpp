#include "features/matchmaking/find_match_parameters.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "battle/match/match_controller.h"
#include "commands/tournaments/tournament_save.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/tournament_matchmaking_list.h"
#include "data/records/settings/game_mode_static_data.h"
#include "data/records/settings/game_settings_configuration.h"
#include "features/matchmaking/cheater_check.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

Ptr<GameModeStaticData> RulesOfMode() {
  return DataManager::Instance().GetGameModeStaticData(MatchController::Instance().Settings.GameMode);
}

float LongestSearch() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  return settings ? float(settings->MatchMakingMaxDuration) : 60;
}

FindMatchParameters NewSearch() {
  const auto battles = GetConfiguration<BattleConfiguration>();
  FindMatchParameters search;
  search.UseGlobalMatchmaking = battles && battles->UseGlobalMatchmaking;
  return search;
}

// Cheaters meet each other only.
bool IsKeptAway(const GameModeStaticData& rules) {
  return rules.PushCheatersAway && PlayerSave::Instance().Get<CheaterFlag>().IsCheater;
}

std::string SuffixOfSeason() {
  const auto season = TournamentEventManager::Instance().GetCurrentSeasonalTournament();
  if (!season || season->TrackingId.empty()) return "";
  return "_" + std::to_string(FindMatchParameters::PoolHash(season->TrackingId));
}

}  // namespace

// All clients must come to the same number.
int32_t FindMatchParameters::PoolHash(const std::string& trackingId) {
  uint32_t sums[] = {5381, 5381};
  for (size_t i = 0; i < trackingId.size() && trackingId[i] != 0; i++)
    sums[i % 2] = sums[i % 2] * 33 ^ static_cast<unsigned char>(trackingId[i]);
  return static_cast<int32_t>(sums[0] + sums[1] * 1566083941u);
}

void FindMatchParameters::TakeSteps(const Ptr<ITournamentMatchmakingList>& list) {
  const auto bracket = list ? list->GetBracket(BaseValue) : nullptr;
  if (!bracket) return;
  for (const auto& step : bracket->GetMatchmakingParameters()) Steps.push_back({step->Distance, step->Time});
}

FindMatchParameters FindMatchParameters::ForPvP(int64_t virtualScore) {
  FindMatchParameters search = NewSearch();
  DataManager& data = DataManager::Instance();
  const int64_t trophies = PlayerSave::Instance().PlayerStatus->Trophies;
  const auto rules = RulesOfMode();
  search.MatchmakingList = rules ? rules->MatchmakingRange.GetNoWarning() : nullptr;
  search.BaseValue = virtualScore == 0 ? trophies : virtualScore;
  const auto arena = data.GetArenaDataByTrophies(trophies);
  if (arena && data.IsInHighestSeasonalArena(trophies)) {
    const int64_t ceiling = arena->GetTrophyCeiling(search.BaseValue, search.MatchmakingList);
    search.BaseValue = std::min(search.BaseValue, ceiling);
  }
  if (const auto battles = GetConfiguration<BattleConfiguration>()) {
    const int64_t threshold = battles->TournamentModeTrophyThreshold;
    const bool isAbove = trophies >= threshold;
    search.MinValue = isAbove ? threshold : 0;
    search.MaxValue = isAbove ? battles->TrophiesCap : threshold - 1;
  }
  search.TakeSteps(search.MatchmakingList);
  if (!rules) return search;
  search.Bracket =
      IsKeptAway(*rules) ? rules->MatchmakingDefaultCheaterBracket : rules->MatchmakingDefaultBracket;
  if (MatchController::Instance().Settings.GameMode == GameMode::Seasonal) search.Bracket += SuffixOfSeason();
  const bool isComputerNext = trophies < rules->TrophiesToEnableOptionalAi;
  search.MaxDuration = isComputerNext ? search.DurationOfSteps() : LongestSearch();
  return search;
}

FindMatchParameters FindMatchParameters::ForTournament(int64_t virtualScore,
                                                       const ITournamentEvent& tournament) {
  FindMatchParameters search = NewSearch();
  const int64_t score = PlayerSave::Instance().Get<TournamentSave>().GetPlayerScore(tournament);
  const auto rules = RulesOfMode();
  search.BaseValue = virtualScore == 0 ? score : virtualScore;
  search.MaxValue = std::numeric_limits<int32_t>::max();
  search.Bracket =
      (rules && IsKeptAway(*rules) ? "t_c_" : "t_") + std::to_string(tournament.CurrentLeaderboardId);
  const auto data = tournament.GetTournamentData();
  search.TakeSteps(data ? data->GetMatchmakingRules() : nullptr);
  const bool isComputerNext = rules && score < rules->TrophiesToEnableOptionalAi;
  search.MaxDuration = isComputerNext ? search.DurationOfSteps() : LongestSearch();
  return search;
}

FindMatchParameters FindMatchParameters::ForFriends(int64_t accountId, int64_t friendId, bool isAsked) {
  FindMatchParameters search = NewSearch();
  const auto rules = RulesOfMode();
  const auto [lower, higher] = std::minmax(accountId, friendId);
  search.Bracket = (rules ? rules->MatchmakingDefaultBracket : "") + "_" + std::to_string(lower) + "_" +
                   std::to_string(higher);
  search.MaxDuration = isAsked ? 1 : LongestSearch();
  search.Steps = {{0, search.MaxDuration}};
  return search;
}

float FindMatchParameters::DurationOfSteps() const {
  return std::accumulate(Steps.begin(), Steps.end(), 0.0f,
                         [](float sum, const Step& step) { return sum + step.Seconds; });
}

float FindMatchParameters::SecondsOf(size_t step) const {
  const float seconds = Steps.front().Seconds;
  return step + 1 == Steps.size() ? MaxDuration - seconds * static_cast<float>(step) : seconds;
}

// Whatever the arenas say, the player's own score is among those that he looks for: servers refuse other searches.
Ptr<MatchmakingMakeRequest> FindMatchParameters::RequestFor(const Step& step) const {
  const auto request = Engine::New<MatchmakingMakeRequest>();
  LimitScores(*request, step);
  request->MatchPointsLow = std::min(request->MatchPointsLow, BaseValue);
  request->MatchPointsHigh = std::max(request->MatchPointsHigh, BaseValue);
  return request;
}

void FindMatchParameters::LimitScores(MatchmakingMakeRequest& request, const Step& step) const {
  request.MatchPointsSelf = BaseValue;
  request.MatchPointsLow = std::max(BaseValue - step.Radius, MinValue);
  request.MatchPointsHigh = std::min(BaseValue + step.Radius, MaxValue);
  request.PoolId = Bracket;
  DataManager& data = DataManager::Instance();
  const GameMode mode = MatchController::Instance().Settings.GameMode;
  const auto arena = data.GetMyAccountCurrentArenaData();
  const auto elite = TournamentEventManager::Instance().GetEliteArena();
  // In the highest arenas there are few players, who meet whatever their distance.
  if (arena && MatchmakingList &&
      ((elite && elite->TypeId == arena->TypeId) || data.IsInHighestSeasonalArena(BaseValue))) {
    request.MatchPointsHigh = arena->GetTrophyCeiling(BaseValue, MatchmakingList);
    request.MatchPointsLow = std::min<int64_t>(request.MatchPointsLow, arena->TrophiesNeeded);
  }
  if (!arena || (mode != GameMode::Pvp_Legacy && mode != GameMode::Seasonal)) return;
  const auto next = data.GetNextArenaData(arena->TypeId, 1),
             previous = data.GetNextArenaData(arena->TypeId, -1);
  if (next && next->CreatureLevelCap != arena->CreatureLevelCap)
    request.MatchPointsHigh = std::min<int64_t>(request.MatchPointsHigh, next->TrophiesNeeded - 1);
  if (previous && previous->CreatureLevelCap != arena->CreatureLevelCap)
    request.MatchPointsLow = std::max<int64_t>(request.MatchPointsLow, arena->TrophiesNeeded);
}

}  // namespace Zal
