// The clock of live events: the game server's time, or the device's own while that isn't known. Any thread.
#pragma once
#include "base/liveops/glimra_event.h"
#include "net/runtime/network_time.h"

namespace OrvexNet {

class GlimraTimeProvider : public Orvex::IGlimraTimeProvider {
 public:
  explicit GlimraTimeProvider(Engine::Ptr<NetworkTimeProvider> networkTime)
      : _networkTime(std::move(networkTime)) {}

  Orvex::DateTime GetCurrentTime() const override {
    return _networkTime->GetNetworkTime(Backend::Sorvel1).GetCurrentOrDefault();
  }

 private:
  const Engine::Ptr<NetworkTimeProvider> _networkTime;
};

}  // namespace OrvexNet
