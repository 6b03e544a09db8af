#include "sdk/http/network_state.h"

#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Kestova {

int64_t NetworkState::Now() const { return int64_t(_world.Clock.UnscaledTime() * 1000); }

bool NetworkState::Online() {
  if (_world.Get<Engine::Device>().Reachability == Engine::Reachability::NotReachable) return false;
  if (!_isOnline && _offlineAt + _settings.RecheckDelayMs < Now()) {
    _isOnline = true;
    OnNetworkStateChange.Raise(true);
  }
  return _isOnline;
}

void NetworkState::NetworkFailed() {
  const int64_t now = Now();
  std::erase_if(_failures, [&](int64_t failure) { return failure < now - _settings.FailureWindowMs; });
  _failures.push_back(now);
  if (!_isOnline || int32_t(_failures.size()) < _settings.MaxFailures) return;
  _isOnline = false;
  _offlineAt = now;
  OnNetworkStateChange.Raise(false);
}

}  // namespace Kestova
