// Battles: how many the server resolves in a second, and what the client pays for a frame in which it plays one back. Four
// milliseconds are what a frame may cost on a slow device. The maker's analytics may lose none, even when both sides
// send emotes all the time, each of which is an event with the player's whole state: the same battle without them is
// the yardstick.
#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/service/av2_analytics_service.h"
#include "app/local_backend.h"
#include "app/start.h"
#include "backend/battle/computer_player.h"
#include "backend/framework/world.h"
#include "commands/creatures/creature.h"
#include "commands/framework/command_ids.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/files/temporary_folder.h"
#include "engine/tasks/repeat_until.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "session/states/game_state_controller.h"
#include "tests/journeys/fixtures/quick_player.h"

namespace Zal {
namespace {

// --- The server

std::vector<std::string> Species() {
  std::vector<std::string> species;
  for (const auto& [guid, one] : GetTable<CreatureStaticData>()) {
    if (one->IsPlayable() && one->EnabledInBattle) species.push_back(guid);
  }
  return species;
}

// Four creatures on each side, one at a time, until all of one side have fallen.
int32_t PlayMatch(const std::vector<std::string>& species, int32_t seed) {
  Backend::Battlefield field(GameMode::Pvp_Legacy, seed);
  for (int32_t place = 0; place < 8; place++) {
    const auto creature = Engine::New<Creature>();
    creature->CreatureDataId = species[size_t(seed * 8 + place) % species.size()];
    creature->Level = 20;
    creature->Initialize();
    field.Add(place % 2, place % 2, place % 2, creature);
  }
  Backend::Turn turn(field);
  const Backend::ComputerPlayer computer;
  while (!field.IsBeaten(0) && !field.IsBeaten(1) && field.Turn < 50) {
    std::vector<Backend::Fighter*> entering;
    for (int64_t seat = 0; seat < 2; seat++) {
      if (!field.OnSeat(seat) && !field.InHand(seat).empty())
        entering.push_back(computer.ChooseReplacement(field, field.InHand(seat)));
    }
    turn.Enter(entering);
    turn.Begin();
    turn.OpenChoice();
    std::vector<Backend::Choice> choices;
    for (const Backend::Fighter* fighter : field.OnBoard())
      choices.push_back(computer.Choose(field, *fighter));
    turn.Play(choices);
  }
  return field.Turn;
}

void ResolvingMatches(benchmark::State& state) {
  const Engine::TemporaryFolder folder;
  const auto world = Engine::New<Backend::World>(folder, Engine::Folder("assets"), 1);
  int64_t turns = 0;
  world->Act([&] {
    const std::vector<std::string> species = Species();
    int32_t seed = 0;
    for (auto _ : state) turns += PlayMatch(species, ++seed);
  });
  state.counters["matches a second"] =
      benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
  state.counters["turns in a match"] = double(turns) / double(state.iterations());
}
BENCHMARK(ResolvingMatches)->Unit(benchmark::kMicrosecond);

// --- The client

constexpr size_t FRAMES_BETWEEN_EMOTES = 20;

void PlayingABattleBack(benchmark::State& state) {
  using Time = std::chrono::steady_clock;
  const Engine::TemporaryFolder home;
  int64_t events = 0;  // the end of the world is one, too
  Engine::World world;
  Options options;
  options.Home = home.Path();
  options.Player = Backend::Beginning{.Level = 12};
  options.Frames = 1;
  StartGame(world, options);
  const bool hasAnalytics = state.range(0) != 0;
  world.Get<LocalBackend>().Change([hasAnalytics](Backend::Settings& settings) {
    settings.BattlePace = 0;
    settings.Seed = 7;
    if (!hasAnalytics) settings.DisabledServices = {AV2AnalyticsService::SERVICE_NAME};
  });
  const auto runUntil = [&world](const std::function<bool()>& isOver) {
    return Engine::RepeatUntil(isOver, [&world] { world.Step(0.01f); });
  };
  runUntil([&world] { return world.Scenes.Find("MainMenu") != nullptr; });
  MatchController& match = MatchController::Instance();
  match.Settings.GameMode = GameMode::Pvp_Legacy;
  match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
  EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
  runUntil([&match] { return match.IsMatchStarted(); });

  // Most is reported when the battle is over.
  int framesLeft = std::numeric_limits<int>::max();
  EventDelegate::ShowUpResultScreen.Add([&framesLeft](const Ptr<Parameters>&) { framesLeft = 120; });
  if (hasAnalytics)
    Kestova::Analytics::AnalyticsService::Service().EventSent.Add(
        [&events](const auto&, const auto&, int32_t) { events++; });
  QuickPlayer player;
  std::vector<double> frames;
  for (auto _ : state) {
    while (framesLeft-- > 0) {
      player.Play();
      const Time::time_point start = Time::now();
      if (frames.size() % FRAMES_BETWEEN_EMOTES == 0)
        AnalyticsUtilities::LogEvent(&TrackingConfiguration::EmoteMessageSent,
                                     {{"emote_id", std::string("wave")}});
      world.Step(1 / 60.0f);
      frames.push_back(std::chrono::duration<double, std::milli>(Time::now() - start).count());
    }
  }
  double sum = 0;
  for (const double frame : frames) sum += frame;
  std::ranges::sort(frames);
  state.counters["a frame, ms"] = sum / double(frames.size());
  state.counters["99 of 100 frames below, ms"] = frames[frames.size() * 99 / 100];
  state.counters["frames lost"] =
      double(std::ranges::count_if(frames, [](double frame) { return frame > 1000 / 60.0; }));
  state.counters["events"] = double(events);
}
BENCHMARK(PlayingABattleBack)
    ->ArgName("analytics")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kSecond)
    ->Iterations(1)
    ->Repetitions(2);  // the first one warms up

}  // namespace
}  // namespace Zal
