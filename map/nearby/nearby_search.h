// Asks a web service which places lie near a position. Its address and the key for it come from whoever asks.
//
//   const auto places = co_await Find(client, NearbySearchBuilder(service, place, key).Distance(500).Build());
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/fields/fields.h"
#include "engine/tasks/task.h"
#include "map/geo/orv_lat_lng.h"

namespace Engine {
class WebClient;
}

namespace Zal {

// The service's answer.
struct PlaceObjectCollection {
  struct Location {
    double Lat = 0, Lng = 0;
    void Describe(Engine::Fields& fields);
  };
  struct Geometry {
    Location Place;
    void Describe(Engine::Fields& fields);
  };
  struct PlaceDataObject {
    Geometry Where;
    std::string Id, Name, PlaceId, Vicinity;
    void Describe(Engine::Fields& fields);
  };

  void Describe(Engine::Fields& fields);
  std::vector<PlaceDataObject> Results;
};

class NearbySearchBuilder {
 public:
  // The service is the beginning of its addresses, as in "https://places.example".
  NearbySearchBuilder(std::string service, const OrvLatLng& location, std::string apiKey)
      : _service(std::move(service)), _location(location), _apiKey(std::move(apiKey)) {}

  // In metres. Below 1, the nearest places come first, wherever they are.
  NearbySearchBuilder& Distance(int32_t metres) { return _distance = metres, *this; }
  NearbySearchBuilder& PlaceType(std::string types) { return _types = std::move(types), *this; }
  NearbySearchBuilder& LookUp(std::string name) { return _lookTo = std::move(name), *this; }
  std::string Build() const;

 private:
  std::string _service;
  OrvLatLng _location;
  int32_t _distance = 0;
  std::string _types, _lookTo, _apiKey;
};

// None, and a message in the log, when the request fails or its answer can't be read.
Engine::Task<std::optional<PlaceObjectCollection>> Find(Engine::WebClient& client, std::string address);

// Sends a form with these fields. The answer's body; none, and a message in the log, when the service refuses.
Engine::Task<std::optional<std::string>> Post(Engine::WebClient& client, std::string address,
                                              std::map<std::string, std::string> form);

}  // namespace Zal
