#include "platform/tracking/crash_reporter.h"

#include "core/logging/log_handler.h"
#include "data/framework/running_game.h"
#include "engine/core/error.h"
#include "engine/device/crash_monitor.h"
#include "engine/device/crash_reports.h"
#include "engine/device/device.h"
#include "engine/fields/enumeration_names.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "events/game_state.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/player_events.h"
#include "events/start_up_events.h"
#include "net/protocol/sfc_limiter.h"
#include "platform/consent/movo_service.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

namespace {

Engine::CrashReports& Reports() { return Engine::World::Current().Get<Engine::CrashReports>(); }

// Whether the monitor begins with the game. The server is asked too late for that: its answer counts from the next start on.
constexpr const char* IS_MONITORED = "tamrik2_embrace_is_on";

void RememberMonitor() {
  const bool isOff = OrvexNetWrapper::IsUsable() &&
                     OrvexNetWrapper::GetService<OrvexNet::IDisabledServices>()->IsDisabled("EMBRACE");
  auto& preferences = Engine::World::Current().Get<Engine::Preferences>();
  preferences.SetInteger(IS_MONITORED, isOff ? 0 : 1);
  preferences.Flush();
}

void TellScenes() {
  std::string names;
  for (const Engine::Scene* const scene : Engine::World::Current().Scenes.All()) names += scene->Name() + ";";
  Reports().SetKey("Loaded Scenes", names);
}

}  // namespace

const char* CrashReporter::MemoryClass(int64_t megabytes) {
  constexpr std::pair<int64_t, const char*> CLASSES[] = {{2200, "<= 2GB"}, {3100, "<= 3GB"},
                                                         {4200, "<= 4GB"}, {6200, "<= 6GB"},
                                                         {8300, "<= 8GB"}, {10400, "<= 10GB"}};
  for (const auto& [limit, name] : CLASSES) {
    if (megabytes < limit) return name;
  }
  return "> 10GB";
}

void CrashReporter::OnCreated() {
  const uint64_t memory = GetWorld().Get<Engine::Device>().Memory.Figures().Total;
  Reports().SetKey("Device Ram", MemoryClass(int64_t(memory >> 20)));
  if (GetWorld().Get<Engine::Preferences>().GetInteger(IS_MONITORED) != 0)
    GetWorld().Get<Engine::CrashMonitor>().Start();
  FollowLog();
  FollowPlayer();
}

void CrashReporter::FollowLog() {
  const auto lineOf = [](const std::string& channel, const std::string& message) {
    return "[" + channel + "] " + message;
  };
  const auto add = [lineOf](const std::string& channel, const std::string& message) {
    Reports().Log(lineOf(channel, message));
  };
  _listeners.Add(LogHandler::OnLogInfo, add);
  _listeners.Add(LogHandler::OnLogWarning, add);
  _listeners.Add(LogHandler::OnLogError, [lineOf](const std::string& channel, const std::string& message) {
    Reports().Log(lineOf(channel, message));
    Reports().Record(lineOf(channel, message));
  });
  _listeners.Add(LogHandler::OnLogCritical, [](const std::string&, const std::exception_ptr& failure) {
    Reports().Record(Engine::Describe(failure));
  });
}

void CrashReporter::FollowPlayer() {
  _listeners.Add(EventDelegate::onNewSession, [](float) {
    const std::string account = std::to_string(RunningGame::Current().AccountId());
    Reports().SetUser(account);
    Engine::World::Current().Get<Engine::CrashMonitor>().SetUser(account);
    RememberMonitor();
    Reports().SetKey("clientId", account);
    Reports().SetKey("movo", Kestova::MovoService::Service().GetIdentifier());
    Reports().SetKey("Player Level", std::to_string(RunningGame::Current().PlayerLevel()));
  });
  _listeners.Add(EventDelegate::LevelUpOccurred, [](int32_t, int64_t) {
    Reports().SetKey("Player Level", std::to_string(RunningGame::Current().PlayerLevel()));
  });
  _listeners.Add(EventDelegate::GameStateChangeTriggeredEvent,
                 [](GameState, GameState state) { Reports().SetKey("Game State", Engine::NameOf(state)); });
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene page, bool, const std::string&) {
    Reports().SetKey("Main Menu Scene", Engine::NameOf(page));
  });
  _listeners.Add(GetWorld().Scenes.Loaded, [](Engine::Scene&, Engine::LoadMode) { TellScenes(); });
  _listeners.Add(GetWorld().Scenes.Unloaded, [](const std::string&) { TellScenes(); });
}

}  // namespace Zal
