#include "net/webservices/request_dispatcher.h"

#include "engine/scene/world.h"
#include "net/runtime/build_information.h"

namespace OrvexNet {

using Engine::CancellationToken;
using Engine::Ptr;
using Engine::Task;
using Orvex::Format;
using Orvex::TimeSpan;

// Keeps the chain of one route, and turns its failures into errors.
class HttpRequestManager {
 public:
  HttpRequestManager(Ptr<IHttpConnection> chain, bool isDevelopment)
      : Chain(std::move(chain)), _isDevelopment(isDevelopment) {}

  // Throws cancellations and, in development, failures that nobody foresaw, for those who can mend them.
  static Task<RequestOutcome> SendAsync(Ptr<HttpRequestManager> manager, RequestInstruction instruction,
                                        CancellationToken token) {
    try {
      co_return OutcomeOf(co_await manager->Chain->SendAsync(instruction, token));
    } catch (const Engine::Cancelled&) {
      throw;
    } catch (const InvalidResponseException& invalid) {
      co_return RequestOutcome{invalid.Response,
                               Engine::New<RequestError>(invalid.Reason, std::current_exception())};
    } catch (...) {
      const RequestErrorReason reason = RequestFailure::ReasonOf(std::current_exception());
      if (reason == RequestErrorReason::Unknown && manager->_isDevelopment) throw;
      co_return RequestOutcome{nullptr, Engine::New<RequestError>(reason, std::current_exception())};
    }
  }

  const Ptr<IHttpConnection> Chain;

 private:
  static RequestOutcome OutcomeOf(const ResponseInstruction& response) {
    const std::optional<HttpErrorReason> failure = HttpError::ParseStatusCode(response.Code);
    if (!failure) return {response.Response, nullptr};
    return {response.Response, Engine::New<RequestError>(Engine::New<HttpError>(
                                   response.Code, *failure, response.ErrorMessage, response.ErrorCode))};
  }

  const bool _isDevelopment;
};

RequestDispatcher::RequestDispatcher(Ptr<NetworkBehaviorInformation> behavior,
                                     Ptr<IDisabledServices> disabledServices,
                                     const Ptr<BuildInformation>& build)
    : _behavior(std::move(behavior)),
      _disabledServices(std::move(disabledServices)),
      _isDevelopment(build->IsDevelopment) {}

RequestDispatcher::~RequestDispatcher() = default;

void RequestDispatcher::Add(const Route& route, ChainMaker makeChain) {
  for (const auto& [known, maker] : _routes) {
    if (known == &route)
      throw Engine::InvalidOperation(Format("The route \"{0}\" has a request manager.", route.FullPath()));
  }
  _routes.emplace_back(&route, std::move(makeChain));
}

Task<> RequestDispatcher::InitializeAsync() {
  Managers managers;
  std::vector<Task<>> initializing;
  for (const auto& [route, makeChain] : _routes) {
    const auto manager = Engine::New<HttpRequestManager>(makeChain(), _isDevelopment);
    managers[route] = manager;
    initializing.push_back(manager->Chain->InitializeAsync());
  }
  _managers = managers;
  for (const Task<>& initialized : initializing) co_await initialized;
}

Task<RequestOutcome> RequestDispatcher::SendAsync(Ptr<const HttpRequest> request, SendOptions options) {
  if (_managers.empty()) throw Engine::InvalidOperation("The RequestDispatcher was not initialized");
  const std::string key(request->Route->Key());
  if (!key.empty() && _disabledServices->IsDisabled(key)) {
    return Task<RequestOutcome>::Done(
        RequestOutcome{nullptr, Engine::New<RequestError>(RequestErrorReason::Disabled,
                                                          Format("The service \"{0}\" is disabled.", key))});
  }
  const Route* route = request->Route;
  while (route && !_managers.contains(route)) route = route->Parent();
  if (!route) throw Engine::InvalidOperation("Couldn't find a request manager associated with the route.");

  RequestInstruction instruction{std::move(request)};
  instruction.Timeout = options.Timeout ? options.Timeout : _behavior->HttpTimeout;
  instruction.OnLimited = std::move(options.OnLimited);
  return Send(_managers.at(route), std::move(instruction), {options.Cancellation, _ending.Token()},
              options.TimeToLive ? options.TimeToLive : _behavior->HttpTimeToLive);
}

Task<RequestOutcome> RequestDispatcher::Send(Ptr<HttpRequestManager> manager, RequestInstruction instruction,
                                             Engine::CancellationSource stop,
                                             std::optional<TimeSpan> timeToLive) {
  Engine::CancellationSource endOfLife, ended;
  if (timeToLive) {
    Engine::Delay(timeToLive->TotalSeconds(), ended.Token()).WhenDone([endOfLife, ended]() mutable {
      if (!ended.IsCancelled()) endOfLife.Cancel();
    });
  }
  try {
    const Engine::CancellationSource either(stop.Token(), endOfLife.Token());
    const RequestOutcome outcome =
        co_await HttpRequestManager::SendAsync(manager, std::move(instruction), either.Token());
    ended.Cancel();
    co_return outcome;
  } catch (const Engine::Cancelled&) {
    const bool isTooOld = endOfLife.IsCancelled();
    co_return RequestOutcome{
        nullptr, isTooOld
                     ? Engine::New<RequestError>(RequestErrorReason::TimeToLive, "Aborted by time to live.")
                     : Engine::New<RequestError>(RequestErrorReason::Canceled, "Canceled externally.")};
  }
}

}  // namespace OrvexNet
