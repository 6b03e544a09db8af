// Learns the game server's time: when a session opens, and every so often while it lasts. Main thread.
#pragma once
#include <memory>

#include "net/protocol/sfc_request_manager.h"
#include "net/runtime/network_time.h"

namespace OrvexNet {

class TimeResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  // In milliseconds since 1970.
  int64_t Time = 0;
};
class TimeRequest : public SfcRequestFor<TimeResponse> {
 public:
  bool RequiresLogin() const override { return false; }
};

class NetworkTimeManager : public Orvex::ITickable, public std::enable_shared_from_this<NetworkTimeManager> {
 public:
  NetworkTimeManager(Engine::Ptr<NetworkTimeProvider> time, Engine::Ptr<SfcConnectivity> connectivity,
                     Engine::Ptr<SfcRequestManager> requests)
      : _time(std::move(time)), _connectivity(std::move(connectivity)), _requests(std::move(requests)) {}

  // Asks unless the time is known already. Fails when the server can't be asked.
  Engine::Task<> InitializeAsync();
  void Tick(Orvex::TimeSpan elapsed) override;

  // None asks only when a session opens.
  std::optional<Orvex::TimeSpan> SyncFrequency = Orvex::TimeSpan::FromMilliseconds(30'000);
  // Asks at each opening, also when the time is known.
  bool SyncEveryLogin = false;

 private:
  static Engine::Task<> Query(std::shared_ptr<NetworkTimeManager> self);

  const Engine::Ptr<NetworkTimeProvider> _time;
  const Engine::Ptr<SfcConnectivity> _connectivity;
  const Engine::Ptr<SfcRequestManager> _requests;
  // Time in which the session was connected, since the last periodic query.
  Orvex::TimeSpan _sinceQuery;
};

}  // namespace OrvexNet
