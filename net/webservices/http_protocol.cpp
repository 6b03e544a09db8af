#include "net/webservices/http_protocol.h"

#include "base/support/monotonic_time.h"
#include "base/values/units_of_time.h"
#include "net/protocol/disconnection.h"
#include "net/runtime/build_information.h"
#include "net/runtime/device_information.h"
#include "net/runtime/network_information.h"
#include "net/transport/debug_event_mediator.h"

namespace OrvexNet {

using Engine::CancellationToken;
using Engine::Ptr;
using Engine::Task;
using Orvex::Format;
using Orvex::MonotonicTime;
using Orvex::TimeSpan;

namespace {

// Without the query, which may carry a token.
std::string NameOf(const RawHttpRequest& request) {
  return Format("{0} {1}", NameOf(request.Method), request.Url.substr(0, request.Url.find('?')));
}

// The engine's own account of a failure.
class EngineHttpException : public Engine::Error {
 public:
  EngineHttpException(const std::string& message, Engine::WebResult result)
      : Error(message), Result(result) {}
  const Engine::WebResult Result;
};

}  // namespace

struct HttpProtocol::Exchange {
  Exchange(const CancellationToken& token, std::optional<TimeSpan> timeout)
      : Caller(token), Timeout(timeout), Abort(token, {}) {}

  int64_t MillisecondsUntil(MonotonicTime moment) const {
    return static_cast<int64_t>((moment - Begun).TotalMilliseconds());
  }

  // Whether nothing has come for longer than the time-out.
  bool IsSilent() {
    const uint64_t received = Progress->Received;
    if (received != _received) _lastActivity = MonotonicTime::Now();
    _received = received;
    return _lastActivity.Elapsed() > *Timeout;
  }

  const CancellationToken Caller;
  const std::optional<TimeSpan> Timeout;
  Engine::CancellationSource Abort;
  const Orvex::Guid Identity = Orvex::Guid::NewGuid();
  const MonotonicTime Begun = MonotonicTime::Now();
  const std::shared_ptr<Engine::WebProgress> Progress = std::make_shared<Engine::WebProgress>();
  std::atomic<bool> HasTimedOut = false;

 private:
  uint64_t _received = 0;
  MonotonicTime _lastActivity = Begun;
};

struct HttpProtocol::State {
  State(Engine::WebSettings settings, std::string userAgent, Ptr<DebugEventMediator> mediator)
      : UserAgent(std::move(userAgent)),
        Mediator(std::move(mediator)),
        Client(std::make_unique<Engine::WebClient>(std::move(settings))) {}

  Task<Engine::WebResponse> Send(Engine::WebRequest request, const CancellationToken& token) {
    const std::lock_guard lock(Lock);
    if (!Client) throw Engine::Cancelled();
    return Client->Send(std::move(request), token);
  }
  void Post(const RawHttpRequest& request, const Exchange& exchange) const {
    if (!Mediator->HasHandlers()) return;
    const auto event = Engine::New<HttpRequestEvent>();
    event->Identity = exchange.Identity;
    event->Headers = {request.Headers.begin(), request.Headers.end()};
    if (!request.Body.empty()) event->Body.emplace(request.Body.begin(), request.Body.end());
    event->Method = NameOf(request.Method);
    event->Url = request.Url;
    event->Timeout = exchange.Timeout ? static_cast<int32_t>(exchange.Timeout->TotalSeconds()) : 0;
    Mediator->Post(event);
  }
  void Post(const RawHttpResponse& response, const Engine::WebResponse& answer,
            const Exchange& exchange) const {
    if (!Mediator->HasHandlers()) return;
    const auto event = Engine::New<HttpResponseEvent>();
    event->Identity = exchange.Identity;
    event->Headers = {response.Headers.begin(), response.Headers.end()};
    event->Body.emplace(response.Body.begin(), response.Body.end());
    event->Error = answer.Error;
    event->Status = response.Code;
    event->Size = response.Body.size();
    event->HeaderDelta = static_cast<int64_t>(answer.SecondsUntilAnswer * Orvex::MS_PER_SECOND);
    event->BodyDelta = exchange.MillisecondsUntil(MonotonicTime::Now());
    Mediator->Post(event);
  }

  const std::string UserAgent;
  const Ptr<DebugEventMediator> Mediator;
  std::mutex Lock;
  // None once the protocol has ended.
  std::unique_ptr<Engine::WebClient> Client;
  std::vector<std::weak_ptr<Exchange>> Running;
};

HttpProtocol::HttpProtocol(const Ptr<NetworkInformation>& network, const Ptr<IUserAgentProvider>& userAgent,
                           Ptr<DebugEventMediator> mediator)
    : _state(std::make_shared<State>(Engine::WebSettings{.AuthorityFile = network->TrustedAuthoritiesFile},
                                     userAgent->UserAgent(), std::move(mediator))) {}

Task<RawHttpResponse> HttpProtocol::SendAsync(RawHttpRequest request, CancellationToken token,
                                              std::optional<TimeSpan> timeout) {
  if (request.Method == HttpMethod::Patch) throw Engine::NotSupported("Unsupported HTTP method.");
  token.ThrowIfCancelled();
  const auto exchange = Engine::New<Exchange>(token, timeout);
  if (timeout) {
    const std::lock_guard lock(_state->Lock);
    _state->Running.push_back(exchange.Shared());
  }
  request.Headers.try_emplace("User-Agent", _state->UserAgent);
  _state->Post(request, *exchange);
  return Perform(_state, std::move(request), exchange);
}

Task<RawHttpResponse> HttpProtocol::Perform(Ptr<State> state, RawHttpRequest request,
                                            Ptr<Exchange> exchange) {
  Engine::WebRequest sent{.Url = request.Url, .Method = std::string(NameOf(request.Method))};
  for (const auto& [name, value] : request.Headers) sent.Headers.push_back({name, value});
  sent.Body = request.Body;
  sent.Progress = exchange->Progress;
  const Task<Engine::WebResponse> answered = state->Send(std::move(sent), exchange->Abort.Token());
  Engine::WebResponse answer;
  try {
    answer = co_await answered;
  } catch (const Engine::Cancelled&) {
    if (exchange->Caller.IsCancelled() || !exchange->HasTimedOut) throw;
    throw Engine::TimeoutError(Format("Request \"{0}\" timed out after {1:0.##} seconds.", NameOf(request),
                                      exchange->Timeout->TotalSeconds()),
                               std::current_exception());
  }
  if (answer.Code == 0) {
    throw NetworkException(Format("Failed to send request \"{0}\": {1}", NameOf(request), answer.Error),
                           std::make_exception_ptr(EngineHttpException(answer.Error, answer.Result)));
  }
  RawHttpResponse response{answer.Code, {}, std::move(answer.Body)};
  for (const auto& [name, value] : answer.Headers) response.Headers.emplace(name, value);
  state->Post(response, answer, *exchange);
  co_return response;
}

void HttpProtocol::Tick(TimeSpan) {
  std::vector<std::shared_ptr<Exchange>> silent;
  {
    const std::lock_guard lock(_state->Lock);
    std::erase_if(_state->Running, [&silent](const std::weak_ptr<Exchange>& running) {
      const std::shared_ptr<Exchange> exchange = running.lock();
      if (!exchange) return true;
      if (!exchange->IsSilent()) return false;
      silent.push_back(exchange);
      return true;
    });
  }
  for (const std::shared_ptr<Exchange>& exchange : silent) {
    exchange->HasTimedOut = true;
    exchange->Abort.Cancel();
  }
}

// The client waits for its thread, whose last calls may send anew.
void HttpProtocol::Dispose() {
  std::unique_lock lock(_state->Lock);
  const std::unique_ptr<Engine::WebClient> ending = std::move(_state->Client);
  lock.unlock();
}

UserAgentProvider::UserAgentProvider(const Ptr<BuildInformation>& build,
                                     const Ptr<NetworkInformation>& network,
                                     const Ptr<DeviceInformation>& device)
    : _userAgent(Format("{0}/{1} OrvexNet/{2} {3} Engine/{4}", build->GameKey, network->BuildCode,
                        build->FrameworkVersion,
                        Orvex::Replace(Orvex::Replace(device->OperatingSystem(), "(", ""), ")", ""),
                        device->EngineVersion())) {}

}  // namespace OrvexNet
