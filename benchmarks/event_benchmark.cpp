// What it costs to raise an event: one load and one test while nobody listens, and with four handlers at most
// twice as much as four virtual calls.
#include <benchmark/benchmark.h>

#include "events/battle_hud_events.h"

namespace Zal {
namespace {

// Shows the points of a match: as a handler of the event, or called through a virtual operation.
struct Panel {
  virtual ~Panel() = default;
  virtual void Show(int32_t teamIndex, int32_t points, int32_t pointsNeeded) = 0;
  int32_t Sum = 0;
};
template <int FACTOR>
struct PanelOfKind final : Panel {
  void Show(int32_t teamIndex, int32_t points, int32_t pointsNeeded) override {
    Sum += teamIndex + FACTOR * points + pointsNeeded;
  }
  void OnPoints(int32_t teamIndex, int32_t points, int32_t pointsNeeded) {
    Sum += teamIndex + FACTOR * points + pointsNeeded;
  }
};
struct Panels {
  PanelOfKind<1> First;
  PanelOfKind<2> Second;
  PanelOfKind<3> Third;
  PanelOfKind<4> Fourth;
};

constexpr int RAISES = 1000;

void RaiseWithoutHandlers(benchmark::State& state) {
  for (auto _ : state) {
    for (int i = 0; i < RAISES; i++) {
      EventDelegate::OnUpdatePoints(1, i, 0);
      benchmark::ClobberMemory();
    }
  }
}
BENCHMARK(RaiseWithoutHandlers);

std::atomic<const int*> Pointer = nullptr;

void OneLoadAndOneTest(benchmark::State& state) {
  for (auto _ : state) {
    for (int i = 0; i < RAISES; i++) {
      if (const int* found = Pointer.load(std::memory_order_acquire)) benchmark::DoNotOptimize(*found);
      benchmark::ClobberMemory();
    }
  }
}
BENCHMARK(OneLoadAndOneTest);

void RaiseWithFourHandlers(benchmark::State& state) {
  Panels panels;
  EventDelegate::UpdatePoints.Add({&panels.First, &PanelOfKind<1>::OnPoints});
  EventDelegate::UpdatePoints.Add({&panels.Second, &PanelOfKind<2>::OnPoints});
  EventDelegate::UpdatePoints.Add({&panels.Third, &PanelOfKind<3>::OnPoints});
  EventDelegate::UpdatePoints.Add({&panels.Fourth, &PanelOfKind<4>::OnPoints});
  for (auto _ : state) {
    for (int i = 0; i < RAISES; i++) EventDelegate::OnUpdatePoints(1, i, 0);
    benchmark::DoNotOptimize(panels);
  }
  EventDelegate::UpdatePoints.Clear();
}
BENCHMARK(RaiseWithFourHandlers);

void FourVirtualCalls(benchmark::State& state) {
  Panels panels;
  Panel* all[] = {&panels.First, &panels.Second, &panels.Third, &panels.Fourth};
  benchmark::DoNotOptimize(all);
  for (auto _ : state) {
    for (int i = 0; i < RAISES; i++) {
      for (Panel* panel : all) panel->Show(1, i, 0);
    }
    benchmark::DoNotOptimize(panels);
  }
}
BENCHMARK(FourVirtualCalls);

}  // namespace
}  // namespace Zal
