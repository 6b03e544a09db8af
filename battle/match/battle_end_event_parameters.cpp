#include "battle/match/battle_end_event_parameters.h"

#include <algorithm>

#include "core/params/parameters.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "engine/core/contains.h"

namespace Zal {

namespace Keys = MatchUpdateParameters;

namespace {

std::string GetMatchmakingUid() {
  const int64_t start = LocalDataManager::Instance().LoadLongEntry("matchmaking_start_time", -1);
  return std::to_string(RunningGame::Current().AccountId()) + "_" + std::to_string(start);
}

}  // namespace

BattleEndEventParameters::BattleEndEventParameters(const Parameters& result, int64_t startTime)
    : MatchmakingUid(GetMatchmakingUid()) {
  const auto read = [&](const auto& key, auto& value) { result.TryGetValue(key, value, value); };
  read(Keys::MATCH_ID, BattleId);
  Duration = std::max<int64_t>((result.getParam(Keys::END_TIME) - startTime) / 1000, 0);
  read(Keys::WINNER_ID, WinnerTeamIndex);
  read(Keys::POINTS, FinalScores);
  read(Keys::ACTION_COUNTER, ActionCounters);
  read(Keys::TURN_COUNTER, TurnCounter);
  read(Keys::HAS_SURRENDER, HasSurrender);
  read(Keys::FIRST_MOVE_PLAYER, FirstMovePlayer);
  read(Keys::MATCH_RESULT_UNITS, MatchResultUnits);

  TrophiesInit = static_cast<int32_t>(result.getParam(Keys::TROPHIES_INIT));
  read(Keys::TROPHIES_CHANGED, TrophiesChanges);
  read(Keys::ARENA_FLOOR_HIT, ArenaFloorHit);
  read(Keys::ALLIANCE_POINTS, AlliancePointsChanges);
  read(Keys::SLOTS_FULL, IsContainerFull);
  read(Keys::MATCH_REWARD, MatchRewards);

  read(Keys::AI_NAME, AiName);
  read(Keys::OPTIONAL_AI, OptionalAi);
  read(Keys::MERCY_AI, MercyAi);
  read(Keys::UPI_PVP_MATCH_UUID, UpiPvpMatchUuid);
  read(Keys::PLAYER_POWER_SCORE, PlayerPowerScore);
  if (result.hasParam(Keys::OPPONENT_POWER_SCORE))
    PowerScoreDiff = PlayerPowerScore - result.getParam(Keys::OPPONENT_POWER_SCORE);
  read(Keys::PLAYER_LIFETIME_SCORE, PlayerLifetimeScore);
  read(Keys::OPPONENT_LIFETIME_SCORE, OpponentLifetimeScore);

  read(Keys::TOURNAMENT_EVENT_ID, TournamentTrackingId);
  read(Keys::CHAMPIONSHIP_EVENT_ID, ChampionshipTrackingId);
  read(Keys::BRAWL_EVENT_ID, BrawlTrackingId);
  read(Keys::RAID_ID, RaidId);
  read(Keys::CAMPAIGN_MISSION_ID, CampaignMissionId);
  read(Keys::CAMPAIGN_PROGRESSION, Campaign);
  read(Keys::PVE_CHALLENGE_PROGRESSION, ChallengeProgression);
  read(Keys::TOUR_MATCH_RESULT, TourMatchResult);
  read(Keys::IOT_MATCH_RESULT, IOTMatchResult);
}

int32_t BattleEndEventParameters::GetTeamFinalScore(const std::vector<int64_t>& playerSeatIds) const {
  int64_t score = 0;
  for (const Keyed<int64_t>& seat : FinalScores) {
    if (Engine::Contains(playerSeatIds, seat.Key)) score += seat.Value;
  }
  return static_cast<int32_t>(score);
}

}  // namespace Zal
