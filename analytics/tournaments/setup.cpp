#include "core/setup/setup.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/price_names.h"
#include "analytics/live_events/live_event_facts.h"
#include "analytics/tournaments/tournament_facts.h"
#include "commands/tournaments/tournament_save.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/definitions.h"
#include "data/manager/data_manager.h"
#include "engine/scene/component.h"
#include "events/battle_tab_events.h"
#include "events/championship_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "social/championship/alliance_championship_manager.h"

namespace Zal {

namespace {

using Tournament = Ptr<ITournamentEvent>;

void SetTrophies() {
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::TrophyBalance,
                                      PlayerSave::Instance().PlayerStatus->Trophies);
}

// --- Entering

void TellSeasonBegin(const ITournamentEvent& season) {
  SetTrophies();
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::CurrentSeason, season.TrackingId);
  AnalyticsUtilities::SetUserProperty(
      &TrackingConfiguration::CurrentSeasonHighScore,
      PlayerSave::Instance().Get<TournamentSave>().GetPlayerHighScore(season.TrackingId));
  Properties report = {{"sl_name", season.GetSettings().TournamentTitle}, {"sl_uuid", season.TrackingId}};
  TournamentFacts::AddScoring(report, season);
  AddLiveEvent(report, season);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::SeasonBegin, std::move(report));
}

void TellCupBegin(const ITournamentEvent& cup, int64_t score, int64_t alliancePoints) {
  AnalyticsUtilities::AddUserProperty(&TrackingConfiguration::NbLotParticipated, 1);
  const auto data = cup.GetTournamentData();
  const auto cost = data ? data->GetCost() : nullptr;
  Properties report = {{"lot_uuid", TournamentFacts::AttemptId(cup)},
                       {"lot_id", cup.TrackingId},
                       {"lot_name", cup.GetSettings().TournamentTitle},
                       {"lot_signup_cost", cost ? cost->GetValue(0) : 0},
                       {"lot_signup_currency", NameOfResource(cost)},
                       {"player_start_medals", score},
                       {"player_start_ap", alliancePoints},
                       {"lot_ap_multiplier", cup.GetSettings().AlliancePointsMultiplier}};
  TournamentFacts::AddChampionship(report, AllianceChampionshipManager::GetActiveChampionship().Get());
  TournamentFacts::AddRules(report, cup, TournamentFacts::Rules::Listed);
  AddLiveEvent(report, cup);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::LiveOpsTournamentBegin, std::move(report));
}

void TellBegin(const Tournament& tournament, int64_t score, int64_t alliancePoints) {
  if (!tournament) return;
  if (tournament->GetType() == TournamentType::Seasonal) TellSeasonBegin(*tournament);
  if (tournament->GetType() == TournamentType::SpecialEvent) TellCupBegin(*tournament, score, alliancePoints);
}

// --- The end

void TellSeasonEnd(const ITournamentEvent& season, int64_t rank) {
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::CurrentSeason, "no_season");
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::CurrentSeasonHighScore, 0);
  SetTrophies();
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  const int64_t score = save.GetPlayerCurrentScore(season.TrackingId);
  const auto arena = DataManager::Instance().GetArenaDataByTrophiesAndRank(score, rank);
  Properties report = {{"sl_name", season.GetSettings().TournamentTitle},
                       {"sl_uuid", season.TrackingId},
                       {"player_final_SL_score", int32_t(score)},
                       {"player_SL_highscore", int32_t(save.GetPlayerHighScore(season.TrackingId))},
                       {"player_final_rank", rank == 0 ? NOT_AVAILABLE : std::to_string(rank)},
                       {"nb_total_SL_battle_played", save.GetBattleCount(season.TrackingId)},
                       {"player_final_arena", arena ? arena->DevName : NOT_AVAILABLE}};
  TournamentFacts::AddScoring(report, season);
  AddLiveEvent(report, season);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::SeasonEnd, std::move(report));
}

void TellCupEnd(const ITournamentEvent& cup, int64_t rank) {
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  const int64_t takedowns = save.GetPlayerNumberOfTakedowns(cup.TrackingId);
  const bool hasBonus = cup.CanGiveBonusPoint();
  const bool isReached = takedowns >= cup.GetSettings().NumberOfTakedowns;
  Properties report = {{"lot_uuid", TournamentFacts::AttemptId(cup)},
                       {"lot_id", cup.TrackingId},
                       {"lot_name", cup.GetSettings().TournamentTitle},
                       {"player_final_tournament_score", int32_t(save.GetPlayerCurrentScore(cup.TrackingId))},
                       {"player_highest_tournament_score", int32_t(save.GetPlayerHighScore(cup.TrackingId))},
                       {"player_final_rank", rank},
                       {"bonus_complete", !hasBonus   ? NOT_AVAILABLE
                                          : isReached ? "1"
                                                      : "0"},
                       {"total_creature_kills", hasBonus ? std::to_string(takedowns) : NOT_AVAILABLE},
                       {"nb_total_lot_battle_played", save.GetBattleCount(cup.TrackingId)}};
  TournamentFacts::AddChampionship(report, AllianceChampionshipManager::GetActiveChampionship().Get());
  TournamentFacts::AddRules(report, cup, TournamentFacts::Rules::Summed);
  AddLiveEvent(report, cup);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::LiveOpsTournamentEnd, std::move(report));
}

void TellEnd(const std::string& trackingId, int64_t rank) {
  const auto tournament = TournamentEventManager::Instance().GetTournament(trackingId);
  if (!tournament) return LogWrapper::LogError("Invalid Tournament Tracking Id : " + trackingId);
  if (tournament->GetType() == TournamentType::Seasonal) TellSeasonEnd(*tournament, rank);
  if (tournament->GetType() == TournamentType::SpecialEvent) TellCupEnd(*tournament, rank);
}

// The player has collected what his alliance has won.
void TellChampionshipEnd(const std::string& trackingId, const std::string& reward, int64_t alliancePoints,
                         int64_t ownPoints, int64_t tier) {
  const auto event = GlimraEventManager::Instance().GetEvent(trackingId);
  const auto championship = event.As<IAllianceChampionshipEvent>();
  if (!championship) return LogWrapper::LogError("Invalid Tournament Tracking Id : " + trackingId);
  Properties report = {
      {"player_total_ap_contributed", ownPoints},
      {"guild_total_ap", alliancePoints},
      {"tier_reached", tier},
      {"reward_earned", reward},
      {"liveops_championship_id", championship->TrackingId},
      {"liveops_championship_name", championship->Name},
      {"liveops_start_championship_timestamp", TrackedTime(championship->Actual.UtcBeginAt)},
      {"liveops_end_championship_timestamp", TrackedTime(championship->GetTournamentEndDate())}};
  AddLiveEvent(report, trackingId);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::AllianceChampionshipEnd, std::move(report));
}

class TournamentReports : public Engine::Component {
  void OnEnabled() override {
    _listeners.Add(EventDelegate::TournamentSubscribed, &TellBegin);
    _listeners.Add(EventDelegate::TournamentEndedEvent, &TellEnd);
    _listeners.Add(EventDelegate::AllianceChampionshipEndedEvent, &TellChampionshipEnd);
  }
};

}  // namespace

const Setup TOURNAMENT_REPORTS([](Engine::World& world) { DefineManager<TournamentReports>(world); });

}  // namespace Zal
