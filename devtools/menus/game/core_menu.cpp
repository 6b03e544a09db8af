#include "devtools/menus/game/core_menu.h"

#include <csignal>

#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_ids.h"
#include "commands/session/emulate_direct_message.h"
#include "core/device/low_memory_handler.h"
#include "data/records/store/ads_configuration.h"
#include "devtools/framework/cheat.h"
#include "engine/device/window_mode.h"
#include "events/debug_menu_events.h"
#include "net/auth/credential_manager.h"
#include "net/protocol/disconnection.h"
#include "platform/ads/advertisements.h"
#include "platform/consent/legislation_util.h"
#include "sdk/logging/logger_manager.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/login/reliable_direct_messages.h"

namespace Zal {

namespace {

// --- Reloading

struct Reload {
  bool ShowsLogin = false, ShowsPopup = false;
};

void ListReload(DebugMenu& menu) {
  Reload& reload = menu.Keep<Reload>();
  menu.Heading("Reload");
  menu.Switch("Choose login", reload.ShowsLogin, [&reload](bool isOn) { reload.ShowsLogin = isOn; });
  menu.Switch("Ask first", reload.ShowsPopup, [&reload](bool isOn) { reload.ShowsPopup = isOn; });
  menu.Button("Reload game", [how = reload] {
    EventDelegate::FireCloseDebugMenu();
    using enum LoginManager::ReloadPopup;
    if (how.ShowsLogin) OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->LeaveChoiceToPlayer();
    LoginManager::Instance().ReloadGame(how.ShowsPopup ? Shown : Hidden);
  });
}

// --- Memory

void ListMemory(DebugMenu& menu) {
  LowMemoryHandler& memory = LowMemoryHandler::Instance();
  menu.Heading("Memory");
  menu.Button("Free memory", [&memory] { memory.ReleaseResources(); });
  menu.Switch("Free at threshold", memory.EnableThresholdRelease,
              [&memory](bool isOn) { memory.EnableThresholdRelease = isOn; });
  menu.Number("Threshold, %", std::lround(memory.ThresholdRate * 100),
              [&memory](int64_t percent) {
                memory.ThresholdRate = float(std::clamp<int64_t>(percent, 0, 100)) / 100;
              },
              {-5, 5});
  menu.Value("Left at the start", std::to_string(memory.InitialLeftMemory()) + " MB");
  using enum LowMemoryHandler::SceneKind;
  menu.Value("Scenes loaded so far",
             Orvex::Format("{0} main, {1} often, {2} beside them", memory.CountSceneKind(SINGLEMODE),
                           memory.CountSceneKind(INSTANT), memory.CountSceneKind(ADDITIVEMODE)));
  menu.Number("Wait between scenes, s", memory.IntersectionDelayTime, [&memory](int64_t seconds) {
    memory.IntersectionDelayTime = int32_t(std::clamp<int64_t>(seconds, 0, Orvex::SECONDS_PER_HOUR));
  });
}

// --- The connection

void Disconnect() {
  EventDelegate::FireCloseDebugMenu();
  if (OrvexNetWrapper::IsUsable())
    OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Disconnect(
        std::make_exception_ptr(OrvexNet::DisconnectionSocketException()));
}

void EmulateMessage() {
  EmulateReliableDirectMessageRequest request;
  request.Key = CommandIds::DIRECT_TRACKING;
  request.Message = New<OrvexNet::GameServerMap>();
  SendCheat(request).Forget();
}

void AskForMessages() {
  if (const auto fetcher = Engine::World::Current().Find<ReliableDirectMessageFetcher>())
    fetcher->RestartCheckLoop();
}

// --- The player's age and consent

void ListConsent(DebugMenu& menu) {
  using AgeGate = LegislationUtil::AgeGate;
  menu.Heading("Age and consent");
  menu.Value("Age", std::to_string(AgeGate::AgeFromAgeGate()));
  menu.Buttons({{"Forget age", [] { AgeGate::ResetAgeGate(AgeGate::Forgotten::Age); }},
                {"Forget its class", [] { AgeGate::ResetAgeGate(AgeGate::Forgotten::OnlyItsClass); }},
                {"Ask for consent", &LegislationUtil::EnableCollectConsent}});
}

// --- What the log tells of the kit

void ListLog(DebugMenu& menu) {
  using Kestova::LoggerManager, Kestova::LogLevel;
  const auto list = [&menu](const char* label, const char* category, LogLevel level) {
    const auto& known = LoggerManager::Categories();
    const auto present = known.find(category);
    menu.Switch(label, present != known.end() && present->second <= level, [category, level](bool isOn) {
      LoggerManager::AddCategory(category, isOn ? level : LogLevel::Info);
    });
  };
  menu.Heading("Log");
  list("Events for analytics", "Kestova.AnalyticsSdk.AvroAnalytics", LogLevel::Debug);
  list("What is wrong with them", "Kestova.AnalyticsSdk.EventValidator", LogLevel::Debug);
  list("Whole web calls", "Kestova.CommonSdk.Http", LogLevel::Trace);
}

// --- The window

void ListWindow(DebugMenu& menu) {
  auto& window = Engine::World::Current().Get<Engine::WindowMode>();
  menu.Heading("Window");
  menu.Switch("Run in background", window.RunsInBackground,
              [&window](bool isOn) { window.RunsInBackground = isOn; });
  menu.Switch("Full screen", window.IsFullScreen, [&window](bool isOn) { window.IsFullScreen = isOn; });
}

void WatchVideo() {
  EventDelegate::FireCloseDebugMenu();
  Advertisements::Watch(AdPlacementName::BATTLE_INCUBATOR).Forget();
}

}  // namespace

void ShowCoreMenu(DebugMenu& menu) {
  ListReload(menu);
  ListMemory(menu);
  menu.Heading("Connection");
  menu.Value("Logins", std::string(Orvex::Trim(LoginManager::Instance().GetCredentials())));
  menu.Button("Disconnect", &Disconnect);
  menu.Buttons({{"Send message", &EmulateMessage}, {"Ask for messages", &AskForMessages}});
  ListConsent(menu);
  ListLog(menu);
  ListWindow(menu);
  menu.Heading("Tests");
  menu.Button("Watch video", &WatchVideo);
  menu.Buttons({{"Cause exception", [] { throw Engine::Error("This is a test!"); }},
                {"Crash", [] { std::raise(SIGSEGV); }}});
}

}  // namespace Zal
