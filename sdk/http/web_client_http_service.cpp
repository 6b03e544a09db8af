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
  for (const auto& [name, value] : globals.Headers) headers.AddMissing(name, value);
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

// Tells of one exchange, in short for Debug and whole for Trace, unless the request wants none of it in the log.
class Account {
 public:
  explicit Account(const HttpRequest& request)
      : _isSilent(request.LoggingDisabled), _what(request.Method + " " + request.Uri) {
    const std::string size = std::to_string(request.Body.size());
    Tell("Sending " + (request.Body.empty() ? _what : _what + ", " + size + " bytes"));
    TellWhole("Request: ", request);
  }
  void TellOf(const HttpResponse& response) const {
    Tell("Got response " + std::to_string(response.StatusCode) + " from " + _what);
    TellWhole("Response: ", response);
  }
  void TellOfFailure(const std::string& error) const { Tell("Request failed: " + _what + ", " + error); }

 private:
  void Tell(const std::string& line) const {
    if (!_isSilent) Log().Debug(line);
  }
  template <class Message>
  void TellWhole(const char* title, const Message& message) const {
    if (!_isSilent && Log().IsEnabled(LogLevel::Trace)) Log().Trace(title + ToReadable(message));
  }

  const bool _isSilent;
  const std::string _what;
};

IFuture<HttpResponse> Send(Engine::WebClient& client, Engine::WebRequest request, Ptr<NetworkState> network,
                           Engine::CancellationToken token, Account account) {
  const double timeout = request.TimeoutSeconds;
  const SteadyClock::time_point start = SteadyClock::now();
  Engine::WebResponse response = co_await client.Send(std::move(request), token);
  if (response.Code == 0) {
    account.TellOfFailure(response.Error);
    network->NetworkFailed();
    std::rethrow_exception(FailureOf(response.Error, SteadyClock::now() - start, timeout));
  }
  HttpResponse answer{.StatusCode = response.Code, .Body = std::move(response.Body)};
  for (Engine::WebHeader& header : response.Headers) answer.Headers[header.Name] = std::move(header.Value);
  account.TellOf(answer);
  co_return answer;
}

}  // namespace

IFuture<HttpResponse> WebClientHttpService::Request(HttpRequest request) {
  if (!request.IgnoreNetworkState && !_networkState->Online()) {
    return FailedFuture<HttpResponse>(std::make_exception_ptr(HttpServiceOfflineException()));
  }
  Engine::CancellationSource ends;
  const IFuture<HttpResponse> response =
      Send(_world.Get<Engine::WebClient>(), ToWebRequest(request, *_globals), _networkState, ends.Token(),
           Account(request));
  response.Catch([ends](std::exception_ptr) mutable { ends.Cancel(); });
  return response;
}

}  // namespace Kestova
