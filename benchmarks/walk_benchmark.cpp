// What an hour's walk through the town costs: the longest frames, and how much memory it leaves behind.
#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <fstream>
#include <unistd.h>

#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "map/world/render/town_map.h"

namespace Zal {
namespace {

double MegabytesInUse() {
  size_t total = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> total >> resident;
  return double(resident) * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

void AnHoursWalk(benchmark::State& state) {
  using Time = std::chrono::steady_clock;
  Engine::World world;
  TownMap& town = Engine::Instantiate(Engine::Template<TownMap>());
  town.Initialize({51.511, -0.085}, 15);
  std::vector<double> frames;
  Engine::Vector3 player, loaded;
  const auto walk = [&](int seconds) {
    for (int frame = 0; frame < seconds * 60; frame++) {
      const Time::time_point start = Time::now();
      player.Z += 12 / 3.6f / 60;
      if ((player - loaded).Length() > 90) town.LoadAround(loaded = player);
      world.Step(1 / 60.0f);
      frames.push_back(std::chrono::duration<double, std::milli>(Time::now() - start).count());
    }
  };
  town.LoadAround({});
  walk(300);
  const double before = MegabytesInUse();
  for (auto _ : state) {
    frames.clear();
    walk(3600);
  }
  std::ranges::sort(frames);
  state.counters["99 of 100 frames below, ms"] = frames[frames.size() * 99 / 100];
  state.counters["longest frame, ms"] = frames.back();
  state.counters["more memory afterwards, MB"] = MegabytesInUse() - before;
}
BENCHMARK(AnHoursWalk)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
}  // namespace Zal
