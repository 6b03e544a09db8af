#include "battle/model/match_ended.h"

#include "battle/model/match_data.h"
#include "battle/model/match_result_unit.h"
#include "commands/creatures/creature.h"
#include "commands/rewards/reward_factory.h"
#include "core/params/parameters.h"
#include "data/framework/running_game.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "events/match_events.h"
#include "events/player_events.h"

namespace Zal {

namespace Keys = MatchUpdateParameters;

namespace {

int64_t MyAccount() { return RunningGame::Current().AccountId(); }

// The last map of the player's account.
Ptr<GameServerMap> FindMine(const std::vector<Ptr<GameServerMap>>& maps) {
  Ptr<GameServerMap> mine;
  for (const Ptr<GameServerMap>& map : maps) {
    if (map->Get<int64_t>("aid") == MyAccount()) mine = map;
  }
  return mine;
}

struct Scores {
  int64_t Mine = 0;
  int64_t Theirs = 0;
};
template <class IsMine>
Scores Split(const KeyedNumbers& numbers, const IsMine& isMine) {
  Scores scores;
  for (const Keyed<int64_t>& number : numbers) {
    (isMine(number.Key) ? scores.Mine : scores.Theirs) = number.Value;
  }
  return scores;
}

}  // namespace

void MatchReward::Describe(Fields& fields) {
  fields("aid", AccountId);
  fields("rf", IsSlotsFull);
  fields("ti", TrophiesInit);
  fields("tc", TrophiesChanged);
  fields("rw", Rewards);
  fields("dil", DailyIncubators);
  fields("vp", VictoryPoint);
  fields("ap", AlliancePoints, Optional{});
}

void MatchPveProgress::Describe(Fields& fields) {
  fields("aid", AccountId);
  fields("pvecpk", Progression, Optional{});
}

void MatchUpdate_MatchEnded::Describe(Fields& fields) {
  fields("mid", MatchId);
  fields("et", EndTime);
  fields("wid", WinnerTeamIndex);
  fields("pt", Teams);
  fields("ma", MatchAccounts);
  fields("dvl", DiscoveredCreatures, Optional{});
  fields("mrd", MatchRewards);
  fields("mrpvecpl", PveProgress, Optional{});
  fields("cpl", CampaignProgressions, Optional{});
  fields("ttemr", TourMatchResults, Optional{});
  fields("iotmr", IotMatchResults, Optional{});
  fields("pts", FinalScores);
  fields("ain", AiName, Optional{});
  fields("turnc", TurnCounter);
  fields("actc", ActionCounters, Optional{});
  fields("tmo", TimeOutCode);
  fields("teid", TournamentEventId, Optional{});
  fields("ruid", RaidId, Optional{});
  fields("beid", BrawlEventId, Optional{});
  fields("ioteid", IOTEventId, Optional{});
  fields("iguid", IsleId, Optional{});
  fields("rvet", RetryVoteEndTime);
  fields("hsur", HasSurrender);
  fields("cret", CanRetry);
  fields("ceid", ChampionshipEventId, Optional{});
  fields("cmid", CampaignMissionId, Optional{});
  fields("pps", PowerScores, Optional{});
  fields("pspn", PlayersProfileName, Optional{});
  fields("psgi", PlayerGamerIcons, Optional{});
  fields("opai", OptionalAi);
  fields("easy", MercyAi);
  fields("ptwc", TotalLifetimeScore, Optional{});
  fields("gm", GameMode);
  fields("moid", MatchOwnerId);
  fields("tsp", SlotPoints);
  fields("mru", MatchResultUnits, Optional{});
  fields("upmu", UpiPvpMatchUuid, Optional{});
  fields("fmp", FirstMovePlayer);
  fields("bdVicCnt", BrawlDailyVictoryCounts, Optional{});
  fields("afh", HasHitFloor);
  MatchUpdate::Describe(fields);
}

void MatchUpdate_MatchEnded::Read(const GameServerMap& map) {
  MatchUpdate::Read(map);
  for (const Ptr<MatchReward>& reward : MatchRewards) {
    if (reward->AccountId == MyAccount()) EventDelegate::FireTrackTrophyChanged(reward->TrophiesChanged);
  }
}

Ptr<MatchReward> MatchUpdate_MatchEnded::GetMyReward() const {
  auto mine = New<MatchReward>();
  for (const Ptr<MatchReward>& reward : MatchRewards) {
    if (reward->AccountId == MyAccount()) mine = reward;
  }
  return mine;
}

std::vector<int64_t> MatchUpdate_MatchEnded::GetMyPlayerSeatIds() const {
  std::vector<int64_t> seats;
  for (const Ptr<MatchTeam>& team : Teams) {
    for (const Ptr<MatchPlayer>& player : team->Players) {
      if (player->AccountId == MyAccount()) seats.push_back(player->SeatId);
    }
  }
  return seats;
}

Ptr<PVEChallengeProgression> MatchUpdate_MatchEnded::GetMyPveProgression() const {
  for (const Ptr<MatchPveProgress>& progress : PveProgress) {
    if (progress->AccountId == MyAccount() && progress->Progression) return progress->Progression;
  }
  return nullptr;
}

void MatchUpdate_MatchEnded::Execute() { EventDelegate::OnMatchEnded(GetResult()); }

Ptr<Parameters> MatchUpdate_MatchEnded::GetResult() const {
  const Ptr<Parameters> parameters = BuildBasicParameters();
  parameters->addParam(Keys::MATCH_ID, MatchId);
  parameters->addParam(Keys::END_TIME, EndTime);
  parameters->addParam(Keys::WINNER_ID, WinnerTeamIndex);
  parameters->addParam(Keys::PLAYER_TEAM, Teams);
  parameters->addParam(Keys::MATCH_ACCOUNT, MatchAccounts);
  parameters->addParam(Keys::TIME_OUT, int64_t{TimeOutCode});
  parameters->addParam(Keys::TURN_COUNTER, TurnCounter);
  parameters->addParam(Keys::ACTION_COUNTER, ActionCounters);
  parameters->addParam(Keys::AI_NAME, AiName);
  parameters->addParam(Keys::OPTIONAL_AI, OptionalAi);
  parameters->addParam(Keys::MERCY_AI, MercyAi);
  parameters->addParam(Keys::GAME_MODE, GameMode);
  parameters->addParam(Keys::MATCH_OWNER_ID, MatchOwnerId);
  parameters->addParam(Keys::MATCH_RESULT_UNITS, MatchResultUnits);
  parameters->addParam(Keys::RETRY_VOTE_END_TIME, RetryVoteEndTime);
  parameters->addParam(Keys::HAS_SURRENDER, HasSurrender);
  parameters->addParam(Keys::CAN_RETRY, CanRetry);
  parameters->addParam(Keys::SLOT_POINTS, SlotPoints);
  parameters->addParam(Keys::UPI_PVP_MATCH_UUID, UpiPvpMatchUuid);
  parameters->addParam(Keys::FIRST_MOVE_PLAYER, FirstMovePlayer);
  AddScores(*parameters);
  AddProgress(*parameters);
  return parameters;
}

void MatchUpdate_MatchEnded::AddScores(Parameters& parameters) const {
  const Ptr<MatchReward> mine = GetMyReward();
  parameters.addParam(Keys::MATCH_REWARD, RewardFactory::CreateRewardsFrom(mine->Rewards));
  parameters.addParam(Keys::SLOTS_FULL, mine->IsSlotsFull);
  parameters.addParam(Keys::TROPHIES_INIT, mine->TrophiesInit);
  parameters.addParam(Keys::TROPHIES_CHANGED, mine->TrophiesChanged);
  parameters.addParam(Keys::DAILY_BATTLE_INCUBATOR_LIST, mine->DailyIncubators);
  parameters.addParam(Keys::VICTORY_POINTS, mine->VictoryPoint);
  parameters.addParam(Keys::ALLIANCE_POINTS, mine->AlliancePoints);
  parameters.addParam(Keys::POINTS, FinalScores);
  parameters.addParam(Keys::PLAYERS_PROFILE_NAME, PlayersProfileName);
  parameters.addParam(Keys::PLAYERS_GAMER_ICON, PlayerGamerIcons);
  parameters.addParam(Keys::BRAWL_DAILY_VICTORY_COUNT_LIST, BrawlDailyVictoryCounts);
  parameters.addParam(Keys::ARENA_FLOOR_HIT, HasHitFloor);

  const Scores power = Split(PowerScores, [this](int64_t side) {
    for (const Ptr<MatchTeam>& team : Teams) {
      if (team->TeamIndex == side) return team->IsMyTeam();
    }
    return false;
  });
  parameters.addParam(Keys::PLAYER_POWER_SCORE, power.Mine);
  parameters.addParam(Keys::OPPONENT_POWER_SCORE, power.Theirs);
  const Scores lifetime = Split(TotalLifetimeScore, [](int64_t account) { return account == MyAccount(); });
  parameters.addParam(Keys::PLAYER_LIFETIME_SCORE, lifetime.Mine);
  parameters.addParam(Keys::OPPONENT_LIFETIME_SCORE, lifetime.Theirs);
}

void MatchUpdate_MatchEnded::AddProgress(Parameters& parameters) const {
  parameters.addParam(Keys::PVE_CHALLENGE_PROGRESSION, GetMyPveProgression());
  parameters.addParam(Keys::CAMPAIGN_PROGRESSION, CampaignProgressions.empty()
                                                      ? Ptr<CampaignProgression>()
                                                      : CampaignProgressions.front());
  parameters.addParam(Keys::TOUR_MATCH_RESULT, FindMine(TourMatchResults));
  parameters.addParam(Keys::IOT_MATCH_RESULT, FindMine(IotMatchResults));
  parameters.addParam(Keys::DISCOVERED_LIST, DiscoveredCreatures);
  parameters.addParam(Keys::TOURNAMENT_EVENT_ID, TournamentEventId);
  parameters.addParam(Keys::RAID_ID, RaidId);
  parameters.addParam(Keys::CHAMPIONSHIP_EVENT_ID, ChampionshipEventId);
  parameters.addParam(Keys::BRAWL_EVENT_ID, BrawlEventId);
  parameters.addParam(Keys::IOT_EVENT_ID, IOTEventId);
  parameters.addParam(Keys::ISLE_GUID, IsleId);
  parameters.addParam(Keys::CAMPAIGN_MISSION_ID, CampaignMissionId);
}

}  // namespace Zal
