// Makes a whole session out of connecting, logging in and asking for the rate limits, and tells the
// connectivity how far it is. Ends the session when the server says so. Main thread.
#pragma once
#include <functional>
#include <memory>

#include "base/services/service_provider.h"
#include "net/protocol/sfc_connectivity.h"
#include "net/protocol/sfc_limiter_manager.h"
#include "net/protocol/sfc_protocol_decorator.h"

namespace OrvexNet {

class BumpResponse;
class KickResponse;

class SfcConnectionController : public Orvex::IDisposable,
                                public std::enable_shared_from_this<SfcConnectionController> {
 public:
  // Logs in and sets the salt.
  using Authenticate = std::function<Engine::Task<>()>;

  SfcConnectionController(Engine::Ptr<SfcConnectivity> connectivity, Engine::Ptr<SfcLimiterManager> limits,
                          Engine::Ptr<SfcProtocolDecorator> decorator);

  // While a connection is in progress, its task is the answer, whatever the arguments. One that was broken off by
  // Disconnect is over first. Bad arguments throw at once.
  Engine::Task<> ConnectAsync(const std::string& hostname, int32_t port, bool secure,
                              Authenticate authenticate);
  void Disconnect(std::exception_ptr exception);
  void Dispose() override;

 private:
  static Engine::Task<> Connect(std::shared_ptr<SfcConnectionController> self, std::string hostname,
                                int32_t port, bool secure, Authenticate authenticate,
                                std::optional<Engine::Task<>> brokenOff);
  void OnStateChanged(const SfcProtocolStateArgs& args);
  void OnBump(const Engine::Ptr<BumpResponse>&);
  void OnKick(const Engine::Ptr<KickResponse>&);

  const Engine::Ptr<SfcConnectivity> _connectivity;
  const Engine::Ptr<SfcLimiterManager> _limits;
  const Engine::Ptr<SfcProtocolDecorator> _decorator;
  std::optional<Engine::Task<>> _connecting;
  bool _isBrokenOff = false;  // since it began
  Engine::Listeners _listeners;
};

}  // namespace OrvexNet
