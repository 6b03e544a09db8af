#include "core/setup/setup.h"

#include <algorithm>

#include "analytics/hub/firebase_analytics_manager.h"
#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "commands/roster/grow_creature.h"
#include "core/setup/definitions.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/creature_upgrade_events.h"
#include "net/auth/credential_manager.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

// Properties that several reports have.
constexpr const char* CHAMPIONSHIP =
    "liveops_championship_id, liveops_championship_name, liveops_end_championship_timestamp, "
    "liveops_start_championship_timestamp";
constexpr const char* CALENDAR =
    "liveops_event_temporal, liveops_campaign_id, calendar_id, calendar_name, calendar_start_time, "
    "calendar_end_time, nb_times_collected, nb_rewards_available";
constexpr const char* ISLE_NODE =
    "iot_name, iot_id, hard_mode, node_type, node_id, node_name, node_number, iot_start_event_timestamp, "
    "iot_end_event_timestamp";

// A step on some way through the game. Most reports say no more than this, and some of their properties. Odd names and
// values are those that the collector knows.
struct ProgressReport {
  AnalyticsUtilities::EventEntry Event;
  Kestova::Analytics::TaskType TaskType;
  const char* TaskId;
  GameTaskTimeline Timeline;
  const char* Properties;
  std::vector<const char*> Groups;
  CustomData (*Begin)() = &DefaultCustomData;  // what it says besides
};

CustomData Nothing() { return {}; }
// Analysts know the events of the whole community by names of their own.
template <bool IsStart>
CustomData Challenge() {
  CustomData data = DefaultCustomData();
  data["event_name"] = IsStart ? "Community Challenge Start" : "Community Challenge Contribution";
  return data;
}

const std::vector<ProgressReport>& ProgressReports() {
  static const std::vector<ProgressReport> reports = {
      {&TrackingConfiguration::BattlePassStart,
       TaskType::SideContent,
       "Battle Pass",
       GameTaskTimeline::Start,
       "current_battle_pass_season_name, current_battle_pass_node, nb_nodes, nb_bonus_nodes",
       {},
       &Nothing},
      {&TrackingConfiguration::BattlePassProgress,
       TaskType::SideContent,
       "Battle Pass",
       GameTaskTimeline::Update,
       "current_battle_pass_season_name, current_battle_pass_node, track_info",
       {},
       &Nothing},
      {&TrackingConfiguration::TTEBegin,
       TaskType::Quest,
       "TTE",
       GameTaskTimeline::Start,
       "tte_name, tte_id, tte_start_event_timestamp, tte_end_event_timestamp",
       {LIVE_EVENT}},
      {&TrackingConfiguration::TTEEnd,
       TaskType::Quest,
       "TTE",
       GameTaskTimeline::End,
       "tte_name, tte_id, tte_start_event_timestamp, tte_end_event_timestamp",
       {LIVE_EVENT}},
      {&TrackingConfiguration::SeasonBegin,
       TaskType::PVP,
       "Seasonal League",
       GameTaskTimeline::Start,
       "client_context, Latency GameServer, score_function_rank, score_function_rewards, "
       "session_id_event, sl_name, sl_uuid",
       {LIVE_EVENT}},
      {&TrackingConfiguration::SeasonEnd,
       TaskType::PVP,
       "Seasonal League",
       GameTaskTimeline::End,
       "client_context, Latency GameServer, nb_total_SL_battle_played, player_final_arena, "
       "player_final_rank, player_final_SL_score, player_SL_highscore, score_function_rank, "
       "score_function_rewards, session_id_event, sl_name, sl_uuid",
       {LIVE_EVENT}},
      {&TrackingConfiguration::LiveOpsTournamentBegin,
       TaskType::PVP,
       "Tournament",
       GameTaskTimeline::Start,
       "client_context, Latency GameServer, hybridization_authorized, lot_ap_multiplier, lot_id, "
       "lot_name, lot_signup_cost, lot_signup_currency, lot_uuid, player_start_ap, "
       "player_start_medals, rarity_available_authorized, session_id_event, "
       "tournament_level_adjusted, tournament_rules, tournament_rules_details",
       {LIVE_EVENT, CHAMPIONSHIP}},
      {&TrackingConfiguration::LiveOpsTournamentEnd,
       TaskType::PVP,
       "Tournament",
       GameTaskTimeline::End,
       "bonus_complete, client_context, hybridization_authorized, Latency GameServer, lot_id, "
       "lot_name, lot_uuid, nb_total_lot_battle_played, player_final_rank, "
       "player_final_tournament_score, player_highest_tournament_score, "
       "rarity_available_authorized, total_creature_kills, tournament_level_adjusted",
       {LIVE_EVENT, CHAMPIONSHIP}},
      {&TrackingConfiguration::AllianceChampionshipEnd,
       TaskType::Social,
       "Alliance Championship",
       GameTaskTimeline::End,
       "client_context, guild_total_ap, Latency GameServer, player_total_ap_contributed, "
       "reward_earned, tier_reached",
       {LIVE_EVENT, CHAMPIONSHIP}},
      {&TrackingConfiguration::MissionBegin,
       TaskType::Social,
       "Mission",
       GameTaskTimeline::Start,
       "mission_id, mission_category, mission_type, mission_value, mission_remainder, "
       "mission_duration, current_streak_multiplier, mission_name",
       {}},
      {&TrackingConfiguration::MissionEnd,
       TaskType::Social,
       "Mission",
       GameTaskTimeline::End,
       "mission_id, mission_category, mission_type, mission_name, mission_value, "
       "mission_remainder, mission_duration, current_streak_multiplier, is_rerolled, "
       "player_mission_duration, mission_result",
       {}},
      {&TrackingConfiguration::SanctuaryEvolve,
       TaskType::Social,
       "Sanctuary Evolve",
       GameTaskTimeline::Update,
       "sanctuary_start_timestamp, sanctuary_end_timestamp, sanctuary_level, "
       "level_sp_requirements",
       {}},
      {&TrackingConfiguration::LoginCalendarStarted,
       TaskType::SideContent,
       "LiveOps Login Calendar",
       GameTaskTimeline::Start,
       "",
       {CALENDAR}},
      {&TrackingConfiguration::LoginCalendarGiftCollected,
       TaskType::SideContent,
       "LiveOps Login Calendar",
       GameTaskTimeline::Update,
       "",
       {CALENDAR}},
      {&TrackingConfiguration::LoginCalendarNewRewardReady,
       TaskType::SideContent,
       "LiveOps Login Calendar",
       GameTaskTimeline::Update,
       "",
       {CALENDAR}},
      {&TrackingConfiguration::BrawlBegin,
       TaskType::PVP,
       "4v4 begin",
       GameTaskTimeline::Start,
       "perk_front_row, perk_back_row",
       {LIVE_EVENT}},
      {&TrackingConfiguration::GrowthGuideStart,
       TaskType::SideContent,
       "Growth Guide Track",
       GameTaskTimeline::Start,
       "gg_track_id, nb_of_days, type_player",
       {},
       &Nothing},
      {&TrackingConfiguration::GrowthGuideComplete,
       TaskType::SideContent,
       "Growth Guide Track",
       GameTaskTimeline::End,
       "gg_track_id, gg_track_name, nb_of_days",
       {},
       &Nothing},
      {&TrackingConfiguration::GrowthGuideDayActive,
       TaskType::SideContent,
       "Growth Guide Day",
       GameTaskTimeline::Start,
       "gg_day_id, day_number, nb_of_missions",
       {},
       &Nothing},
      {&TrackingConfiguration::GrowthGuideMissionComplete,
       TaskType::SideContent,
       "Growth Guide Day",
       GameTaskTimeline::Update,
       "gg_day_id, day_number, nb_of_missions, mission_id, mission_name, is_fallback",
       {},
       &Nothing},
      {&TrackingConfiguration::GrowthGuideDayComplete,
       TaskType::SideContent,
       "Growth Guide Day",
       GameTaskTimeline::End,
       "gg_day_id, gg_day_name, day_number, nb_of_missions",
       {},
       &Nothing},
      {&TrackingConfiguration::BootstrapEnd,
       TaskType::Other,
       "loading",
       GameTaskTimeline::End,
       "category, sub_category, total_time, bootstrap_count, bootstrap_id, bootstrap_source, "
       "state_jumped",
       {},
       &Nothing},
      {&TrackingConfiguration::PVEChallengeBegin,
       TaskType::PVE,
       "Pve Challenge",
       GameTaskTimeline::Start,
       "pve_challenge_attempt_id, pve_challenge_type, start_step, number_continues, "
       "resource_name_outflow, delta_resource_outflow, location_id, proeminence_score, "
       "pve_challenge_theoric_duration, time_left_before_end, distance_state",
       {LIVE_EVENT}},
      {&TrackingConfiguration::PVEChallengeEnd,
       TaskType::PVE,
       "Pve Challenge",
       GameTaskTimeline::End,
       "pve_challenge_attempt_id, pve_challenge_type, final_reached_step, final_result, "
       "number_continues, final_objective_step, pve_challenge_theoric_duration, "
       "time_left_before_end, number_life_left, location_id",
       {LIVE_EVENT}},
      {&TrackingConfiguration::GuildMissionEnd,
       TaskType::Social,
       "Alliance Mission",
       GameTaskTimeline::End,
       "mission, mission_number, mission_objective, amount_contributed",
       {}},
      {&TrackingConfiguration::AchievementComplete,
       TaskType::SideContent,
       "achievements",
       GameTaskTimeline::Start,
       "achievement_id, achievement_guid, achievement_category, achievement_type",
       {}},
      {&TrackingConfiguration::UnlockExpeditionDroneBpSlot,
       TaskType::SideContent,
       "Expedition Drone Slot Unlock",
       GameTaskTimeline::Update,
       "unlock_source",
       {},
       &Nothing},
      {&TrackingConfiguration::CampaignModeBegin,
       TaskType::Other,
       "Campaign",
       GameTaskTimeline::Start,
       "",
       {}},
      {&TrackingConfiguration::CommunityEventsMinimumParticipationReached,
       TaskType::Social,
       "Community Challenge",
       GameTaskTimeline::Start,
       "current_community_challenge_step, amount_contributed",
       {LIVE_EVENT},
       &Challenge<true>},
      {&TrackingConfiguration::CommunityEventsContribution,
       TaskType::Social,
       "Community Challenge",
       GameTaskTimeline::Update,
       "amount_contributed, current_community_challenge_step, max_community_challenge_steps, "
       "is_community_challenge_complete",
       {LIVE_EVENT},
       &Challenge<false>},
      {&TrackingConfiguration::CommunityEventsFinalRewardCollected,
       TaskType::Social,
       "Community Challenge",
       GameTaskTimeline::End,
       "total_amount_contributed, is_community_challenge_complete",
       {LIVE_EVENT},
       &Challenge<false>},
      {&TrackingConfiguration::IOTBegin,
       TaskType::Quest,
       "Isle of trials",
       GameTaskTimeline::Start,
       "iot_name, iot_id, hard_mode, iot_start_event_timestamp, iot_end_event_timestamp",
       {LIVE_EVENT}},
      {&TrackingConfiguration::IOTReviveNodeComplete,
       TaskType::Quest,
       "Isle of trials",
       GameTaskTimeline::Update,
       ISLE_NODE,
       {LIVE_EVENT}},
      {&TrackingConfiguration::IOTBattleNodeComplete,
       TaskType::Quest,
       "Isle of trials",
       GameTaskTimeline::Update,
       ISLE_NODE,
       {LIVE_EVENT}},
      {&TrackingConfiguration::IOTBossNodeComplete,
       TaskType::Quest,
       "Isle of trials",
       GameTaskTimeline::Update,
       ISLE_NODE,
       {LIVE_EVENT}},
  };
  return reports;
}

GameProgress ProgressOf(TaskType type, std::string taskId, GameTaskTimeline timeline) {
  return {.TaskType = type, .TaskId = std::move(taskId), .Timeline = timeline};
}

void DefineProgress(Engine::World& world, const ProgressReport& report) {
  std::vector<std::string> names = NamesIn(report.Properties);
  for (const char* const group : report.Groups) std::ranges::copy(NamesIn(group), std::back_inserter(names));
  DefineReport(world, report.Event,
               [report, names](AV2AnalyticsService& service, const Properties& properties) {
                 service.Send(ProgressOf(report.TaskType, report.TaskId, report.Timeline),
                              CustomDataOf(properties, names, report.Begin()));
               });
}

// The blank at the end of the first name belongs to it.
void DefineGift(Engine::World& world, AnalyticsUtilities::EventEntry event, GameTaskTimeline timeline) {
  DefineReport(world, event, [timeline](AV2AnalyticsService& service, const Properties& gift) {
    service.Send(ProgressOf(TaskType::Other, "FTCI", timeline),
                 CustomDataOf(gift, {"reward_track_id ", "reward_track_progress", "reward_track_max_nodes",
                                     "usd_gross_price_amt"}));
  });
}

// Tells the platform's own analytics which levels the creatures reach.
class CreatureLevels : public Engine::Component {
  void OnEnabled() override {
    _listeners.Add(EventDelegate::CreatureEvolvedEvent, [](const Ptr<EvolveCreature_Response>& response) {
      for (const Ptr<Creature>& creature : response->Creatures) {
        if (!creature->Data) continue;
        FirebaseAnalyticsManager::LogEvent(
            "level_up", {{"character", creature->Data->DevName}, {"level", creature->Level}});
      }
    });
  }
};

}  // namespace

const Setup PROGRESS_REPORTS([](Engine::World& world) {
  DefineManager<CreatureLevels>(world);
  for (const ProgressReport& report : ProgressReports()) DefineProgress(world, report);
  DefineGift(world, &TrackingConfiguration::FtciGiftGranted, GameTaskTimeline::Start);
  DefineGift(world, &TrackingConfiguration::FtciRewardCollect, GameTaskTimeline::Update);
  DefineGift(world, &TrackingConfiguration::FtciLastRewardCollected, GameTaskTimeline::End);

  DefineReport(
      world, &TrackingConfiguration::LevelUp, [](AV2AnalyticsService& service, const Properties& properties) {
        service.Send(
            ProgressOf(TaskType::Experience, TextOf(properties, "event_name"), GameTaskTimeline::Update),
            CustomDataOf(properties, {"client_context", "Latency GameServer", "level"}));
      });
  DefineReport(world, &TrackingConfiguration::ExpeditionDroneFtue,
               [](AV2AnalyticsService& service, const Properties& properties) {
                 const std::string timeline = TextOf(properties, "step_timeline");
                 service.Send(ProgressOf(TaskType::Experience, "Expedition Drone FTUE",
                                         timeline == "End"      ? GameTaskTimeline::End
                                         : timeline == "Update" ? GameTaskTimeline::Update
                                                                : GameTaskTimeline::Start),
                              CustomDataOf(properties, {"step_number", "step_name"}, {}));
               });
  DefineReport(world, &TrackingConfiguration::CampaignModeAllMissionsCleared,
               [](AV2AnalyticsService& service, const Properties& properties) {
                 service.Send(ProgressOf(TaskType::Other, "Campaign", GameTaskTimeline::Update),
                              CustomDataOf(properties, {"campaign_difficulty"}));
               });
  // The campaign ends with its harder half.
  DefineReport(world, &TrackingConfiguration::CampaignModeEnd,
               [](AV2AnalyticsService& service, const Properties&) {
                 CustomData data = DefaultCustomData();
                 data["campaign_difficulty"] = "intermediate";
                 service.Send(ProgressOf(TaskType::Other, "Campaign", GameTaskTimeline::End), data);
               });
  DefineReport(world, &TrackingConfiguration::FeatureUnlock,
               [](AV2AnalyticsService& service, const Properties& properties) {
                 service.Send(ProgressOf(TaskType::SideContent, TextOf(properties, "unlocked_feature_name"),
                                         GameTaskTimeline::End),
                              {});
               });
  DefineReport(world, &TrackingConfiguration::Born,
               [](AV2AnalyticsService& service, const Properties& properties) {
                 CustomData data = CustomDataOf(
                     properties, {"client_context", "game_context", "game_sub_context", "Latency GameServer",
                                  "server_api", "server_protocol_version", "server_version"});
                 const auto credentials = OrvexNetWrapper::GetService<OrvexNet::CredentialManager>();
                 data["first_login_type"] = credentials->GetPrimaryMethod().value_or(NOT_AVAILABLE);
                 service.Send(ProgressOf(TaskType::Other, "New Account", GameTaskTimeline::Start), data);
               });
});

}  // namespace Zal
