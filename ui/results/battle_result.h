// What a battle brought the player of this client, read from the result that the end of its match left.
#pragma once
#include "battle/model/battle_outcome.h"
#include "battle/model/match_data.h"
#include "battle/model/match_result_unit.h"
#include "commands/campaign/campaign_progression.h"
#include "commands/isles/isle_messages.h"
#include "commands/rewards/reward.h"
#include "commands/tours/tour_messages.h"
#include "core/params/parameters.h"
#include "data/records/battles/game_mode.h"
#include "data/records/battles/pve_challenge_progression.h"

namespace Zal {

struct BattleResult {
  BattleResult() = default;
  explicit BattleResult(const Parameters& result);

  GameMode Mode = GameMode::Undefined;
  BattleOutcome Outcome = BattleOutcome::Draw;
  // Of an earlier battle, whose result the player had missed. He has its rewards already.
  bool IsRecap = false;
  bool HasSurrendered = false;
  std::string OpponentName;  // empty for one without a name
  int64_t OpponentId = 0;    // his account

  Reward::Rewards Rewards;
  bool IsIncubatorLost = false;  // there was no free place for it
  int64_t TrophiesBefore = 0;
  int32_t TrophiesChange = 0;
  int64_t AlliancePoints = 0;    // what he has won for his alliance in its championship
  std::string ChampionshipId;    // in which he fought; empty for none
  std::string TournamentId;      // for which the battle counts; empty for none
  bool IsFallPrevented = false;  // the arena lets nobody fall lower
  int32_t VictoryPoints = 0;
  int64_t BrawlsWonToday = 0;  // with this one
  int64_t TimeOutCode = 0;     // why the time was up; 0 when it wasn't

  // --- Battles of several players or creatures
  std::vector<Ptr<MatchAccount>> Accounts;
  std::vector<Ptr<MatchResultUnit>> Units;  // of both sides
  std::vector<int64_t> MySideSeats;
  std::string RaidId;
  int64_t OwnerId = 0;  // of the raid's lobby
  bool CanRetry = false;
  int64_t RetryVoteEndTime = 0;  // until then, its players vote on fighting again

  std::string MissionId;  // of the campaign
  Ptr<CampaignProgression> Campaign;
  Ptr<PVEChallengeProgression> Challenge;
  // None after other battles.
  Ptr<TourMatchResult> Tour;
  Ptr<IOTMatchResult> Isle;

  // It fought on the player's side.
  bool IsMine(const MatchResultUnit& unit) const;
  // What the day's brawls have brought, without this one and with it.
  int64_t CrestsBefore() const;
  int64_t CrestsNow() const;

  // In tournaments, the points are medals; elsewhere trophies.
  bool BringsMedals() const { return Mode == GameMode::Tournament; }
  // What the player collects now. Battle incubators wait for him in their places.
  Reward::Rewards RewardsToCollect() const;
};

}  // namespace Zal
