// The door to the web services: hands each request to the chain of its route, or of the route's nearest
// ancestor, and answers with the response or with the error that kept it from coming. What the backend has
// switched off isn't sent. Main thread only.
#pragma once
#include <unordered_map>

#include "base/services/service_provider.h"
#include "net/protocol/network_behavior.h"
#include "net/webservices/http_connection.h"
#include "net/webservices/request_error.h"

namespace OrvexNet {

class BuildInformation;
class HttpRequestManager;

struct SendOptions {
  // The time-out and the time to live replace those of the configuration document.
  std::optional<Orvex::TimeSpan> Timeout = {};
  // For the whole request, its waiting included.
  std::optional<Orvex::TimeSpan> TimeToLive = {};
  std::function<void(const RequestInformation&)> OnLimited = nullptr;
  Engine::CancellationToken Cancellation = {};
};

class RequestDispatcher : public Orvex::IDisposable {
 public:
  // Makes the chain of a route from what is known at that time.
  using ChainMaker = std::function<Engine::Ptr<IHttpConnection>()>;

  RequestDispatcher(Engine::Ptr<NetworkBehaviorInformation> behavior,
                    Engine::Ptr<IDisabledServices> disabledServices,
                    const Engine::Ptr<BuildInformation>& build);
  ~RequestDispatcher() override;
  // Cancels what is under way.
  void Dispose() override { _ending.Cancel(); }

  // Modules declare their routes while the framework starts. Throws InvalidOperation for one that has a
  // chain.
  void Add(const Route& route, ChainMaker makeChain);
  // Begins anew with fresh chains; called by the start-up after its login. Until then requests throw.
  Engine::Task<> InitializeAsync();

  // Throws for a request that could never be sent: before the first login, or on a route without a chain.
  Engine::Task<RequestOutcome> SendAsync(Engine::Ptr<const HttpRequest> request, SendOptions options);

 private:
  using Managers = std::unordered_map<const Route*, Engine::Ptr<HttpRequestManager>>;
  static Engine::Task<RequestOutcome> Send(Engine::Ptr<HttpRequestManager> manager,
                                           RequestInstruction instruction, Engine::CancellationSource stop,
                                           std::optional<Orvex::TimeSpan> timeToLive);

  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<IDisabledServices> _disabledServices;
  const bool _isDevelopment;
  std::vector<std::pair<const Route*, ChainMaker>> _routes;
  Managers _managers;
  Engine::CancellationSource _ending;
};

}  // namespace OrvexNet
