#include "ui/results/battle_result.h"

#include <algorithm>

#include "battle/model/game_mode_settings.h"
#include "battle/model/match_ended.h"
#include "battle/model/match_update_parameters.h"
#include "commands/battle/brawl_coins.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "data/framework/running_game.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

namespace Keys = MatchUpdateParameters;

namespace {

using Teams = std::vector<Ptr<MatchTeam>>;

BattleOutcome OutcomeOf(const Parameters& result, const Teams& teams) {
  if (result.getParam<int64_t>(Keys::TIME_OUT, 0) != 0) return BattleOutcome::TimeOut;
  const auto winner = result.getParam<int32_t>(Keys::WINNER_ID, MatchUpdate_MatchEnded::DRAW);
  if (winner == MatchUpdate_MatchEnded::DRAW) return BattleOutcome::Draw;
  const bool isMine = std::ranges::any_of(
      teams, [&](const Ptr<MatchTeam>& team) { return team->TeamIndex == winner && team->IsMyTeam(); });
  return isMine ? BattleOutcome::Victory : BattleOutcome::Defeat;
}

// Names of accounts end with a number that tells equal ones apart.
std::string OpponentOf(const Parameters& result, const Teams& teams) {
  for (const auto& account : result.getParam<std::vector<Ptr<MatchAccount>>>(Keys::MATCH_ACCOUNT, {})) {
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
  for (const auto& account : result.getParam<std::vector<Ptr<MatchAccount>>>(Keys::MATCH_ACCOUNT, {})) {
    for (const auto& team : teams)
      if (!team->IsMyTeam() && team->GetPlayer(account->AccountId)) return account->AccountId;
  }
  return 0;
}

}  // namespace

BattleResult::BattleResult(const Parameters& result) {
  const auto teams = result.getParam<Teams>(Keys::PLAYER_TEAM, {});
  Mode = GameModeSettings::GameModeFromString(result.getParam<std::string>(Keys::GAME_MODE, ""));
  Outcome = OutcomeOf(result, teams);
  IsRecap = result.getParam<bool>(Keys::RECOVERY_RESULT_RECAP, false);
  HasSurrendered = result.getParam<bool>(Keys::HAS_SURRENDER, false);
  OpponentName = OpponentOf(result, teams);
  OpponentId = OpponentIdOf(result, teams);

  Rewards = result.getParam<Reward::Rewards>(Keys::MATCH_REWARD, {});
  IsIncubatorLost = result.getParam<bool>(Keys::SLOTS_FULL, false);
  TrophiesBefore = result.getParam<int64_t>(Keys::TROPHIES_INIT, 0);
  TrophiesChange = result.getParam<int32_t>(Keys::TROPHIES_CHANGED, 0);
  AlliancePoints = result.getParam<int64_t>(Keys::ALLIANCE_POINTS, 0);
  ChampionshipId = result.getParam<std::string>(Keys::CHAMPIONSHIP_EVENT_ID, "");
  TournamentId = result.getParam<std::string>(Keys::TOURNAMENT_EVENT_ID, "");
  IsFallPrevented = result.getParam<bool>(Keys::ARENA_FLOOR_HIT, false) && TrophiesChange == 0;
  TimeOutCode = result.getParam<int64_t>(Keys::TIME_OUT, 0);
  for (const auto& [account, victories] :
       result.getParam<KeyedNumbers>(Keys::BRAWL_DAILY_VICTORY_COUNT_LIST, {})) {
    if (account == RunningGame::Current().AccountId()) BrawlsWonToday = victories;
  }
  VictoryPoints = result.getParam<int32_t>(Keys::VICTORY_POINTS, 0);

  Accounts = result.getParam<std::vector<Ptr<MatchAccount>>>(Keys::MATCH_ACCOUNT, {});
  Units = result.getParam<std::vector<Ptr<MatchResultUnit>>>(Keys::MATCH_RESULT_UNITS, {});
  for (const auto& team : teams) {
    if (team->IsMyTeam()) MySideSeats = team->GetPlayerSeatIdList();
  }
  RaidId = result.getParam<std::string>(Keys::RAID_ID, "");
  OwnerId = result.getParam<int64_t>(Keys::MATCH_OWNER_ID, 0);
  CanRetry = result.getParam<bool>(Keys::CAN_RETRY, false);
  RetryVoteEndTime = result.getParam<int64_t>(Keys::RETRY_VOTE_END_TIME, 0);

  MissionId = result.getParam<std::string>(Keys::CAMPAIGN_MISSION_ID, "");
  Campaign = result.getParam<Ptr<CampaignProgression>>(Keys::CAMPAIGN_PROGRESSION, nullptr);
  Challenge = result.getParam<Ptr<PVEChallengeProgression>>(Keys::PVE_CHALLENGE_PROGRESSION, nullptr);
  if (const auto tour = result.getParam<Ptr<GameServerMap>>(Keys::TOUR_MATCH_RESULT, nullptr)) {
    Tour = New<TourMatchResult>();
    OrvexNet::SfcSerializer::InitializeObject(*Tour, *tour);
  }
  if (const auto isle = result.getParam<Ptr<GameServerMap>>(Keys::IOT_MATCH_RESULT, nullptr)) {
    Isle = New<IOTMatchResult>();
    OrvexNet::SfcSerializer::InitializeObject(*Isle, *isle);
  }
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
