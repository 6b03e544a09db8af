#include "core/setup/setup.h"

#include "analytics/interactions/offer_reports.h"
#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "core/setup/definitions.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

// Fixed, or what a property of the report says; or nothing.
struct Text {
  Text() = default;
  Text(const char* text) : Value(text) {}
  std::optional<std::string> In(const Properties& report) const {
    if (!Value) return std::nullopt;
    return IsProperty ? CustomDataOf(report, {Value}, {})[Value] : Value;
  }
  const char* Value = nullptr;
  bool IsProperty = false;
};
Text Of(const char* property) {
  Text text(property);
  text.IsProperty = true;
  return text;
}

// What the player touches. Odd names are those that the collector knows.
struct Interaction {
  AnalyticsUtilities::EventEntry Event;
  Text Type, Feature, SubFeature, Description;
  const char* Properties;
  const char* Group = "";  // further ones, which several have
  bool HasEnvironment = true;
};

const std::vector<Interaction>& Interactions() {
  static const std::vector<Interaction> interactions = {
      {&TrackingConfiguration::GameInteraction,
       Of("interaction_type"),
       Of("feature_id"),
       Of("sub_feature_id"),
       {},
       "",
       "",
       false},
      {&TrackingConfiguration::StoreItemClicked,
       Of("interaction_type"),
       Of("feature_id"),
       Of("sub_feature_id"),
       {},
       "productId, product_bundle_id, description, product_category, product_sub_category, "
       "liveops_campaign_id, liveops_event_temporal, liveops_start_event_timestamp, "
       "liveops_end_event_timestamp, liveops_event_id, liveops_event_tracking_id, liveops_event_name"},
      {&TrackingConfiguration::IncubatorPreviewOpened,
       Of("interaction_type"),
       Of("feature_id"),
       Of("reward_name"),
       {},
       "transformation_context, transformation_subcontext, productId"},
      {&TrackingConfiguration::IncubatorDinoListPreviewOpened,
       Of("interaction_type"),
       Of("feature_id"),
       Of("reward_name"),
       {},
       "transformation_context, transformation_subcontext"},
      {&TrackingConfiguration::ClearRecycling, "click", "recycle_bin", "empty_bin", "empty recycle bin", ""},
      {&TrackingConfiguration::TTETrackButtonReplay, "click", "TTE", "TTE Restart",
       "Restart TTE using replay button",
       "event_name, tte_track_id, tte_track_name, tte_track_start_event_timestamp, "
       "tte_track_end_event_timestamp, tte_track_scaling, nb_of_nodes, nb_of_nodes_completed",
       LIVE_EVENT},
      {&TrackingConfiguration::GamerIdChanged,
       "click",
       "Gamer ID",
       "Change",
       {},
       "gamer_id, gamer_id_tag, Latency GameServer, overwrited"},
      {&TrackingConfiguration::GuildAction,
       "click",
       "Guild Action",
       Of("action_type"),
       {},
       "player_status, account_id_interactor, guild_id_interactor"},
      {&TrackingConfiguration::LeaderboardOpen,
       "click",
       "Leaderboard open",
       "Leaderboard open",
       {},
       "leader_ids, leader_ranks, leaderboard_type"},
      {&TrackingConfiguration::SanctuaryPlaceCreature,
       "click",
       "Sanctuary",
       "Place Creature",
       {},
       "access_type, sanctuary_start_timestamp, sanctuary_end_timestamp, sanctuary_level, "
       "placing_event_id, range, creature_start_timestamp, creature_end_timestamp, placing_duration, "
       "account_id, nb_slots_locked, nb_slots_available, nb_slots_maximum, creature_name, creature_rarity, "
       "creature_class, creature_level, placing_result"},
      {&TrackingConfiguration::SanctuaryCare,
       "click",
       "Sanctuary Care",
       Of("caring_type"),
       {},
       "access_type, sanctuary_start_timestamp, sanctuary_end_timestamp, sanctuary_level, caring_event_id, "
       "owner_account_id, dna_rewarded, sanctuary_points, creature_start_timestamp, "
       "creature_end_timestamp, creature_name, creature_rarity, creature_class, creature_level"},
      {&TrackingConfiguration::ContextualOfferPurchase, "click", "contextualOffer", Of("sub_feature_id"),
       Of("description"), "purchased_from, popup_uuid, transformation_context, transformation_subcontext", "",
       false},
      {&TrackingConfiguration::MarketOpen,
       "click",
       "Market",
       "Market Open",
       {},
       "transformation_context, transformation_subcontext",
       "",
       false},
      {&TrackingConfiguration::MissionReroll, "click", "Mission", "Mission End", "Free Reroll",
       "mission_id, mission_category, mission_type, mission_name, mission_value, mission_remainder, "
       "mission_duration, current_streak_multiplier, is_rerolled, player_mission_duration, mission_result"},
      {&TrackingConfiguration::MapObjectOpened,
       "click",
       "GeoObject",
       {},
       {},
       "geo_object_id, geo_object_idref, day_period, longitude_location, latitude_location, location_id, "
       "distance, proeminence_score, nb_reward, ad_watched, ad_present, sd_type, sd_reward_darts, "
       "sd_reward_soft_cash, sd_reward_hard_cash, sd_reward_scent_capsule, distance_state, "
       "horizontal_accuracy, vertical_accuracy, Latency GameServer, sd_scent_capsule_name",
       LIVE_EVENT},
      {&TrackingConfiguration::EmoteMessageSent,
       "click",
       "Message Sent",
       {},
       {},
       "battle_id, message_id, emote_id, emote_theme, message_name, emote_emotion, message_category, "
       "message_type, emotes_deck, client_context, Latency GameServer"},
      {&TrackingConfiguration::NewsCenterEvent,
       "click",
       "News Center",
       {},
       {},
       "action, hyperlink_url, client_context, deep_link_context, Latency GameServer, news_id, "
       "news_item_name, news_type, session_id_event"},
      {&TrackingConfiguration::CommunityEventsFirstHubEntry,
       "click",
       "community_challenge",
       "open_feature",
       {},
       "current_community_challenge_step",
       LIVE_EVENT},
      {&TrackingConfiguration::IOTOpen,
       "open_feature",
       "Isle of trials",
       {},
       {},
       "iot_name, iot_id, hard_mode, iot_start_event_timestamp, iot_end_event_timestamp",
       LIVE_EVENT},
      {&TrackingConfiguration::CreatureTrackerExpeditionDroneButton,
       "click",
       "expedition_tracker",
       "open_feature",
       {},
       "",
       "",
       false},
      {&TrackingConfiguration::CreatureTrackerExpeditionDroneTabSelected,
       "click",
       "expedition_tracker",
       Of("selected_tracker_ed_tab"),
       {},
       "",
       "",
       false},
      {&TrackingConfiguration::ExpeditionDroneSpeedupByHardcash, "click", "expedition_tracker", "speed_up",
       "hc_speed_up", "", "", false},
      {&TrackingConfiguration::ExpeditionDroneSpeedupByAds, "click", "expedition_tracker", "speed_up",
       "ads_speed_up", "", "", false},
  };
  return interactions;
}

void DefineInteraction(Engine::World& world, const Interaction& one) {
  std::vector<std::string> names = NamesIn(one.Properties);
  for (std::string& name : NamesIn(one.Group)) names.push_back(std::move(name));
  DefineReport(world, one.Event,
               [one, names = std::move(names)](AV2AnalyticsService& service, const Properties& report) {
                 service.Send(
                     GameInteraction{.InteractionType = *one.Type.In(report),
                                     .FeatureId = *one.Feature.In(report),
                                     .SubFeatureId = one.SubFeature.In(report),
                                     .Description = one.Description.In(report)},
                     CustomDataOf(report, names, one.HasEnvironment ? DefaultCustomData() : CustomData()));
               });
}

void DefinePopup(Engine::World& world, AnalyticsUtilities::EventEntry event, std::vector<std::string> names) {
  DefineReport(world, event, [names](AV2AnalyticsService& service, const Properties& report) {
    service.Send(AppPopup{.PopupId = *Of("popup_id").In(report),
                          .Source = AppPopupSource::Game,
                          .Action = AppPopupAction::Custom,
                          .CustomAction = Of("custom_action").In(report)},
                 CustomDataOf(report, names, {}));
  });
}

constexpr const char* LOBBY =
    "auto_join, boss_name, duration, lobby_owner, match_make_from_lobby, offline_raid_invitation, "
    "player_battle_creatures_ids, player_battle_creatures_level, player_battle_creatures_metascore, "
    "player_battle_creatures_name, player_battle_creatures_rarity, raid_boss_creature_rarity, raid_data_id, "
    "raid_lobby_id, result";

void DefineTutorial(Engine::World& world) {
  DefineReport(world, &TrackingConfiguration::FtueAssigned,
               [](AV2AnalyticsService& service, const Properties& report) {
                 auto data = CustomDataOf(report, {"ftue_data_guid"});
                 data["ftue_step_number"] = "0";
                 service.Send(
                     GameTutorial{.StepId = "FTUE Assigned", .FtueVersion = Of("Ftue Name").In(report)},
                     data);
               });
  DefineReport(world, &TrackingConfiguration::FtueStepStarted,
               [](AV2AnalyticsService& service, const Properties& report) {
                 const auto tutorial = DataLink<FTUEData>(*Of("ftue_data_guid").In(report)).GetNoWarning();
                 service.Send(GameTutorial{.StepId = *Of("onboarding_type").In(report),
                                           .FtueVersion = tutorial ? tutorial->TrackingKey : NOT_AVAILABLE},
                              CustomDataOf(report, {"step_name", "ftue_step_number", "ftue_data_guid"}));
               });
}

}  // namespace

const Setup INTERACTION_REPORTS([](Engine::World& world) {
  DefineManager<OfferReports>(world);
  for (const Interaction& one : Interactions()) DefineInteraction(world, one);
  DefinePopup(world, &TrackingConfiguration::ContextualOfferShown, {"is_sent_to_queue", "is_one_time_offer"});
  DefinePopup(world, &TrackingConfiguration::FtciFirstTimePopupSeen, {});
  DefineTutorial(world);
  DefineReport(world, &TrackingConfiguration::RaidLobbyEnd,
               [](AV2AnalyticsService& service, const Properties& report) {
                 service.Send(GameCustom{.EventName = *Of("event_name").In(report)},
                              CustomDataOf(report, NamesIn(LOBBY), {}));
               });
});

}  // namespace Zal
