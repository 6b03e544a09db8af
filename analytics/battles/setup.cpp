#include "core/setup/setup.h"

#include "analytics/battles/battle_reports.h"
#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "core/setup/definitions.h"

namespace Zal {

namespace {

// What the maker's analytics hear of a mode's battles beside the creatures and the outcome. All but raids and the
// campaign belong to a live event.
struct BattleKind {
  AnalyticsUtilities::EventEntry Event;
  const char* Properties;
};

// They don't hear of battles in the arena outside a season.
constexpr BattleKind MATCHES[] = {
    {&TrackingConfiguration::SeasonBattleEnd,
     "ai_type, client_context, container_id, container_name, container_slot_position, delta_trophy, is_hidden_ai, "
     "is_mercy_ai, is_optional_ai, event_name, Latency GameServer, mm_uuid, nb_current_battle_played, "
     "player_battle_score_lifetime, player_current_sl_high_score, player_current_sl_score, "
     "match_start_leaderboard_position, player_team_metascore, playing_against, score_function_rank, "
     "score_function_rewards, sl_name, sl_uuid, time_left_before_end, victory_bar_current_step, floor_reached, "
     "current_floor, next_floor_unlocks_in"},
    {&TrackingConfiguration::LiveOpsTournamentBattleEnd,
     "client_context, creature_kills, hybridization_authorized, is_hidden_ai, is_mercy_ai, is_optional_ai, "
     "event_name, Latency GameServer, lot_id, lot_name, lot_uuid, player_ap_score, "
     "player_current_tournament_score, player_medals_score, rarity_available_authorized, time_left_before_end, "
     "tournament_level_adjusted"},
    {&TrackingConfiguration::TTETrackBattleEnd,
     "tte_track_name, tte_track_id, tte_track_start_event_timestamp, tte_track_end_event_timestamp, tte_name, "
     "tte_id, tte_start_event_timestamp, tte_end_event_timestamp, is_first_win, current_battle_track_node, ai_type, "
     "opponent_nb_kills, event_name, battle_type"},
    {&TrackingConfiguration::BrawlBattleEnd, "perk_front_row, perk_back_row, event_name, battle_type"},
    {&TrackingConfiguration::RaidBattleEnd,
     "battle_id, battle_raid_end_reason, event_name, client_context, duration, Latency GameServer, lobby, "
     "next_available_reward, raid_battle_attempt, raid_battle_metascore, raid_boss_creatures_aet, "
     "raid_boss_creatures_class, raid_boss_creatures_ids, raid_boss_creatures_level, raid_boss_creatures_metascore, "
     "raid_boss_creatures_name, raid_boss_creatures_rarity, raid_boss_health_remaining, "
     "raid_minions_creature_classes, raid_minions_creature_levels, raid_minions_creature_names, "
     "raid_minions_creature_rarities, raid_minions_creatures_aet, raid_minions_creatures_ids, "
     "raid_minions_creatures_metascore, raid_minions_health_remaining, total_rewards"}};

// Against the game itself.
constexpr BattleKind EPISODES[] = {
    {&TrackingConfiguration::CampaignModeBattleEnd,
     "chapter_course_index, chapter_name, mission_course_index, first_win, mission_difficulty, "
     "special_objective_completed, special_objective_status"},
    {&TrackingConfiguration::PVEChallengeBattleEnd,
     "pve_challenge_attempt_id, pve_challenge_type, current_step, number_continues, number_current_step_tries, "
     "time_left_before_end, location_id, proeminence_score, battle_id, ai_type, nb_turns_played, "
     "player_nb_actions_played, player_nb_autoplay_turns, player_nb_kills, opponent_nb_kills, "
     "opponent_nb_actions_played, event_name, client_context, Latency GameServer, horizontal_accuracy, "
     "vertical_accuracy, player_battle_creatures_metascore, player_battle_metascore, session_id_event"},
    {&TrackingConfiguration::IOTBattleEnd,
     "battle_type, battle_id, ai_type, nb_turns_played, result, iot_name, iot_id, hard_mode, node_type, node_id, "
     "iot_start_event_timestamp, iot_end_event_timestamp"}};

CustomData FactsOf(const Properties& report, const BattleKind& kind) {
  CustomData data = CustomDataOf(report, NamesIn(kind.Properties));
  const bool isCampaign = kind.Event == &TrackingConfiguration::CampaignModeBattleEnd;
  if (isCampaign) data["battle_type"] = "Campaign";
  const bool hasEvent = report.Contains("liveops_event_name");
  return hasEvent ? CustomDataOf(report, NamesIn(LIVE_EVENT), std::move(data)) : data;
}

}  // namespace

const Setup BATTLE_REPORTS([](Engine::World& world) {
  DefineManager<BattleReports>(world);
  for (const BattleKind& kind : MATCHES) {
    DefineReport(world, kind.Event, [&kind](AV2AnalyticsService& service, const Properties& report) {
      auto battle = BattleReports::Instance().ToPvpPlayer();
      // In a tour, the first victory brings something, which was told just before.
      const bool isPaid = kind.Event == &TrackingConfiguration::TTETrackBattleEnd &&
                          GetProperty<bool>(report, "is_first_win") == true;
      if (isPaid && service.LatestChange().HasValue()) battle.ItemActionUUID = service.LatestChange();
      service.Queue(std::move(battle), FactsOf(report, kind));
    });
  }
  for (const BattleKind& kind : EPISODES) {
    DefineReport(world, kind.Event, [&kind](AV2AnalyticsService& service, const Properties& report) {
      auto episode = BattleReports::Instance().ToEpisode();
      if (service.LatestChange().HasValue()) episode.ItemActionUUID = service.LatestChange();
      service.Queue(std::move(episode), FactsOf(report, kind));
    });
  }
});

}  // namespace Zal
