// Tournaments and seasons: entering them, what battles bring there, and the rewards at their end.
#include "backend/tournaments/tournaments.h"

#include <algorithm>

#include "backend/alliances/championship.h"
#include "backend/battle/battle_ended.h"
#include "backend/battle/match.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/live_events.h"
#include "backend/framework/login.h"
#include "backend/framework/rules.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/resources.h"
#include "backend/player/scores.h"
#include "backend/player/status.h"
#include "backend/rewards/missed_rewards.h"
#include "backend/rewards/payout.h"
#include "backend/tournaments/scores_of_companions.h"
#include "backend/tournaments/trophy_reset.h"
#include "commands/tournaments/seasonal_messages.h"
#include "commands/tournaments/tournament_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/events/brawl_event.h"
#include "data/records/resources/resource_type_data.h"

namespace Backend {

using namespace Zal;

namespace {

// --- Entering

// Who has many trophies begins a season with fewer.
int32_t TrophiesToBeginWith(int32_t trophies) {
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(trophies);
  const auto reset = arena ? arena->ArenaTrophyResetData : nullptr;
  return reset ? TrophiesAfter(*reset, trophies) : trophies;
}

int64_t ScoreToBeginWith(Account& player, const ITournamentEvent& tournament) {
  Status& status = player.Get<Status>();
  if (tournament.GetType() == TournamentType::Seasonal) {
    status.CurrentPvPSeasonalWinLossScore = 0;
    return status.Trophies = TrophiesToBeginWith(status.Trophies);
  }
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(status.Trophies);
  const auto data = tournament.GetTournamentData();
  int64_t score = 0;
  for (const auto& bracket :
       data ? data->GetStartingPointBracket() : std::vector<Ptr<StartingPointBracket>>()) {
    if (arena && bracket->ArenaLevel <= arena->TypeId) score = bracket->StartingScore;
  }
  return score;
}

// What he begins with in a special event counts for his alliance, too.
int64_t BringToAlliance(Account& player, const ITournamentEvent& tournament, int64_t score) {
  if (tournament.GetType() != TournamentType::SpecialEvent) return 0;
  const int64_t multiplier = std::max<int64_t>(tournament.GetSettings().AlliancePointsMultiplier, 1);
  const int64_t points = AddPoints(player, score * multiplier);
  if (points > 0)
    player.Did(
        AlliancePointsEarned{points, tournament.TrackingId, RunningChampionship(player.World)->TrackingId});
  return points;
}

void Enter(Session& session, const SubscribeToTournament_Request& request,
           SubscribeToTournament_Response& answer) {
  Account& player = *session.Player;
  const auto tournament = FindTournament(*session.World, request.TournamentEventId);
  if (!tournament || !tournament->IsRunning()) throw Refused(CommandResults::INVALID);
  if (player.Get<Tournaments>().IsSubscribedToTournament(tournament->TrackingId))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  const auto data = tournament->GetTournamentData();
  if (const auto cost = data ? data->GetCost() : nullptr) {
    Payout payout(player);
    payout.Take(cost->GetResourceTypeData()->TypeId, cost->GetValue(0));
    answer.ModifiedResources = payout.Totals();
  }
  if (!IsCompanion(player.Id)) LetCompanionsEnter(player.World, *tournament);
  const int32_t before = player.Get<Status>().Trophies;
  TournamentProgression& own = player.Get<Tournaments>().Progressions[tournament->TrackingId];
  own.EventId = answer.SubscribedTournamentId = tournament->TrackingId;
  own.TournamentType = tournament->GetType();
  own.CloseTime = tournament->GetTournamentCloseTimeInMillisec();
  own.EndTime = tournament->Actual.UtcEndAt.ToUnixMilliseconds();
  own.CurrentLeaderBoard = tournament->CurrentLeaderboardId;
  own.Score = own.HighScore = own.MatchmakingScore = answer.NewScore = ScoreToBeginWith(player, *tournament);
  answer.StartingAp = BringToAlliance(player, *tournament, answer.NewScore);
  answer.IsScoreReset = player.Get<Status>().Trophies != before;
  answer.Save = StandingOf(player);
}

// --- Battles

Ptr<TournamentRewardsEndMatch> MedalRuleFor(const ITournamentData& data, int64_t score) {
  Ptr<TournamentRewardsEndMatch> found;
  const auto list = data.GetRewardEndMatchRules();
  for (const auto& rule : list ? list->GetRewardsEndMatch() : std::vector<Ptr<TournamentRewardsEndMatch>>()) {
    if (rule->MinMedals <= score) found = rule;
  }
  return found;
}

// How many medals more than the player an opponent had when they met; the computer is his equal.
int64_t LeadOfOpponent(Account& player, const BattleEnded& battle, const TournamentProgression& own) {
  for (const MatchSetup::Seat& seat : battle.Match.Setup.Seats) {
    const auto other = seat.Side == battle.Side ? nullptr : player.World.FindAccount(seat.Account);
    const auto* const standing = other ? other->Get<Tournaments>().Find(own.EventId) : nullptr;
    if (standing) return standing->Score - ChangeSoFar(battle, seat.Account) - own.Score;
  }
  return 0;
}

// With the money that a victory brings beside them.
int64_t SettleMedals(Account& player, const BattleEnded& battle, const ITournamentData& data,
                     const TournamentProgression& own) {
  const auto rule = MedalRuleFor(data, own.Score);
  if (!rule || battle.IsDraw) return 0;
  if (const auto money = battle.IsWon ? rule->GetTopBarReward() : nullptr) battle.Pay->Give(*money);
  // A stronger opponent is worth more, and costs less.
  const int64_t lead = LeadOfOpponent(player, battle, own) * (battle.IsWon ? 1 : -1);
  const int64_t bonus =
      std::clamp<int64_t>(lead / std::max(rule->MedalStepPerBonusPoint, 1), 0, rule->MaxBonusPoint);
  return battle.IsWon ? rule->MedalWon + bonus : -rule->MedalLost - bonus;
}

// The best of a season count their victories and defeats.
void CountInEliteArena(Account& player, const BattleEnded& battle, const ITournamentEvent& season,
                       const TournamentProgression& own) {
  if (battle.IsDraw || season.GetType() != TournamentType::Seasonal ||
      season.EliteArenaWinLossLeaderboardId == 0 ||
      !DataManager::Instance().MeetsEliteArenaRequirements(own.Score, RankOf(player, season)))
    return;
  Ranking& ranking = RankingOf(player.World, season.EliteArenaWinLossLeaderboardId);
  ranking.Put(player.Id, EliteScoreAfter(ranking.ScoreOf(player.Id).Present, battle.IsWon));
  UpdatePvPSeasonalWinLossScore_Response update;
  update.Result = CommandResults::OK;
  update.WinLossScore = player.Get<Status>().CurrentPvPSeasonalWinLossScore =
      ranking.ScoreOf(player.Id).Present;
  player.Push(update);
}

// Who wins meets better opponents by his medals; in some tournaments, twice as soon, and so does who loses weaker ones.
int64_t MatchmakingScoreAfter(const TournamentProgression& own, int64_t score, const ITournamentData& data) {
  const bool isAggressive = data.GetMatchmakingCalculation() == MatchmakingCalculation::aggressiveConfig;
  return isAggressive ? std::max<int64_t>(own.MatchmakingScore + 2 * (score - own.Score), 0) : score;
}

void CountBattle(Account& player, const BattleEnded& battle) {
  const std::string& id = battle.Match.Setup.Subject->TournamentEventId;
  auto* const own = player.Get<Tournaments>().Find(id);
  const auto tournament = own ? FindTournament(player.World, id) : nullptr;
  if (!tournament || tournament->IsRankCalculationDone(player.World.Clock.Time())) return;
  own->BattleCount++;
  own->NumberOfTakedowns += battle.Defeated;
  battle.End->TournamentEventId = id;
  player.Did(TournamentBattleEnded{*tournament, *own, battle});
  CountInEliteArena(player, battle, *tournament, *own);
  const auto data = tournament->GetTournamentData();
  if (tournament->GetType() != TournamentType::SpecialEvent || !data) return;
  battle.Reward->TrophiesInit = own->Score;
  const int64_t score = std::max<int64_t>(own->Score + SettleMedals(player, battle, *data, *own), 0);
  battle.Reward->TrophiesChanged = static_cast<int32_t>(score - own->Score);
  own->MatchmakingScore = MatchmakingScoreAfter(*own, score, *data);
  own->Score = score;
  own->HighScore = std::max(own->HighScore, score);
  Place(player, *tournament, *own);
}

void TellRank(Account& player, const ITournamentEvent& season) {
  UpdatePvPSeasonalRank_Response update;
  update.Result = CommandResults::OK;
  update.Rank = player.Get<Status>().CurrentPvPSeasonalRank = RankOf(player, season);
  player.Push(update);
}

// A season's score is the trophies. While ranks are worked out, battles count that have begun before its end.
void FollowTrophies(Account& player, const TrophiesChanged& deed) {
  const int64_t now = player.World.Clock.Time();
  for (auto& [id, own] : player.Get<Tournaments>().Progressions) {
    if (own.TournamentType != TournamentType::Seasonal) continue;
    const auto season = own.EndTime > now ? FindTournament(player.World, id) : nullptr;
    const bool isLate = season && id == deed.Season && !season->IsRankCalculationDone(now);
    if (own.CloseTime <= now && !isLate) continue;
    own.Score = own.MatchmakingScore = deed.Trophies;
    own.HighScore = std::max(own.HighScore, own.Score);
    if (!season) continue;
    Place(player, *season, own);
    TellRank(player, *season);
  }
}

// --- The end

// Also when its event has ended: the ranking stays as it was.
Ptr<ITournamentEvent> FindEntered(World& world, const TournamentProgression& own) {
  for (const auto& event : EventsDuring<ITournamentEvent>(world, own.EndTime - 1, own.EndTime))
    if (event->TrackingId == own.EventId && event->IsValid()) return event;
  return nullptr;
}

Payout PayPrizes(Account& player, const ITournamentEvent& tournament, TournamentProgression& own) {
  own.RewardCollected = true;
  own.FinalRank = RankOf(player, tournament);
  const auto data = tournament.GetTournamentData();
  const auto prizes = data ? data->GetPrizeBrackets() : nullptr;
  const int64_t score = tournament.GetSettings().UseHighScoreForRewards ? own.HighScore : own.Score;
  Payout payout(player, PayoutKind::Purchase);
  // Who has only entered hasn't won anything.
  if (prizes && own.FinalRank > 0) {
    for (const auto& item : prizes->GetRewards(own.FinalRank, score)) payout.Give(*item);
  }
  const auto elite =
      data && tournament.GetType() == TournamentType::Seasonal ? data->GetEliteArenaPrizeBrackets() : nullptr;
  if (elite && DataManager::Instance().MeetsEliteArenaRequirements(own.Score, own.FinalRank)) {
    for (const auto& item : elite->GetRewards(own.FinalRank, score)) payout.Give(*item);
  }
  return payout;
}

void Collect(Session& session, const EndTournament_Request& request, EndTournament_Response& answer) {
  Account& player = *session.Player;
  auto* const own = player.Get<Tournaments>().Find(request.TournamentId);
  const auto tournament = own ? FindEntered(*session.World, *own) : nullptr;
  if (!tournament || !tournament->IsRankCalculationDone(session.World->Clock.Time()))
    throw Refused(CommandResults::INVALID);
  if (own->RewardCollected) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  const Payout payout = PayPrizes(player, *tournament, *own);
  answer.EventTrackingId = request.TournamentId;
  answer.FinalRank = own->FinalRank;
  payout.Tell(answer);
}

// What he hasn't collected while the event ran is his, and is shown to him as a missed reward.
void PayWhatIsLeft(Account& player, const PlayerCame&) {
  const Rules rules(player);
  for (auto& [_, own] : player.Get<Tournaments>().Progressions) {
    if (own.RewardCollected || own.EndTime > player.World.Clock.Time()) continue;
    if (const auto tournament = FindEntered(player.World, own))
      KeepUntilSeen(player, PayPrizes(player, *tournament, own));
  }
}

// --- Brawls

// The crests of a past season become coins, once for each event.
void ConvertCrests(Session& session, const BrawlCrestConversion_Request&,
                   BrawlCrestConversion_Response& answer) {
  Account& player = *session.Player;
  const auto running = EventsNow<BrawlCrestConversionEvent>(*session.World);
  if (running.empty()) throw Refused(CommandResults::EVENT_NOT_ACTIVE);
  const BrawlCrestConversionEvent& event = *running.front();
  Status& status = player.Get<Status>();
  if (status.BrawlCrestConversionEventId != event.TrackingId) {
    if (event.BrawlSeasonNumber <= status.BrawlSeasonNumber)
      throw Refused(CommandResults::BRAWL_CREST_CONVERSION_EVENT_ERROR);
    status.BrawlSeasonNumber = event.BrawlSeasonNumber;
    status.BrawlCrestConversionEventId = event.TrackingId;
    const int64_t crests = player.Get<Resources>().Of(SorvelResourceType::BrawlCoins);
    if (crests > 0 && !event.IgnoreConversion) {
      Payout payout(player);
      payout.Take(SorvelResourceType::BrawlCoins, crests);
      payout.Give(DataLink<RewardData>("reward_coins").Get(), crests * event.ConversionRate);
      answer.ModifiedResources = payout.Totals();
      answer.Rewards = payout.Rewards();
    }
  }
  answer.BrawlSeasonNumber = status.BrawlSeasonNumber;
  answer.BrawlConversionEventId = status.BrawlCrestConversionEventId;
}

}  // namespace

TournamentSave StandingOf(Account& player) {
  TournamentSave save = player.Get<Tournaments>();
  for (auto& [id, progression] : save.Progressions) {
    // One whose event is over would be looked for at length, and not be found.
    if (progression.EndTime <= player.World.Clock.Time()) continue;
    if (const auto tournament = FindTournament(player.World, id))
      progression.FinalRank = RankOf(player, *tournament);
  }
  return save;
}

const Area TOURNAMENTS([](CommandTable& commands) {
  commands.Add<GetTournament_Request>(
      [](Session& session, const GetTournament_Request&, GetTournament_Response& answer) {
        answer.Save = StandingOf(*session.Player);
      });
  commands.Add<SubscribeToTournament_Request>(&Enter);
  commands.Add<EndTournament_Request>(&Collect);
  commands.Add<BrawlCrestConversion_Request>(&ConvertCrests);
  commands.Add<SetHasSeenBrawlInfo_Request>(
      [](Session& session, const SetHasSeenBrawlInfo_Request&, SetHasSeenBrawlInfo_Response&) {
        session.Player->Get<Status>().HasSeenBrawlInfoPopup = true;
      });
});
const Area TOURNAMENT_BATTLES([](Deeds& deeds) {
  deeds.On<BattleEnded>(&CountBattle);
  deeds.On<TrophiesChanged>(&FollowTrophies);
  deeds.On<PlayerCame>(&PayWhatIsLeft);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Tournaments>(); });
});

}  // namespace Backend
