// The client's networking against its backend, over TLS on loopback, at 60 frames a second: 5,000 small requests a
// second for a minute, with the main thread busy for less than a tenth of the time and memory that stays as
// it is, and then nothing at all, when only timers may wake a thread.
#include <benchmark/benchmark.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "backend/framework/command_table.h"
#include "backend/test_client.h"
#include "engine/files/temporary_folder.h"

namespace Backend {
namespace {

using Clock = std::chrono::steady_clock;

// In each frame. Requests of one command wait for each other, so each is of another command, and has two
// frames to be answered before its command's turn comes again.
constexpr int REQUESTS = 84;
constexpr int COMMANDS = 2 * REQUESTS;
template <int Number>
struct AskRequest : OrvexNet::SfcRequestFor<OrvexNet::SfcResponse> {};
template <int Number>
struct Ask : OrvexNet::SfcCommand<AskRequest<Number>> {
  Ask() : OrvexNet::SfcCommand<AskRequest<Number>>("bench.ask" + std::to_string(Number)) {}
};
template <int... Number>
struct Asks : Ask<Number>... {
  explicit Asks(std::integer_sequence<int, Number...>) {}
  static void AddTo(CommandTable& commands) {
    (commands.Add<AskRequest<Number>>([](Session&, const auto&, auto&) {}), ...);
  }
  static void Send(OrvexNet::IGameServer& server, bool first, int64_t& answered) {
    const auto count = [&answered](const Engine::Ptr<OrvexNet::SfcResponse>& response) {
      if (response && response->Ok) answered++;
    };
    ((first == Number < REQUESTS ? server.Send(Engine::New<AskRequest<Number>>(), count) : void()), ...);
  }
};
const Asks ASKS{std::make_integer_sequence<int, COMMANDS>()};

double MainThreadSeconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}
double ResidentMegabytes() {
  int64_t all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return double(resident * sysconf(_SC_PAGESIZE)) / 1e6;
}
// How often the threads of client and backend have slept and woken, without the main one.
int64_t Wakeups() {
  int64_t sum = 0;
  for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
    if (thread.path().filename() == std::to_string(getpid())) continue;
    std::ifstream status(thread.path() / "status");
    for (std::string word; status >> word;) {
      int64_t count = 0;
      if (word == "voluntary_ctxt_switches:" && status >> count) sum += count;
    }
  }
  return sum;
}

class SessionBenchmark : public benchmark::Fixture {
 public:
  void SetUp(benchmark::State& state) override {
    Settings settings{_folder.emplace()};
    settings.RequestHashWord = "fable";
    settings.AddCommands = [](CommandTable& commands) { ASKS.AddTo(commands); };
    _backend.emplace(settings);
    Client.emplace(_home.emplace(), *_backend);
    if (Client->LogIn() != "in") state.SkipWithError("no session");
  }
  void TearDown(benchmark::State&) override {
    Client.reset();
    _backend.reset();
  }

 protected:
  void RunFrames(int seconds, const std::function<void()>& frame) {
    Clock::time_point next = Clock::now();
    for (int i = 0; i < 60 * seconds; i++) {
      std::this_thread::sleep_until(next += std::chrono::nanoseconds(1'000'000'000 / 60));
      frame();
      Client->World.Step();
    }
  }
  std::optional<TestClient> Client;

 private:
  std::optional<Engine::TemporaryFolder> _home, _folder;
  std::optional<Servers> _backend;
};

BENCHMARK_DEFINE_F(SessionBenchmark, AMinuteOfRequests)(benchmark::State& state) {
  int64_t answered = 0;
  bool first = false;
  const auto send = [&] { ASKS.Send(*Client->Get<OrvexNet::IGameServer>(), first = !first, answered); };
  for (auto _ : state) {
    RunFrames(5, send);
    answered = 0;
    const double memory = ResidentMegabytes(), busy = MainThreadSeconds();
    const Clock::time_point begin = Clock::now();
    RunFrames(60, send);
    const double seconds = std::chrono::duration<double>(Clock::now() - begin).count();
    state.counters["requests_per_second"] = double(answered) / seconds;
    state.counters["main_thread_busy_%"] = 100 * (MainThreadSeconds() - busy) / seconds;
    state.counters["memory_MB"] = memory;
    state.counters["memory_growth_MB"] = ResidentMegabytes() - memory;
  }
}
BENCHMARK_REGISTER_F(SessionBenchmark, AMinuteOfRequests)
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kSecond);

BENCHMARK_DEFINE_F(SessionBenchmark, Idle)(benchmark::State& state) {
  for (auto _ : state) {
    RunFrames(2, [] {});
    const int64_t before = Wakeups();
    const double busy = MainThreadSeconds();
    RunFrames(20, [] {});
    state.counters["wakeups"] = double(Wakeups() - before);
    state.counters["main_thread_busy_%"] = 100 * (MainThreadSeconds() - busy) / 20;
  }
}
// Less than the time after which the session is kept alive: no timer asks for anything.
BENCHMARK_REGISTER_F(SessionBenchmark, Idle)->Iterations(1)->UseRealTime()->Unit(benchmark::kSecond);

}  // namespace
}  // namespace Backend
