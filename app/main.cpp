// The client: makes the world, starts the game in it, and runs its frames.
#include <chrono>
#include <cstdio>
#include <thread>

#include "app/browser.h"
#include "app/options.h"
#include "app/speaker.h"
#include "app/start.h"
#include "app/two_processes.h"
#include "app/walk.h"
#include "app/window.h"
#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"
#include "map/world/render/resident_radar_service.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_screen.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {
namespace {

constexpr std::chrono::duration<double> FRAME(1.0 / 60);
constexpr int FRAMES_BETWEEN_WRITES = 60;  // of what the device remembers

bool IsInMainMenu() {
  return GameStateController::IsValid() &&
         GameStateController::Instance().IsInCurrentState(GameState::MainMenu) &&
         Engine::World::Current().Find<MainMenuScreen>() &&
         !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
         ResidentRadarService::Instance().IsMapComplete();
}

// Here is no notification centre: the log says what a phone would show.
void LogNotifications(Engine::World& world) {
  world.Get<Engine::Device>().Notifications.Received.Add([](const Engine::Notification& notification) {
    Engine::LogInfo("Notifications", "A phone would show: " + notification.Content.Text);
  });
}

// Frames without a window are as long as real ones, so that the game waits for its server as it would for a
// player. Answers whether the game got where the options want it.
bool RunFrames(Engine::World& world, const Options& options, Walk& walk, Window* window) {
  using Clock = std::chrono::steady_clock;
  Clock::time_point last = Clock::now();
  for (int frame = 0; !world.WantsToQuit() && (!options.Frames || frame < *options.Frames); frame++) {
    std::this_thread::sleep_until(last + FRAME);
    const Clock::time_point now = Clock::now();
    const float seconds = std::chrono::duration<float>(now - last).count();
    if (window) window->ReadInput(world, walk);
    world.Get<Engine::Device>().Notifications.ShowDue(world.Clock.UnixMilliseconds());
    walk.Step(seconds);
    world.Step(seconds);
    if (window) window->Show(world);
    // Phones end games without a word.
    if (frame % FRAMES_BETWEEN_WRITES == 0) world.Get<Engine::Preferences>().Flush();
    if (options.EndsInMainMenu && IsInMainMenu()) return true;
    last = now;
  }
  return !options.EndsInMainMenu;
}

int Run(const Options& options) {
  Engine::World world;
  StartGame(world, options);
  LogNotifications(world);
  Walk walk(world);
  if (!options.Track.empty()) walk.Replay(options.Track);
  std::unique_ptr<Window> window =
      options.Frames ? nullptr : Window::Open(world.Get<Engine::Device>().Screen.Size());
  if (!options.Frames && !window) {
    std::fputs("There is no display. ./play --frames 600 --picture out.png runs without one.\n", stderr);
    return 1;
  }
  std::optional<Speaker> speaker;
  if (window) speaker.emplace(world), OpenPagesInBrowser(world);
  const bool hasArrived = RunFrames(world, options, walk, window.get());
  if (!options.Picture.empty()) Engine::SavePng(Engine::Painter::Paint(world), options.Picture);
  if (!hasArrived) std::fputs("The game didn't get to the main menu.\n", stderr);
  return hasArrived ? 0 : 1;
}

}  // namespace
}  // namespace Zal

int main(int count, char** arguments) {
  try {
    const Zal::Options options = Zal::Options::Parse({arguments + 1, arguments + count});
    if (options.ShowsHelp) return std::fputs(Zal::Options::Help().c_str(), stdout), 0;
    return options.IsBackendOnly ? Zal::RunBackendAlone(options) : Zal::Run(options);
  } catch (...) {
    std::fprintf(stderr, "%s\n", Engine::Describe(std::current_exception()).c_str());
    return 1;
  }
}
