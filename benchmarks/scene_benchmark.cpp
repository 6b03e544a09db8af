// What the frame and templates cost, each beside its yardstick.
#include <benchmark/benchmark.h>

#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Engine {
namespace {

constexpr int COMPONENTS = 10'000;

// --- 10,000 components with a frame hook: at most three times a plain loop of virtual calls

// As large as a component, with its own data behind the common part, so that both walk the same memory.
struct Plain {
  virtual ~Plain() = default;
  virtual void Frame() { benchmark::DoNotOptimize(++Count); }
  char Common[sizeof(Component)];
  int Count = 0;
};
void PlainVirtualCalls(benchmark::State& state) {
  std::vector<std::unique_ptr<Plain>> objects;
  for (int i = 0; i < COMPONENTS; i++) objects.push_back(std::make_unique<Plain>());
  for (auto _ : state) {
    for (const auto& object : objects) object->Frame();
  }
}
BENCHMARK(PlainVirtualCalls);

class Counting : public Component {
  void OnFrame() override { benchmark::DoNotOptimize(++_count); }
  int _count = 0;
};
void FrameOfComponents(benchmark::State& state) {
  World world;
  for (int i = 0; i < COMPONENTS; i++) world.AddObject("object").Add<Counting>();
  world.Step();
  for (auto _ : state) world.Step();
}
BENCHMARK(FrameOfComponents);

// --- A template of a popup's size, 60 objects with 100 components: under 100 microseconds

class Part : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_text", _text);
    fields("_size", _size);
    fields("_colour", _colour);
    fields("_next", _next, Optional{});
  }
  std::string _text = "IDS_TITLE";
  float _size = 12;
  Colour _colour;
  Ref<SceneObject> _next;
};

void InstantiatingAPopup(benchmark::State& state) {
  World world;
  SceneObject& popup = world.AddObject("popup");
  for (int i = 0; i < 59; i++) {
    Part& part = popup.AddChild("part").Add<Part>();
    part._next = popup;
    if (i < 41) part.Owner().Add<Part>();
  }
  for (auto _ : state) {
    SceneObject& copy = Instantiate(popup);
    state.PauseTiming();
    world.DestroyNow(copy);
    world.Step();
    state.ResumeTiming();
  }
}
BENCHMARK(InstantiatingAPopup)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Engine
