// What an hour's walk through the town costs, through its empty streets and among its creatures: the longest frames, and
// how much memory it leaves behind.
#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <fstream>
#include <functional>
#include <unistd.h>

#include "app/start.h"
#include "app/walk.h"
#include "base/values/units_of_time.h"
#include "engine/device/device.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/render/resident_radar_service.h"
#include "map/world/render/town_map.h"
#include "map/world/spawns/dino_point_controller.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"

namespace Zal {
namespace {

// The first two numbers in statm are the total and the resident size, in pages. With pages of
// 4,096 bytes, 25,600 resident ones make 100 MB.
double MegabytesInUse() {
  size_t total = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> total >> resident;
  return double(resident) * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

using Time = std::chrono::steady_clock;

double Milliseconds(const std::function<void()>& work) {
  const Time::time_point start = Time::now();
  work();
  return std::chrono::duration<double, std::milli>(Time::now() - start).count();
}

// Sorts the caller's frames in place, so their order in time is lost, and needs at least one. Of
// 216,000 frames, an hour at 60 a second, it picks index 213,840: 99 of 100 lie before it.
void Tell(benchmark::State& state, std::vector<double>& frames, double megabytesBefore) {
  std::ranges::sort(frames);
  state.counters["99 of 100 frames below, ms"] = frames[frames.size() * 99 / 100];
  state.counters["longest frame, ms"] = frames.back();
  state.counters["more memory afterwards, MB"] = MegabytesInUse() - megabytesBefore;
}

void AnHoursWalk(benchmark::State& state) {
  Engine::World world;
  TownMap& town = Engine::Instantiate(Engine::Template<TownMap>());
  town.Initialize({51.511, -0.085}, 15);
  std::vector<double> frames;
  // Where the player is, and where he was when the map was last loaded; both start at the origin.
  Engine::Vector3 player, loaded;
  const auto walk = [&](int seconds) {
    for (int frame = 0; frame < seconds * 60; frame++) {
      frames.push_back(Milliseconds([&] {
        // 12 km/h are 12 / 3.6 = 3.33 metres a second, or about 0.056 in each of 60 frames.
        player.Z += 12 / 3.6f / 60;
        // Loads again once he is more than 90 from the last place, about every 27 seconds at this
        // pace, and remembers the new place in the same step. It is timed with the frame, so a
        // slow load shows up among the longest.
        if ((player - loaded).Length() > 90) town.LoadAround(loaded = player);
        world.Step(1 / 60.0f);
      }));
    }
  };
  // Five minutes of walking come before the first reading of memory, so that what is built up only
  // at the start doesn't count as growth.
  town.LoadAround({});
  walk(300);
  const double before = MegabytesInUse();
  for (auto _ : state) {
    frames.clear();
    walk(Orvex::SECONDS_PER_HOUR);
  }
  Tell(state, frames, before);
}
// One iteration is the whole hour, stepped through without sleeping; the library must not repeat
// it to fill its own measuring time.
BENCHMARK(AnHoursWalk)->Unit(benchmark::kSecond)->Iterations(1);

// The whole game with its backend. Ten frames a second will do: what a frame costs doesn't depend on its length.
void AnHoursWalkAmongCreatures(benchmark::State& state) {
  // Declared before the world and so destroyed after it: the game keeps its home folder as long as
  // the world lives.
  const Engine::TemporaryFolder home;
  Engine::World world;
  Options options;
  options.Home = home.Path();
  options.Frames = 1;  // the game answers by itself what it asks
  StartGame(world, options);
  for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
    world.Get<Engine::Device>().Permissions.Set(name, Engine::PermissionStatus::Allowed);
  Walk player(world);
  // Steps the world until the map is up. The checks stop at the first that fails, so the state is
  // asked for only once its controller is valid, and the radar only in the main menu.
  const bool isThere = Engine::RepeatUntil(
      [&] {
        return GameStateController::IsValid() && IsAt(GameState::MainMenu) &&
               ResidentRadarService::Instance().IsMapComplete() && world.Find<DinoPointController>();
      },
      [&] { world.Step(0.002f); });
  // Without a map there would be frames to time, but they would say nothing about the walk.
  if (!isThere) return state.SkipWithError("The map doesn't open.");

  std::vector<double> frames;
  const auto walk = [&](int seconds) {
    for (int frame = 0; frame < seconds * 10; frame++) {
      // Moving the player is left out of the timing; only the world's step is measured.
      player.Step(0.1f);
      frames.push_back(Milliseconds([&] { world.Step(0.1f); }));
    }
  };
  player.SetKeys({0, 1});
  walk(300);
  const double before = MegabytesInUse();
  for (auto _ : state) {
    frames.clear();
    walk(Orvex::SECONDS_PER_HOUR);
  }
  Tell(state, frames, before);
  // Those present at the end of the walk, not all that he met on the way.
  state.counters["creatures around him"] = double(world.FindAll<DinoPointController>().size());
}
BENCHMARK(AnHoursWalkAmongCreatures)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
}  // namespace Zal
