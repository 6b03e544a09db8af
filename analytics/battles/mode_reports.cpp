#include "analytics/battles/mode_reports.h"

#include <algorithm>

#include "analytics/battles/battle_facts.h"
#include "analytics/battles/campaign_report.h"
#include "analytics/challenges/challenge_reports.h"
#include "analytics/hub/location_accuracy.h"
#include "analytics/live_events/live_event_facts.h"
#include "analytics/tournaments/tournament_facts.h"
#include "commands/map/raid_save.h"
#include "commands/tournaments/tournament_save.h"
#include "commands/tours/tour_messages.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/raid_data.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_reports.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_reports.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/player_save.h"
#include "social/championship/alliance_championship_manager.h"

namespace Zal {

namespace {

using Facts = BattleFacts;
using Battle = BattleEndEventParameters;
using Side = BattleFacts::Side;
using Report = std::optional<BattleReport>;

// What all but the campaign's say.
Properties Common(const Battle& battle) {
  return {{"battle_id", battle.BattleId},
          {"duration", battle.Duration},
          {"result", Facts::ResultOf(battle)},
          {"nb_turns_played", battle.TurnCounter},
          {"did_first_move", battle.FirstMovePlayer == RunningGame::Current().AccountId()},
          {"pvp_match_uuid", Facts::OrUnknown(battle.UpiPvpMatchUuid)}};
}

void AddFighters(Properties& report, const Battle& battle) {
  Facts::AddFighters(report, battle, Side::Mine);
  Facts::AddFighters(report, battle, Side::Theirs);
}

void AddMatchmaking(Properties& report, const Battle& battle) {
  report["mm_uuid"] = battle.MatchmakingUid;
  report["mm_player_power_score"] = battle.PlayerPowerScore;
  report["mm_power_score_difference"] = battle.PowerScoreDiff;
  report["player_battle_score_lifetime"] = battle.PlayerLifetimeScore;
}

// As analysts know the kind of opponent. Nobody counts what a computer does.
void AddRival(Properties& report, const Battle& battle) {
  const bool isComputer = Facts::IsAgainstComputer(battle);
  report["playing_against"] = isComputer ? "AI" : "Human";
  report["ai_type"] = isComputer ? Facts::OrUnknown(battle.AiName) : NOT_AVAILABLE;
  report["opponent_battle_score_lifetime"] = battle.OpponentLifetimeScore;
  Facts::AddActions(report, battle);
  Facts::AddOpponent(report, battle);
  if (!isComputer) return;
  for (const char* const name :
       {"opponent_battle_score_lifetime", "opponent_nb_actions_played", "opponent_nb_autoplay_turns"})
    report[name] = NOT_AVAILABLE;
}

void AddTrophies(Properties& report, const Battle& battle) {
  const auto opponent = battle.MatchData.GetFirstOpponent();
  const auto account = opponent && !Facts::IsAgainstComputer(battle)
                           ? battle.MatchData.GetAccount(opponent->AccountId)
                           : nullptr;
  const auto arena = account ? DataManager::Instance().GetArenaDataByTrophies(account->Trophies) : nullptr;
  const std::any unknown = NOT_AVAILABLE;
  report["opponent_arena"] = arena ? arena->DevName : "";
  report["opponent_balance_trophy"] = account ? std::any(account->Trophies) : unknown;
  report["trophy_difference"] =
      account ? std::any(battle.TrophiesInit - int32_t(account->Trophies)) : unknown;
}

// --- Against others, or a computer that stands in for them

// The save counts the battle later.
Report TellArena(const Battle& battle) {
  const auto& status = *PlayerSave::Instance().PlayerStatus;
  const std::string result = Facts::ResultOf(battle);
  const int32_t won = status.MatchWinCount + (result == "Win"),
                lost = status.MatchLoseCount + (result == "Lose");
  const int32_t all = won + lost + status.MatchDrawCount + (result == "Draw");
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::BattleWon, won);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::BattleLost, lost);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::BattlePlayed, all);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::TrophyBalance,
                                      battle.TrophiesInit + battle.TrophiesChanges);
  Properties report = Common(battle);
  report["ftue_battle"] = 0;
  report["battle_number"] = all;
  report["delta_trophy"] = battle.TrophiesChanges;
  report["game_mode"] = std::string(GameModeToString(battle.GameMode));
  AddMatchmaking(report, battle);
  AddRival(report, battle);
  AddTrophies(report, battle);
  Facts::AddIncubators(report, battle);
  Facts::AddFallen(report, battle);
  AddFighters(report, battle);
  Facts::AddTeams(report, battle);
  return {{&TrackingConfiguration::BattleEnd, std::move(report)}};
}

Ptr<ITournamentEvent> TournamentOf(const Battle& battle) {
  auto tournament = TournamentEventManager::Instance().GetTournament(battle.TournamentTrackingId);
  if (!tournament) LogWrapper::LogError("Invalid Tournament Tracking Id : " + battle.TournamentTrackingId);
  return tournament;
}

Report TellSeason(const Battle& battle) {
  const auto season = TournamentOf(battle);
  if (!season) return std::nullopt;
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  const auto& status = *PlayerSave::Instance().PlayerStatus;
  const auto highest = int32_t(save.GetPlayerHighScore(season->TrackingId));
  const int32_t battles = save.GetBattleCount(season->TrackingId);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::CurrentSeasonHighScore, highest);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::TrophyBalance, status.Trophies);
  const auto opponent = battle.MatchData.GetFirstOpponent();
  const auto account = opponent ? battle.MatchData.GetAccount(opponent->AccountId) : nullptr;
  const auto rules = GetConfiguration<BattleConfiguration>();
  const auto floor = DataManager::Instance().GetCurrentFloorArenaData();
  Properties report = Common(battle);
  report["sl_uuid"] = season->TrackingId;
  report["sl_name"] = season->GetSettings().TournamentTitle;
  report["opponent_current_sl_score"] = account ? int32_t(account->Trophies) : 0;
  report["player_current_sl_score"] = int32_t(save.GetPlayerCurrentScore(season->TrackingId));
  report["player_current_sl_high_score"] = highest;
  report["match_start_leaderboard_position"] = status.CurrentPvPSeasonalRank;
  report["nb_current_battle_played"] = battles;
  report["time_left_before_end"] = TimeOfLiveEvent(season->TrackingId).Left;
  report["delta_trophy"] = battle.TrophiesChanges;
  report["floor_reached"] = battle.ArenaFloorHit;
  report["current_floor"] = floor ? int32_t(floor->TypeId) : 0;
  report["next_floor_unlocks_in"] = rules ? std::max(rules->ArenaFloorOpenMatchCount - battles, 0) : 0;
  TournamentFacts::AddScoring(report, *season);
  AddMatchmaking(report, battle);
  if (Facts::IsAgainstComputer(battle)) report["mm_power_score_difference"] = NOT_AVAILABLE;
  AddRival(report, battle);
  Facts::AddIncubators(report, battle);
  Facts::AddFallen(report, battle);
  AddFighters(report, battle);
  Facts::AddTeams(report, battle);
  AddLiveEvent(report, *season);
  return {{&TrackingConfiguration::SeasonBattleEnd, std::move(report)}};
}

Report TellCup(const Battle& battle) {
  AnalyticsUtilities::AddUserProperty(&TrackingConfiguration::NbLotBattlePlayed, 1);
  const auto cup = TournamentOf(battle);
  if (!cup) return std::nullopt;
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  const auto championship =
      GlimraEventManager::Instance().GetEvent(battle.ChampionshipTrackingId).As<IAllianceChampionshipEvent>();
  Properties report = Common(battle);
  report["lot_uuid"] = TournamentFacts::AttemptId(*cup);
  report["lot_id"] = cup->TrackingId;
  report["lot_name"] = cup->GetSettings().TournamentTitle;
  report["nb_current_battle_played"] = save.GetBattleCount(cup->TrackingId) + 1;
  report["player_current_tournament_score"] = battle.TrophiesInit;
  report["time_left_before_end"] = TimeOfLiveEvent(cup->TrackingId).Left;
  report["creature_kills"] = Facts::CountFallen(battle, Side::Theirs);
  report["player_medals_score"] = battle.TrophiesChanges;
  report["player_ap_score"] = battle.AlliancePointsChanges;
  AddMatchmaking(report, battle);
  TournamentFacts::AddChampionship(report, championship.Get());
  TournamentFacts::AddRules(report, *cup, TournamentFacts::Rules::Summed);
  Facts::AddOpponent(report, battle);
  AddFighters(report, battle);
  Facts::AddTeams(report, battle);
  AddLiveEvent(report, *cup);
  return {{&TrackingConfiguration::LiveOpsTournamentBattleEnd, std::move(report)}};
}

Report TellBrawl(const Battle& battle) {
  const auto brawl = BrawlEventManager::GetBrawlEvent(battle.BrawlTrackingId);
  if (!brawl) return std::nullopt;
  Properties report = Common(battle);
  report["battle_type"] = "4v4";
  report["ai_type"] = Facts::OrUnknown(battle.AiName);
  TournamentFacts::AddPerks(report, *brawl);
  Facts::AddFallen(report, battle);
  Facts::AddOpponent(report, battle);
  AddFighters(report, battle);
  Facts::AddTeams(report, battle);
  AddLiveEvent(report, *brawl);
  return {{&TrackingConfiguration::BrawlBattleEnd, std::move(report)}};
}

// --- With others

// The save counts the battle before it is reported.
Report TellRaid(const Battle& battle) {
  const auto raid = DataLink<RaidData>(RaidData::GetRaidDataIdFromRaidId(battle.RaidId)).GetNoWarning();
  const auto pile = raid ? raid->RewardPile : nullptr;
  const RaidParticipation own = PlayerSave::Instance().Get<RaidSave>().GetRaidParticipation(battle.RaidId);
  const auto nameAt = [&](int64_t index) {
    const auto reward = pile ? pile->GetNextReward(index) : nullptr;
    return reward ? reward->DevName : NOT_AVAILABLE;
  };
  const bool isPaid = Facts::IsWon(battle) && pile;
  Properties report = Common(battle);
  report["raid_id"] = battle.RaidId;
  report["lobby"] = battle.MatchData.MatchLoopUUID;
  report["raid_battle_attempt"] = own.BattleCount;
  report["reward_name"] = isPaid ? nameAt(own.VictoryCount - 1) : NOT_AVAILABLE;
  report["reward_id"] = Facts::OrUnknown(isPaid ? pile->GetNextRewardGuid(own.VictoryCount - 1) : "");
  report["total_rewards"] = pile ? pile->GetMaxAmount() : int64_t(0);
  report["next_available_reward"] = nameAt(own.VictoryCount);
  report["player_nb_kills"] = Facts::CountFallen(battle, Side::Theirs);
  report["battle_raid_end_reason"] = battle.HasSurrender ? "give up vote" : "regular";
  Facts::AddFighters(report, battle, Side::Mine);
  Facts::AddRaid(report, battle);
  AddLocationAccuracy(report);
  return {{&TrackingConfiguration::RaidBattleEnd, std::move(report)}};
}

// --- Against the computer

void Add(Properties& report, const Properties& more) {
  for (const auto& [name, value] : more) report.Add(name, value);
}

Report TellTour(const Battle& battle) {
  const auto season = TourHelper::GetTourEvent();
  const auto tour = TourHelper::GetTourBattleEvent();
  if (!season || !tour || !battle.TourMatchResult) return std::nullopt;
  TourMatchResult result;
  OrvexNet::SfcSerializer::InitializeObject(result, *battle.TourMatchResult);
  Properties report = Common(battle);
  report["is_first_win"] = Facts::IsWon(battle) && !result.IsRewardCollected;
  report["current_battle_track_node"] = result.NodeIndex + 1;
  report["battle_type"] = battle.GameMode == GameMode::TourRaid ? "Raid" : "Regular";
  report["ai_type"] = Facts::OrUnknown(battle.AiName);
  Add(report, TourReports::About(*season));
  Add(report, TourReports::About(*tour));
  Facts::AddFallen(report, battle);
  AddFighters(report, battle);
  AddLiveEvent(report, *tour);
  return {{&TrackingConfiguration::TTETrackBattleEnd, std::move(report)}};
}

Report TellChallenge(const Battle& battle) {
  if (!battle.ChallengeProgression) return std::nullopt;
  const PVEChallengeProgression& progress = *battle.ChallengeProgression;
  const auto challenge = DataManager::Instance().GetPVEChallenge(progress.ChallengeDataGuid);
  const int64_t steps = challenge ? std::ssize(challenge->GetSteps()) : 0;
  const int64_t step = std::max<int64_t>(progress.WinCounter - (Facts::IsWon(battle) ? 1 : 0), 0);
  const auto place = ChallengeReports::IsValid() ? ChallengeReports::Instance().Location() : nullptr;
  Properties report = Common(battle);
  report["pve_challenge_attempt_id"] = ChallengeReports::AttemptId(progress);
  report["pve_challenge_type"] = ChallengeReports::TypeOf(progress);
  report["current_step"] = int32_t(std::min(step + 1, steps));
  report["number_continues"] = progress.ContinueCounter;
  report["number_current_step_tries"] =
      step < std::ssize(progress.StepsTries) ? progress.StepsTries[step] : 0;
  report["time_left_before_end"] = TimeOfLiveEvent(progress.TrackingEventId).Left;
  report["location_id"] = place ? place->Id() : NOT_AVAILABLE;
  report["proeminence_score"] = place ? place->Prominence() : 0;
  report["longitude_location"] = place ? place->Longitude() : 0;
  report["latitude_location"] = place ? place->Latitude() : 0;
  report["cb_uuid"] = progress.TrackingEventId;
  report["ai_type"] = Facts::OrUnknown(battle.AiName);
  Facts::AddActions(report, battle);
  if (Facts::IsAgainstComputer(battle)) report["opponent_nb_actions_played"] = NOT_AVAILABLE;
  Facts::AddFallen(report, battle);
  AddFighters(report, battle);
  AddLiveEvent(report, progress.TrackingEventId);
  AddLocationAccuracy(report);
  return {{&TrackingConfiguration::PVEChallengeBattleEnd, std::move(report)}};
}

Report TellIsle(const Battle& battle) {
  Properties report = Common(battle);
  report["battle_type"] =
      battle.GameMode == GameMode::IOT_BATTLE ? "isle of trials battle" : "isle of trials boss battle";
  report["ai_type"] = Facts::OrUnknown(battle.AiName);
  if (battle.IOTMatchResult) {
    IOTMatchResult result;
    OrvexNet::SfcSerializer::InitializeObject(result, *battle.IOTMatchResult);
    const Isle isle = IsleOfTrialManager::Instance().Current();
    if (isle.IsThere()) Add(report, IsleReports::About(isle, result.IOTNodeGuid));
  }
  Facts::AddFallen(report, battle);
  AddFighters(report, battle);
  Facts::AddTeams(report, battle);
  return {{&TrackingConfiguration::IOTBattleEnd, std::move(report)}};
}

}  // namespace

std::optional<BattleReport> CountAndReport(const Battle& battle, const CampaignProgression& campaignBefore) {
  switch (battle.GameMode) {
    case GameMode::Battle_Tuto:
    case GameMode::Campaign:
      return {{&TrackingConfiguration::CampaignModeBattleEnd, CampaignReportOf(battle, campaignBefore)}};
    case GameMode::PvEChallenge:
      return TellChallenge(battle);
    case GameMode::Tournament:
      return TellCup(battle);
    case GameMode::Seasonal:
      return TellSeason(battle);
    case GameMode::Raid:
      return TellRaid(battle);
    case GameMode::Tour:
    case GameMode::TourRaid:
      return TellTour(battle);
    case GameMode::Brawl:
      return TellBrawl(battle);
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      return TellIsle(battle);
    default:
      return TellArena(battle);
  }
}

}  // namespace Zal
