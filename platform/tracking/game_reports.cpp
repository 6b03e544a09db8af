#include "platform/tracking/game_reports.h"

#include "analytics/hub/analytics_utilities.h"
#include "data/framework/running_game.h"
#include "events/analytics_events.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "events/team_selection_events.h"
#include "ui/button_click_parameters.h"

namespace Zal {

namespace {

void ReportClick(const ButtonClickParameters& click) {
  EventDelegate::Properties properties = {
      {"button_id", click.buttonId},
      {"button_type", click.buttonType},
      {"number_call_to_action_notification", click.numberCallToActionNotification}};
  const std::pair<const char*, const std::string&> choices[] = {
      {"ads_popup_button_result", click.adsPopupButtonResult},
      {"ftue_first_hybrid_rarity", click.ftueFirstHybridRarity},
      {"go_to_creature_collection_result", click.goToCreatureCollectionResult},
      {"call_to_action_destination", click.callToActionDestination},
      {"featured_news_destination", click.featureNewsDestination}};
  for (const auto& [name, value] : choices) {
    if (!value.empty()) properties[name] = value;
  }
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ButtonClick, properties);
}

}  // namespace

void GameReports::OnCreated() {
  _listeners.Add(EventDelegate::OnButtonClick,
                 [](const Ptr<ButtonClickParameters>& click) { ReportClick(*click); });
  _listeners.Add(EventDelegate::ClassInfoOpenedEvent,
                 [] { AnalyticsUtilities::LogEvent(&TrackingConfiguration::ClassDisplayOpened); });
  const auto onCalendar = [](const char* choice) {
    return [choice] {
      AnalyticsUtilities::LogEvent(
          &TrackingConfiguration::GameInteraction,
          {{"feature_id", "login_calendar"}, {"sub_feature_id", choice}, {"interaction_type", "click"}});
    };
  };
  _listeners.Add(EventDelegate::LoginCalendarCollectNowEvent, onCalendar("overflow_collect_now"));
  _listeners.Add(EventDelegate::LoginCalendarCollectLaterEvent, onCalendar("overflow_collect_later"));
  _listeners.Add(EventDelegate::LevelUpOccurred, [](int32_t levels, int64_t) {
    const int32_t level = RunningGame::Current().PlayerLevel();
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::Level, level);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::LevelUp,
                                 {{"level", level}, {"levels_gained", levels}});
  });
}

}  // namespace Zal
