#include "ui/results/battle_result.h"

#include <algorithm>

#include "battle/model/game_mode_settings.h"
#include "battle/model/match_ended.h"
#include "battle/model/match_update_parameters.h"
#include "commands/battle/brawl_coins.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

namespace Keys = MatchUpdateParameters;

namespace {

using Teams = std::vector<Ptr<MatchTeam>>;

BattleOutcome OutcomeOf(const Parameters& result, const Teams& teams) {
  if (result.getParam(Keys::TIME_OUT) != 0) return BattleOutcome::TimeOut;
  const auto winner = result.getParam(Keys::WINNER_ID, MatchUpdate_MatchEnded::DRAW);
  if (winner == MatchUpdate_MatchEnded::DRAW) return BattleOutcome::Draw;
  const bool isMine = std::ranges::any_of(
      teams, [&](const Ptr<MatchTeam>& team) { return team->TeamIndex == winner && team->IsMyTeam(); });
  return isMine ? BattleOutcome::Victory : BattleOutcome::Defeat;
}

// Names of accounts end with a number that tells equal ones apart.
std::string OpponentOf(const Parameters& result, const Teams& teams) {
  for (const auto& account : result.getParam(Keys::MATCH_ACCOUNT)) {
    const bool isOpponent = std::ranges::any_of(teams, [&](const Ptr<MatchTeam>& team) {
      return !team->IsMyTeam() && team->GetPlayer(account->AccountId);
    });
    const std::string name = account->PlayerProfileName.substr(0, account->PlayerProfileName.find('#'));
    if (isOpponent && !name.empty()) return name;
  }
  return "";
}

// The first one; 0 for none.
int64_t OpponentIdOf(const Parameters& result, const Teams& teams) {
  for (const auto& account : result.getParam(Keys::MATCH_ACCOUNT)) {
    for (const auto& team : teams)
      if (!team->IsMyTeam() && team->GetPlayer(account->AccountId)) return account->AccountId;
  }
  return 0;
}

}  // namespace

BattleResult::BattleResult(const Parameters& result) {
  const auto teams = result.getParam(Keys::PLAYER_TEAM);
  Mode = GameModeSettings::GameModeFromString(result.getParam(Keys::GAME_MODE));
  Outcome = OutcomeOf(result, teams);
  IsRecap = result.getParam(Keys::RECOVERY_RESULT_RECAP);
  HasSurrendered = result.getParam(Keys::HAS_SURRENDER);
  OpponentName = OpponentOf(result, teams);
  OpponentId = OpponentIdOf(result, teams);

  Rewards = result.getParam(Keys::MATCH_REWARD);
  IsIncubatorLost = result.getParam(Keys::SLOTS_FULL);
  TrophiesBefore = result.getParam(Keys::TROPHIES_INIT);
  TrophiesChange = result.getParam(Keys::TROPHIES_CHANGED);
  AlliancePoints = result.getParam(Keys::ALLIANCE_POINTS);
  ChampionshipId = result.getParam(Keys::CHAMPIONSHIP_EVENT_ID);
  TournamentId = result.getParam(Keys::TOURNAMENT_EVENT_ID);
  IsFallPrevented = result.getParam(Keys::ARENA_FLOOR_HIT) && TrophiesChange == 0;
  TimeOutCode = result.getParam(Keys::TIME_OUT);
  for (const auto& [account, victories] : result.getParam(Keys::BRAWL_DAILY_VICTORY_COUNT_LIST)) {
    if (account == RunningGame::Current().AccountId()) BrawlsWonToday = victories;
  }
  VictoryPoints = result.getParam(Keys::VICTORY_POINTS);

  Accounts = result.getParam(Keys::MATCH_ACCOUNT);
  Units = result.getParam(Keys::MATCH_RESULT_UNITS);
  for (const auto& team : teams) {
    if (team->IsMyTeam()) MySideSeats = team->GetPlayerSeatIdList();
  }
  RaidId = result.getParam(Keys::RAID_ID);
  OwnerId = result.getParam(Keys::MATCH_OWNER_ID);
  CanRetry = result.getParam(Keys::CAN_RETRY);
  RetryVoteEndTime = result.getParam(Keys::RETRY_VOTE_END_TIME);

  MissionId = result.getParam(Keys::CAMPAIGN_MISSION_ID);
  Campaign = result.getParam(Keys::CAMPAIGN_PROGRESSION);
  Challenge = result.getParam(Keys::PVE_CHALLENGE_PROGRESSION);
  if (const auto tour = result.getParam(Keys::TOUR_MATCH_RESULT)) {
    Tour = New<TourMatchResult>();
    OrvexNet::SfcSerializer::InitializeObject(*Tour, *tour);
  }
  if (const auto isle = result.getParam(Keys::IOT_MATCH_RESULT)) {
    Isle = New<IOTMatchResult>();
    OrvexNet::SfcSerializer::InitializeObject(*Isle, *isle);
  }
}

bool BattleResult::IsMine(const MatchResultUnit& unit) const {
  return Engine::Contains(MySideSeats, unit.OwnerSeatId);
}

int64_t BattleResult::CrestsBefore() const {
  return BrawlUtils::GetDailyBrawlCoinsWon(BrawlsWonToday - (Outcome == BattleOutcome::Victory));
}

int64_t BattleResult::CrestsNow() const { return BrawlUtils::GetDailyBrawlCoinsWon(BrawlsWonToday); }

Reward::Rewards BattleResult::RewardsToCollect() const {
  if (IsRecap) return {};
  Reward::Rewards rewards;
  for (const Ptr<Reward>& reward : Rewards) {
    if (reward && !reward.As<RewardBattleIncubator>() && reward->GetRewardSize() > 0)
      rewards.push_back(reward);
  }
  return rewards;
}

}  // namespace Zal
