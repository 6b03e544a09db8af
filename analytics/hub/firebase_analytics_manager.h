// Tells the platform's own analytics what players do, mostly by listening to the game's events. Commands and screens say
// the rest in one line:
//
//   FirebaseAnalyticsManager::TrackSelectContent("geolocation", "event_drone");
//   FirebaseAnalyticsManager::TrackHardCashSpent(answer.ModifiedResources, "enter_tournament");   // before taking over
//
// Nothing is told of children and teens, nor before it is known who plays. Main thread.
#pragma once
#include <map>

#include "commands/player/type_amount.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/settings/tracking_configuration.h"
#include "engine/device/platform_analytics.h"
#include "engine/scene/component.h"

namespace Zal {

class FirebaseAnalyticsManager : public Engine::Component {
 public:
  // Who plays is known. The end of the start-up does this; who doesn't get that far, such as a banned player, needs it
  // for what is told of him.
  static void Initialize();

  static void SetUserProperty(const std::string& name, const std::string& value);
  // Under the name that the data give; not at all when they give none.
  static void SetUserProperty(Ptr<UserProperty> TrackingConfiguration::* property, const std::string& value);
  static void SetUserProperty(Ptr<UserProperty> TrackingConfiguration::* property, int64_t value) {
    SetUserProperty(property, std::to_string(value));
  }
  static void LogEvent(const std::string& name, const Engine::PlatformAnalytics::Parameters& parameters = {});

  static void TrackSelectContent(const std::string& contentType, const std::string& contentId);
  // For a tutorial that is one piece. The game's own consists of steps, which AnalyticsUtilities reports.
  static void TrackTutorialBegan() { LogEvent("tutorial_begin"); }
  static void TrackTutorialCompleted() { LogEvent("tutorial_complete"); }
  // Compares new totals with what the player has: call it before the totals are taken over.
  static void TrackHardCashSpent(const std::vector<TypeAmount>& newResourceValues, const std::string& item) {
    TrackHardCashSpent(newResourceValues, std::vector{item});
  }
  static void TrackHardCashSpent(const std::vector<TypeAmount>& newResourceValues,
                                 const std::vector<std::string>& items);

 private:
  void OnEnabled() override;
  void OnFocusChanged(bool hasFocus) override { LogEvent(hasFocus ? "app_gain_focus" : "app_lose_focus"); }
  void OnPauseChanged(bool isPaused) override { LogEvent(isPaused ? "app_pause" : "app_resume"); }
  void OnQuit() override { LogEvent("app_will_quit"); }

  void ListenToProgress();
  void ListenToScreens();
  void ListenToStore();
  void OnPlayerTrophiesChanged();
  void OnCurrenciesChanged();

  int32_t _previousPlayerTrophies = -1;
  std::map<SorvelResourceType, int64_t> _previousTotals;
};

}  // namespace Zal
