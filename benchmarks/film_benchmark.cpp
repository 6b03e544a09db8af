// What filming in the room costs: the main thread's share of a picture, beside the frame that the player sees meanwhile, and
// that of the film's own thread, which has 33 ms for each.
#include <benchmark/benchmark.h>

#include "engine/files/temporary_folder.h"
#include "engine/interface/interface_system.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"
#include "engine/video/video_file.h"
#include "platform/ar/room/room.h"

namespace Zal {
namespace {

constexpr int WIDTH = 720, HEIGHT = 1560;

struct FilmedRoom {
  FilmedRoom() : Surroundings(World) {
    Engine::InterfaceSystem::Start(World);
    Engine::SceneObject& eye = World.AddObject("Eye");
    eye.Tag = Engine::Camera::MAIN_TAG;
    Surroundings.Begin(eye.Add<Engine::Camera>());
    World.Step(3, 0.02f);
  }
  Engine::World World;
  Room Surroundings;
};

void AFrameInTheWindow(benchmark::State& state) {
  FilmedRoom room;
  Engine::Picture window(443, 960);
  for (auto _ : state) Engine::Painter::Paint(room.World, window);
}
BENCHMARK(AFrameInTheWindow)->Unit(benchmark::kMillisecond);

void FilmingOnTheMainThread(benchmark::State& state) {
  FilmedRoom room;
  for (auto _ : state) Engine::Painter::ViewOf(room.World, WIDTH, HEIGHT);
}
BENCHMARK(FilmingOnTheMainThread)->Unit(benchmark::kMillisecond);

void FilmingOnItsOwnThread(benchmark::State& state) {
  FilmedRoom room;
  const Engine::Drawing view = Engine::Painter::ViewOf(room.World, WIDTH, HEIGHT);
  const Engine::TemporaryFolder folder;
  Engine::VideoWriter writer(folder.PathOf("film.mp4"), WIDTH, HEIGHT, Engine::VideoWriter::Tracks::Pictures);
  Engine::Picture picture(WIDTH, HEIGHT);
  double time = 0;
  for (auto _ : state) {
    view.DrawAloneOn(picture);
    writer.AddPicture(picture, time += 1.0 / 30);
  }
}
BENCHMARK(FilmingOnItsOwnThread)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Zal
