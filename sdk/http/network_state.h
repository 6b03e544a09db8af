// Whether it is worth sending anything: not while the device has no network, and not for some time after several
// requests have failed within a short one. Main thread only.
#pragma once
#include <cstdint>
#include <vector>

#include "base/values/units_of_time.h"
#include "engine/core/event.h"

namespace Engine {
class World;
}

namespace Kestova {

class NetworkState {
 public:
  struct Settings {
    int32_t MaxFailures = 5;
    int64_t FailureWindowMs = 10'000;
    int64_t RecheckDelayMs = Orvex::MS_PER_MINUTE;
  };
  NetworkState(Engine::World& world, Settings settings) : _world(world), _settings(settings) {}

  bool Online();
  void NetworkFailed();

  // False after the failed requests. True when somebody asks Online and the time after them has passed. What the device's own
  // network does isn't told.
  Engine::Event<bool> OnNetworkStateChange;

 private:
  int64_t Now() const;

  Engine::World& _world;
  const Settings _settings;
  std::vector<int64_t> _failures;
  int64_t _offlineAt = 0;
  bool _isOnline = true;
};

}  // namespace Kestova
