// The places where the game may put something, as the usual source of them tells: in groups for each cell of the map.
#pragma once
#include "net/runtime/cache_entry.h"
#include "net/runtime/framework.h"
#include "net/webservices/request_dispatcher.h"

namespace Orvex {
class ITracerProvider;
}
namespace OrvexNet {
class CacheController;
class CacheLibrary;
class Configuration;
class PolicyRegistry;
}  // namespace OrvexNet

namespace OrvexNet::GeoPlayable {

struct Point {
  void Describe(Engine::Fields& fields);
  std::optional<double> X, Y;  // longitude and latitude
};

struct PlayablePoint : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string Id;
  std::string S2CellId;
  Point LngLat;
  std::optional<double> Distance;  // to the next road
  std::vector<std::string> Layers, Classes, Tags;
};

struct GroupedPlayablePoints : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::optional<int32_t> Index;
  std::vector<Engine::Ptr<PlayablePoint>> Points;
};

struct GroupedPlayableLocation : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string Id;  // the cell's token
  std::optional<Orvex::DateTime> ExpiresAt;
  std::vector<Engine::Ptr<GroupedPlayablePoints>> Groups;
};

// What the service answers: a bare list.
struct GroupedPlayableLocations : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<Engine::Ptr<GroupedPlayableLocation>> Items;
};

struct S2CellLevel {
  void Describe(Engine::Fields& fields);
  std::optional<int32_t> Game, Search;
};
struct S2CellConfiguration : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  GeoPlayable::S2CellLevel S2CellLevel;
};

struct GeoPlayableConfiguration {
  static constexpr const char* SECTION = "GeoPlayable";
  void Describe(Engine::Fields& fields);
  int32_t MaxLocations = 2000;  // that the device keeps
  int32_t TimeToLive = 0;       // seconds; 0 is for ever
  int32_t CycleTimeToLive = 300;
};

// Main thread only.
class GeoPlayable {
 public:
  static constexpr Route ROUTE{&Routes::Verezi, "geo-playable", "GEO-PLAYABLE"};
  static constexpr const char* LOCATIONS = "locations/byIds";

  explicit GeoPlayable(Engine::Ptr<RequestDispatcher> dispatcher) : _dispatcher(std::move(dispatcher)) {}

  struct Answer {
    Engine::Ptr<GroupedPlayableLocations> Locations;  // none without an answer
    Engine::Ptr<RequestError> Error;                  // none without one
  };
  // Of these cells, by their tokens.
  Engine::Task<Answer> GetByIdsAsync(std::vector<std::string> ids,
                                     Engine::CancellationToken cancellation = {});

  static Engine::Ptr<const HttpRequest> MakeGetByIdsRequest(const std::vector<std::string>& ids);
  static Engine::Ptr<const HttpRequest> MakeGetS2CellConfigurationRequest();

 private:
  const Engine::Ptr<RequestDispatcher> _dispatcher;
};

// Keeps on the device what the service has told, and has it asked for the rest only.
class PlayableLocationObservers {
 public:
  PlayableLocationObservers(const Engine::Ptr<CacheController>& cache,
                            const Engine::Ptr<Configuration>& configuration,
                            const Engine::Ptr<PolicyRegistry>& policies,
                            const Engine::Ptr<Orvex::ITracerProvider>& tracers,
                            Engine::Ptr<CacheLibrary> library);
  // The service is asked for every place again.
  void ForgetPlaces() const;

 private:
  const Engine::Ptr<CacheLibrary> _library;
  std::optional<CacheKey> _key;
};

CacheModule Caches();

}  // namespace OrvexNet::GeoPlayable
