#include "features/matchmaking/find_match_parameters.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "battle/match/match_controller.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/tournament_matchmaking_list.h"
#include "data/records/settings/game_mode_static_data.h"
#include "data/records/settings/game_settings_configuration.h"
#include "features/tournaments/tournament_save.h"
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

}  // namespace

FindMatchParameters FindMatchParameters::ForPvP(int64_t virtualScore) {
  FindMatchParameters search;
  const int64_t trophies = PlayerSave::Instance().PlayerStatus->Trophies;
  search.BaseValue = virtualScore == 0 ? trophies : virtualScore;
  if (const auto battles = GetConfiguration<BattleConfiguration>()) {
    const int64_t threshold = battles->TournamentModeTrophyThreshold;
    const bool isAbove = trophies >= threshold;
    search.MinValue = isAbove ? threshold : 0;
    search.MaxValue = isAbove ? battles->TrophiesCap : threshold - 1;
  }
  const auto rules = RulesOfMode();
  if (!rules) return search;
  search.Bracket = rules->MatchmakingDefaultBracket;
  const auto range = rules->MatchmakingRange.GetNoWarning();
  if (const auto bracket = range ? range->GetBracket(search.BaseValue) : nullptr) {
    for (const auto& step : bracket->GetMatchmakingParameters())
      search.Steps.push_back({step->GetDistance(), float(step->GetTime())});
  }
  const bool isComputerNext = trophies < rules->TrophiesToEnableOptionalAi;
  search.MaxDuration = isComputerNext ? search.DurationOfSteps() : LongestSearch();
  return search;
}

FindMatchParameters FindMatchParameters::ForTournament(const ITournamentEvent& tournament) {
  FindMatchParameters search;
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  search.BaseValue = save.GetPlayerCurrentScore(tournament.TrackingId);
  search.MaxValue = std::numeric_limits<int32_t>::max();
  search.Bracket = "tournament_" + tournament.TrackingId;
  const auto data = tournament.GetTournamentData();
  const auto rules = data ? data->GetMatchmakingRules() : nullptr;
  if (const auto bracket = rules ? rules->GetBracket(search.BaseValue) : nullptr) {
    for (const auto& step : bracket->GetMatchmakingParameters())
      search.Steps.push_back({step->GetDistance(), float(step->GetTime())});
  }
  search.MaxDuration = LongestSearch();
  return search;
}

FindMatchParameters FindMatchParameters::ForFriends(int64_t accountId, int64_t friendId, bool isAsked) {
  FindMatchParameters search;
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

Ptr<MatchmakingMakeRequest> FindMatchParameters::RequestFor(const Step& step) const {
  const auto request = Engine::New<MatchmakingMakeRequest>();
  request->MatchPointsSelf = BaseValue;
  request->MatchPointsLow = std::max(BaseValue - step.Radius, MinValue);
  request->MatchPointsHigh = std::min(BaseValue + step.Radius, MaxValue);
  request->PoolId = Bracket;
  DataManager& data = DataManager::Instance();
  const GameMode mode = MatchController::Instance().Settings.GameMode;
  const auto arena = data.GetMyAccountCurrentArenaData();
  if (!arena || (mode != GameMode::Pvp_Legacy && mode != GameMode::Seasonal)) return request;
  const auto next = data.GetNextArenaData(arena->TypeId, 1),
             previous = data.GetNextArenaData(arena->TypeId, -1);
  if (next && next->CreatureLevelCap != arena->CreatureLevelCap)
    request->MatchPointsHigh = std::min<int64_t>(request->MatchPointsHigh, next->TrophiesNeeded - 1);
  if (previous && previous->CreatureLevelCap != arena->CreatureLevelCap)
    request->MatchPointsLow = std::max<int64_t>(request->MatchPointsLow, arena->TrophiesNeeded);
  return request;
}

}  // namespace Zal
