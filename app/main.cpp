// The client: makes the world, starts the game in it, and runs its frames.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <thread>

#include "app/advertisement_card.h"
#include "app/desktop_notifier.h"
#include "app/link_inbox.h"
#include "app/log_file.h"
#include "app/options.h"
#include "app/scenario_report.h"
#include "app/speaker.h"
#include "app/start.h"
#include "app/system_dialogs.h"
#include "app/system_sheet.h"
#include "app/two_processes.h"
#include "app/walk.h"
#include "app/window.h"
#include "base/values/time.h"
#include "base/values/units_of_time.h"
#include "devtools/automation/feet.h"
#include "engine/core/error.h"
#include "engine/core/machine_date.h"
#include "engine/device/device.h"
#include "engine/files/folder_lock.h"
#include "engine/files/package_path.h"
#include "engine/files/preferences.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"
#include "map/world/render/resident_radar_service.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_screen.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {
namespace {

using Seconds = std::chrono::duration<double>;
constexpr int MOST_FRAMES_A_SECOND = 60;
constexpr int FRAMES_BETWEEN_WRITES = 60;  // of what the device remembers

bool IsInMainMenu() {
  return GameStateController::IsValid() && IsAt(GameState::MainMenu) &&
         Engine::World::Current().Find<MainMenuScreen>() &&
         !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
         ResidentRadarService::Instance().IsMapComplete();
}

// The game may want fewer frames, to save power.
Seconds LengthOfFrame(Engine::World& world) {
  constexpr double WHILE_MINIMISED = 0.1;
  if (world.IsPaused()) return Seconds(WHILE_MINIMISED);
  const int32_t wanted = world.Get<Engine::Device>().Screen.TargetFrameRate;
  return Seconds(1.0 / (wanted > 0 ? std::min(wanted, MOST_FRAMES_A_SECOND) : MOST_FRAMES_A_SECOND));
}

// The start waits for many answers, one after the other, and goes on in the step after each.
int StepsInFrame() {
  constexpr int WHILE_STARTING = 4;
  const bool isStarting = GameStateController::IsValid() && IsAt(GameState::Bootstrap);
  return isStarting ? WHILE_STARTING : 1;
}

// Frames don't tell how long the computer has slept. The date is that of the latest frame.
void CatchUpWith(Orvex::DateTime date, Engine::Clock& clock) {
  if (date.ToUnixMilliseconds() > clock.UnixMilliseconds() + Orvex::MS_PER_SECOND)
    clock.SetDate(date.ToUnixMilliseconds());
}

// Frames without a window are as long as real ones, so that the game waits for its server as it would for a
// player. Answers whether the game got where the options want it.
bool RunFrames(Engine::World& world, Options& options, Walk& walk, Window* window,
               const std::function<void()>& listenToDesktop) {
  using Clock = std::chrono::steady_clock;
  Clock::time_point last = Clock::now();
  const auto isOver = [&world] { return world.WantsToQuit() || world.WantsToBeginAnew(); };
  for (int frame = 0; !isOver() && options.Frames != 0; frame++) {
    for (int steps = StepsInFrame(), step = 0; step < steps; step++) {
      std::this_thread::sleep_until(last + LengthOfFrame(world) / steps);
      const Clock::time_point now = Clock::now();
      const auto date = Orvex::DateTime::UtcNow();
      const float seconds = std::chrono::duration<float>(now - last).count();
      if (window) window->ReadInput(world, walk);
      world.Get<Engine::Device>().Notifications.ShowDue(world.Clock.UnixMilliseconds());
      walk.Step(seconds);
      world.Step(seconds);
      CatchUpWith(date, world.Clock);
      last = now;
    }
    if (options.Frames) --*options.Frames;
    if (window) window->Show(world);
    if (listenToDesktop) listenToDesktop();
    // Phones end games without a word.
    if (frame % FRAMES_BETWEEN_WRITES == 0) world.Get<Engine::Preferences>().Flush();
    if (options.EndsInMainMenu && IsInMainMenu()) return true;
    if (options.Scenario && ScenarioReport::Print(world.Get<Engine::Device>().TestLab)) return true;
  }
  return !options.EndsInMainMenu;
}

// The game takes it as soon as it can.
void TakeLink(Engine::World& world, Window& window, LinkInbox& links) {
  std::string& opened = world.Get<Engine::Device>().OpenedByUrl;
  if (!opened.empty()) return;
  opened = links.Take();
  if (!opened.empty()) window.ComeToFront();
}

// Until this world ends. Answers the same as RunFrames.
bool Play(Engine::World& world, Window* window, LinkInbox* links) {
  Options& options = world.Get<Options>();
  Walk walk(world);
  if (!options.Track.empty()) walk.Replay(options.Track);
  world.Get<Feet>().GoTo = [&walk](const OrvLatLng& place) { walk.Appear(place); };
  std::optional<Speaker> speaker;
  std::optional<DesktopNotifier> notifier;
  std::function<void()> listenToDesktop;
  if (window) {
    speaker.emplace(world);
    SystemSheet::AddTo(world);
    AdvertisementCard::AddTo(world);
    CarryOutRequests(world);
    notifier.emplace(world, [window] { window->ComeToFront(); });
    listenToDesktop = [&] {
      notifier->Step();
      TakeLink(world, *window, *links);
    };
  }
  return RunFrames(world, options, walk, window, listenToDesktop);
}

// Who opens the game in a window for the first time begins with the tutorial, unless he wants to see the later game.
int Run(Options options) {
  std::optional<ScenarioReport> report;
  if (options.Scenario) report.emplace();
  const Engine::Directories folders = DirectoriesFor(options);
  if (options.HasWindow() && !options.Link.empty() && LinkInbox::HandOver(folders.Persistent, options.Link))
    return std::puts("The game that runs has the link."), 0;
  // A game that closes writes what the device remembers last. The next one reads nothing before.
  std::optional<Engine::FolderLock> ownFolder;
  if (options.Server.empty())
    ownFolder.emplace(folders.Persistent.Path(), "The game is running already.", std::chrono::seconds(5));
  std::optional<LinkInbox> links;
  if (options.HasWindow()) links.emplace(folders.Persistent);
  if (options.HasWindow() && options.Server.empty() && !options.Player)
    options.Player = Backend::Beginning{.IsFirstDay = true};
  const LogFile log(folders.Persistent);
  auto world = std::make_unique<Engine::World>();
  StartGame(*world, options, folders);
  const std::unique_ptr<Window> window =
      options.HasWindow() ? Window::Open(world->Get<Engine::Device>().Screen.Size()) : nullptr;
  if (options.HasWindow() && !window) {
    std::fputs("There is no display. ./play --frames 600 --picture out.png runs without one.\n", stderr);
    return 1;
  }
  LinkInbox* const inbox = links ? &*links : nullptr;
  bool hasArrived = Play(*world, window.get(), inbox);
  while (world->WantsToBeginAnew() && !world->WantsToQuit() && world->Get<Options>().Frames != 0) {
    world = BeginAnew(std::move(world));
    hasArrived = Play(*world, window.get(), inbox);
  }
  if (!options.Picture.empty()) Engine::SavePng(Engine::Painter::Paint(*world), options.Picture);
  if (report) return report->Conclude(world->Get<Engine::Device>().TestLab);
  if (!hasArrived) std::fputs("The game didn't get to the main menu.\n", stderr);
  return hasArrived ? 0 : 1;
}

}  // namespace
}  // namespace Zal

int main(int count, char** arguments) {
  try {
    const Zal::Options options = Zal::Options::Parse({arguments + 1, arguments + count});
    std::filesystem::current_path(std::filesystem::path(Engine::PackagePath()).parent_path());
    if (options.Scenario && options.Server.empty()) Engine::BeginOnTestDay();
    if (options.ShowsHelp) return std::fputs(Zal::Options::Help().c_str(), stdout), 0;
    return options.IsBackendOnly ? Zal::RunBackendAlone(options) : Zal::Run(options);
  } catch (...) {
    std::fprintf(stderr, "%s\n", Engine::Describe(std::current_exception()).c_str());
    return 1;
  }
}
