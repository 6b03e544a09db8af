#include "sdk/http/web_client_http_service.h"

#include <algorithm>
#include <chrono>

#include "engine/scene/world.h"
#include "engine/web/web_client.h"
#include "sdk/http/network_state.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

using Engine::Ptr;

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Http.WebClientHttpService");
  return log;
}

Engine::WebRequest ToWebRequest(const HttpRequest& request, const HttpGlobals& globals) {
  Engine::WebRequest sent{.Url = request.Uri, .Method = request.Method, .Body = request.Body};
  HttpHeaders headers = request.Headers;
  headers.insert(globals.Headers.begin(), globals.Headers.end());
  for (const auto& [name, value] : headers) sent.Headers.push_back({name, value});
  // At least something: 0 would wait for ever.
  sent.TimeoutSeconds = std::max(request.Timeout.value_or(globals.Timeout), 1) / 1000.0;
  return sent;
}

using SteadyClock = std::chrono::steady_clock;

// The client tells a time-out in words only.
std::exception_ptr FailureOf(const std::string& error, SteadyClock::duration taken, double timeoutSeconds) {
  if (std::chrono::duration<double>(taken).count() >= timeoutSeconds) {
    return std::make_exception_ptr(HttpServiceTimeoutException());
  }
  return std::make_exception_ptr(HttpServiceException(error));
}

IFuture<HttpResponse> Send(Engine::WebClient& client, Engine::WebRequest request, Ptr<NetworkState> network,
                           Engine::CancellationToken token) {
  const std::string what = request.Method + " " + request.Url;
  const double timeout = request.TimeoutSeconds;
  const SteadyClock::time_point start = SteadyClock::now();
  Log().Debug("Sending " + what);
  const Engine::Task<Engine::WebResponse> sent = client.Send(std::move(request), token);
  Engine::WebResponse response = co_await sent;
  Log().Debug("Got response " + std::to_string(response.Code) + " from " + what);
  if (response.Code == 0) {
    network->NetworkFailed();
    std::rethrow_exception(FailureOf(response.Error, SteadyClock::now() - start, timeout));
  }
  HttpResponse answer{.StatusCode = response.Code, .Body = std::move(response.Body)};
  for (Engine::WebHeader& header : response.Headers) answer.Headers[header.Name] = std::move(header.Value);
  co_return answer;
}

}  // namespace

IFuture<HttpResponse> WebClientHttpService::Request(HttpRequest request) {
  if (!request.IgnoreNetworkState && !_networkState->Online()) {
    return FailedFuture<HttpResponse>(std::make_exception_ptr(HttpServiceOfflineException()));
  }
  Engine::CancellationSource ends;
  const IFuture<HttpResponse> response =
      Send(_world.Get<Engine::WebClient>(), ToWebRequest(request, *_globals), _networkState, ends.Token());
  response.Catch([ends](std::exception_ptr) mutable { ends.Cancel(); });
  return response;
}

}  // namespace Kestova
