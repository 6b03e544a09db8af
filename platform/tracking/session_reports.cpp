#include "platform/tracking/session_reports.h"

#include "analytics/hub/analytics_manager.h"
#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/properties.h"
#include "analytics/player/tracked_player.h"
#include "base/values/units_of_time.h"
#include "core/device/android_helper.h"
#include "data/framework/running_game.h"
#include "events/map_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "features/links/in_app_link.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/gps/gps_component.h"
#include "session/login/login_manager.h"

namespace Zal {

void SessionReports::OnCreated() {
  _listeners.Add(EventDelegate::onNewSession, this, &SessionReports::OnSessionStart);
  _listeners.Add(EventDelegate::onNewSessionResponse, [this] {
    const InAppLink& link = GetWorld().Get<InAppLink>();
    StartSession(link.Type() == InAppEventType::None ? "Regular" : link.Word());
  });
  _listeners.Add(EventDelegate::ErrorPopupShown, [this] { EndSession("Unknown"); });
  _listeners.Add(GpsComponent::GpsPositionChangedEvent,
                 [this](const Engine::LocationFix& now, const Engine::LocationFix& last) {
                   const bool isFirst = last.Latitude == 0 && last.Longitude == 0;
                   if (_session && !isFirst)
                     _session->BrowsedDistance += GeolocUtils::DistanceInMeter(last.Latitude, last.Longitude,
                                                                               now.Latitude, now.Longitude);
                 });
  _listeners.Add(EventDelegate::PheromoneActivated,
                 [this](const std::string&, const std::string&, int64_t duration) {
                   if (_session) _session->ScentDuration += duration;
                 });
}

void SessionReports::OnShutDown() { EndSession("CloseApp"); }

void SessionReports::OnFrame() {
  const double passed = GetWorld().Clock.UnscaledDelta();
  _timeSinceBoot += passed;
  if (!_session) return;
  _session->EngineSeconds += passed;
  // However long a frame was, it is one minute.
  const int64_t now = GetWorld().Clock.UnixMilliseconds();
  if (now - _session->LatestMinute < Orvex::MS_PER_MINUTE) return;
  _session->LatestMinute = now;
  AnalyticsUtilities::AddUserProperty(&TrackingConfiguration::PlayerTimeDuration, 1);
}

// Who only pays, or logs in elsewhere, is back soon.
void SessionReports::OnPauseChanged(bool isPaused) {
  if (!isPaused || !LoginManager::IsValid()) return;
  const LoginManager& login = LoginManager::Instance();
  if (login.HasFullBootstrapBeenDoneOnce && login.ShouldDisconnectUponBackground) EndSession("OnAppPause");
}

// The next one begins once the server knows it.
void SessionReports::OnSessionStart(float bootstrapDuration) {
  _bootstrapDuration = bootstrapDuration;
  EndSession("New Session Started");
}

void SessionReports::StartSession(const std::string& reason) {
  if (_session) return;
  const int64_t now = GetWorld().Clock.UnixMilliseconds();
  _session.emplace();
  _session->Id =
      std::to_string(RunningGame::Current().AccountId()) + "_" + std::to_string(now / Orvex::MS_PER_SECOND);
  _session->StartedAt = _session->LatestMinute = now;
  AnalyticsManager::Instance().SessionId = _session->Id;
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::SessionId, _session->Id);
  TrackedPlayer::TellAtSessionStart();
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::SessionStart,
                               {{"session_id", _session->Id},
                                {"loading_time", _bootstrapDuration},
                                {"time_since_boot", _timeSinceBoot},
                                {"session_start_reason", reason},
                                {"is_emulator", AndroidHelper::IsAndroidEmulator()}});
}

void SessionReports::EndSession(const std::string& reason) {
  if (!_session) return;
  const double seconds =
      double(GetWorld().Clock.UnixMilliseconds() - _session->StartedAt) / Orvex::MS_PER_SECOND;
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::SessionEnd,
                               {{"session_id", _session->Id},
                                {"session_duration", seconds},
                                {"session_duration_engine", _session->EngineSeconds},
                                {"session_end_reason", reason},
                                {"total_scent_capsule_duration", _session->ScentDuration},
                                {"player_browsed_distance", int32_t(_session->BrowsedDistance)}});
  _session.reset();
  AnalyticsManager::Instance().SessionId = NOT_AVAILABLE;
}

}  // namespace Zal
