// Carries out HTTP exchanges, any number at a time. An error status is an answer like any other; without an
// answer the exchange fails with a NetworkException, a TimeoutError or a cancellation.
#pragma once
#include <mutex>
#include <optional>
#include <vector>

#include "base/services/service_provider.h"
#include "engine/tasks/cancellation.h"
#include "engine/web/web_client.h"
#include "net/runtime/forward.h"
#include "net/transport/web_socket.h"
#include "net/webservices/http_request.h"

namespace OrvexNet {

class DebugEventMediator;

struct RawHttpRequest {
  HttpMethod Method = HttpMethod::Get;
  std::string Url;
  HttpHeaderMap Headers = {};
  std::string Body = {};
};

struct RawHttpResponse {
  int64_t Code = 0;
  HttpHeaderMap Headers;
  std::string Body;
};

class IHttpProtocol {
 public:
  virtual ~IHttpProtocol() = default;
  // The time-out is the longest silence: an answer that keeps coming may take as long as it likes.
  virtual Engine::Task<RawHttpResponse> SendAsync(RawHttpRequest request, Engine::CancellationToken token,
                                                  std::optional<Orvex::TimeSpan> timeout) = 0;
};

// Ticked each frame, which is when it notices a silence. Any thread may send.
class HttpProtocol : public IHttpProtocol, public Orvex::ITickable, public Orvex::IDisposable {
 public:
  HttpProtocol(const Engine::Ptr<NetworkInformation>& network,
               const Engine::Ptr<IUserAgentProvider>& userAgent, Engine::Ptr<DebugEventMediator> mediator);

  Engine::Task<RawHttpResponse> SendAsync(RawHttpRequest request, Engine::CancellationToken token,
                                          std::optional<Orvex::TimeSpan> timeout) override;
  void Tick(Orvex::TimeSpan elapsed) override;
  // Cancels what is under way, and everything that comes later.
  void Dispose() override;

 private:
  struct Exchange;
  struct State;
  static Engine::Task<RawHttpResponse> Perform(Engine::Ptr<State> state, RawHttpRequest request,
                                               Engine::Ptr<Exchange> exchange);
  const Engine::Ptr<State> _state;
};

// "key/build OrvexNet/version system Engine/version"
class UserAgentProvider : public IUserAgentProvider {
 public:
  UserAgentProvider(const Engine::Ptr<BuildInformation>& build,
                    const Engine::Ptr<NetworkInformation>& network,
                    const Engine::Ptr<DeviceInformation>& device);
  std::string UserAgent() const override { return _userAgent; }

 private:
  const std::string _userAgent;
};

}  // namespace OrvexNet
