// Asks the game server which live events it schedules, and makes them what the game works with.
#pragma once
#include <vector>

#include "base/liveops/glimra_event.h"
#include "net/protocol/game_server.h"
#include "net/protocol/game_server_map.h"

namespace OrvexNet {

struct ScheduledEvent : Orvex::ScheduleTimes, Orvex::ScheduleTracking {
  void Describe(Engine::Fields& fields);

  std::string Name;
  std::string Type;    // the identifier of the event's class
  GameServerMap Data;  // the event's fields
};

class GlimraEventFilterResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<ScheduledEvent> Events;
};

// Times are milliseconds since 1970.
class GlimraEventFilterRequest : public SfcRequestFor<GlimraEventFilterResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t DateStart = 0;
  int64_t DateEnd = 0;
};

class ActiveEventFetcher {
 public:
  ActiveEventFetcher(Engine::Ptr<IGameServer> gameServer,
                     Engine::Ptr<Orvex::IGlimraTimeProvider> timeProvider)
      : _gameServer(std::move(gameServer)), _timeProvider(std::move(timeProvider)) {}

  using Events = std::vector<Engine::Ptr<Orvex::GlimraEvent>>;
  // All events that touch the time, in the server's order. Those that this client can't read are left out. Never
  // fails: without an answer there are none.
  Engine::Task<Events> GetActiveEventsForDateRange(Orvex::DateTime utcFrom, Orvex::DateTime utcTo) const {
    return Fetch(_gameServer, _timeProvider, utcFrom, utcTo);
  }

 private:
  static Engine::Task<Events> Fetch(Engine::Ptr<IGameServer> gameServer,
                                    Engine::Ptr<Orvex::IGlimraTimeProvider> timeProvider,
                                    Orvex::DateTime utcFrom, Orvex::DateTime utcTo);

  const Engine::Ptr<IGameServer> _gameServer;
  const Engine::Ptr<Orvex::IGlimraTimeProvider> _timeProvider;
};

}  // namespace OrvexNet
