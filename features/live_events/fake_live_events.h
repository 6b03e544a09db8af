// For tests: live events that run when the test says so.
//
//   FakeLiveEvents events(world);
//   const auto season = events.Add<RadarSettingsEvent>("xmas", {.Begin = -1, .End = 2});   // hours from now
//   events.Fetch();
//   events.Pass(3);
#pragma once
#include "base/values/units_of_time.h"
#include "features/live_events/live_events.h"

namespace Zal {

class FakeLiveEvents {
 public:
  struct Window {
    double Begin = -1, End = 1;  // hours from now; the same twice stands for no end
  };

  explicit FakeLiveEvents(Engine::World& world) : _world(world) {
    Manager.FetchFrom = [this](Orvex::DateTime, Orvex::DateTime) {
      return Engine::Task<GlimraEventManager::Events>::Done(All);
    };
  }

  template <class T>
  Ptr<T> Add(const std::string& trackingId, Window window) {
    const auto event = Engine::New<T>();
    Schedule(event, trackingId, window);
    return event;
  }
  void Schedule(const Ptr<Orvex::GlimraEvent>& event, const std::string& trackingId, Window window) {
    event->SetTrackingInfo({trackingId, 0, ""});
    event->SetTimeTables({.Start = At(window.Begin), .End = At(window.End)}, _time);
    All.push_back(event);
  }
  // Those of the list become those of the game.
  void Fetch() { Manager.StartFetchEvents().Forget(); }
  void Pass(double hours) { _world.Step(static_cast<float>(hours * Orvex::SECONDS_PER_HOUR)); }
  int64_t At(double hours) const {
    return _world.Clock.UnixMilliseconds() + static_cast<int64_t>(hours * Orvex::MS_PER_HOUR);
  }

 private:
  struct WorldTime : Orvex::IGlimraTimeProvider {
    explicit WorldTime(Engine::World& world) : World(world) {}
    Orvex::DateTime GetCurrentTime() const override {
      return Orvex::DateTime::FromUnixMilliseconds(World.Clock.UnixMilliseconds());
    }
    Engine::World& World;
  };

  Engine::World& _world;
  const Ptr<Orvex::IGlimraTimeProvider> _time = Engine::New<WorldTime>(_world);

 public:
  GlimraEventManager& Manager = _world.AddObject("Live events").template Add<GlimraEventManager>();
  GlimraEventManager::Events All;
};

}  // namespace Zal
