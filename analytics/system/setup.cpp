// Reports the application's life, its start-up, how players log in, and what they set.
#include "core/setup/setup.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/properties.h"
#include "content/audio/global_music_player.h"
#include "core/setup/definitions.h"
#include "data/framework/assets_manager.h"
#include "engine/scene/component.h"
#include "events/analytics_events.h"
#include "events/session_events.h"
#include "events/settings_events.h"
#include "events/start_up_events.h"
#include "net/auth/login_service.h"
#include "net/auth/login_tasks.h"

namespace Zal {

namespace {

using Tracked = TrackingConfiguration;

void Tell(AnalyticsUtilities::EventEntry event, Properties report = {}) {
  AnalyticsUtilities::LogEvent(event, std::move(report));
}

const char* NameOf(OrvexNet::ConflictResolution resolution) {
  constexpr const char* NAMES[] = {"Invalid", "LocalAccount", "RemoteAccount", "SwitchAccount", "Cancel"};
  return NAMES[size_t(resolution)];
}
const char* NameOf(OrvexNet::CollisionResolution resolution) {
  constexpr const char* NAMES[] = {"Invalid", "SwitchAccount", "Logout"};
  return NAMES[size_t(resolution)];
}

std::any OrUnknown(const std::vector<std::string>& list) {
  return list.empty() ? std::vector<std::string>{NOT_AVAILABLE} : list;
}

class SystemReports : public Engine::Component {
  void OnCreated() override {
    FollowStartUp();
    FollowLogin();
    FollowSettings();
    const auto withError = [](AnalyticsUtilities::EventEntry event, const char* usualName) {
      return [event, usualName](Properties report, const std::string& error) {
        report.Add("Error Code", error);
        AnalyticsUtilities::LogEvent(event, usualName, std::move(report));
      };
    };
    _listeners.Add(EventDelegate::OnDebugInfo, withError(&Tracked::DebugInfo, "Debug Info"));
    _listeners.Add(EventDelegate::OnFTUEDebugInfo, withError(&Tracked::FTUEDebugInfo, "FTUE Debug Info"));
  }

  void OnPauseChanged(bool isPaused) override { Tell(isPaused ? &Tracked::Pause : &Tracked::Unpause); }
  void OnFocusChanged(bool hasFocus) override { Tell(hasFocus ? &Tracked::GainFocus : &Tracked::LoseFocus); }

  void FollowStartUp() {
    const auto tell = [](AnalyticsUtilities::EventEntry event) {
      return [event](const Properties& report) { Tell(event, report); };
    };
    _listeners.Add(EventDelegate::BootstrapStateCompletedEvent, tell(&Tracked::BootstrapStateCompleted));
    _listeners.Add(EventDelegate::BootstrapStateErrorEvent, tell(&Tracked::BootstrapStateError));
    _listeners.Add(EventDelegate::BootstrapStartEvent, tell(&Tracked::BootstrapStart));
    _listeners.Add(EventDelegate::BootstrapCancelEvent, tell(&Tracked::BootstrapCancel));
    _listeners.Add(EventDelegate::BootstrapEndEvent, [](Properties report) {
      if (const std::any* const duration = report.Find("duration"))
        report.Add("total_time", std::any(*duration));
      Tell(&Tracked::BootstrapEnd, std::move(report));
    });
    _listeners.Add(EventDelegate::OnPredownloadStepChanged,
                   [](const std::string& status, int32_t step, int64_t size, const std::string& flow,
                      const std::string& version, const std::vector<std::string>& done,
                      const std::vector<std::string>& underWay, const std::vector<std::string>& waiting,
                      int32_t duration) {
                     Tell(&Tracked::PredownloadSteps,
                          {{"completion_step", step},
                           {"predownload_status", status},
                           {"predownload_flow", flow},
                           {"asset_revision", version.empty() ? NOT_AVAILABLE : version},
                           {"size_downloaded", size},
                           {"bundle_id_downloaded", OrUnknown(done)},
                           {"bundle_id_in_progress", OrUnknown(underWay)},
                           {"bundle_id_not_downloaded", OrUnknown(waiting)},
                           {"duration", duration}});
                   });
  }

  void FollowLogin() {
    const auto tell = [](AnalyticsUtilities::EventEntry event) { return [event] { Tell(event); }; };
    _listeners.Add(EventDelegate::PopupLegalShownEvent, tell(&Tracked::TosShown));
    _listeners.Add(EventDelegate::PopupLegalActionEvent, tell(&Tracked::TosValidated));
    _listeners.Add(EventDelegate::MultiLoginButtonShownEvent, tell(&Tracked::MultiLoginButtonShown));
    _listeners.Add(EventDelegate::MultiloginCollisionEvent, tell(&Tracked::MultiloginCollision));
    _listeners.Add(EventDelegate::AddCredentialErrorEvent, tell(&Tracked::AddCredentialError));
    _listeners.Add(EventDelegate::MultiLoginButtonPressedEvent, [](const std::string& method) {
      Tell(&Tracked::MultiLoginButtonPressed, {{"login service", method}});
    });
    _listeners.Add(EventDelegate::MultiLoginConflictEvent, [](const auto& conflict) {
      Tell(&Tracked::MultiLoginConflict,
           {{"service Identifier", std::string(conflict->Service.Identifier())}});
    });
    _listeners.Add(EventDelegate::MultiLoginConflictActionEvent, [](OrvexNet::ConflictResolution choice) {
      Tell(&Tracked::MultiLoginConflictResolution, {{"resolution", NameOf(choice)}});
    });
    _listeners.Add(EventDelegate::MultiloginCollisionActionEvent, [](OrvexNet::CollisionResolution choice) {
      Tell(&Tracked::MultiloginCollisionResolution, {{"resolution", NameOf(choice)}});
    });
  }

  void FollowSettings() {
    _listeners.Add(EventDelegate::MusicSettingChanged, [] {
      AnalyticsUtilities::SetUserProperty(&Tracked::SettingMusic,
                                          GlobalMusicPlayer::Instance().IsMusicSettingOn());
    });
    _listeners.Add(EventDelegate::SoundSettingChanged, [] {
      AnalyticsUtilities::SetUserProperty(&Tracked::SettingSoundEffect,
                                          AudioManager::Instance().IsSoundSettingOn());
    });
    _listeners.Add(EventDelegate::PowerSaveToggledEvent,
                   [](bool isOn) { AnalyticsUtilities::SetUserProperty(&Tracked::BatterySaveMode, isOn); });
  }
};

}  // namespace

const Setup SYSTEM_REPORTS([](Engine::World& world) { DefineManager<SystemReports>(world); });

}  // namespace Zal
