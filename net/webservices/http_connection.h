// The way of a request to its server: a chain of connections, each of which may change the request, wait,
// refuse, or look at the response, and hands on to the next one. The last one speaks HTTP. Failures are
// exceptions here, but for an error status, which is a response. Main thread only.
#pragma once
#include <functional>
#include <optional>

#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/protocol/sfc_limiter.h"
#include "net/webservices/http_request.h"

namespace OrvexNet {

struct ResponseInstruction {
  Engine::Ptr<HttpResponse> Response;
  // Of HTTP.
  int64_t Code = 0;
  // What the server says about a failure; may be empty.
  std::string ErrorMessage = {}, ErrorCode = {};
};

// Told to whoever asked for a request that has to wait.
struct RequestInformation {
  OrvexNet::LimitState LimitState;
  // Until the command's next call.
  Orvex::TimeSpan TimeRemaining;
  // Those of the same command that come first, the one under way included.
  int32_t PreviousQueuedRequestCount;
};

struct RequestInstruction {
  Engine::Ptr<const HttpRequest> Request;
  // The longest silence; without one there is no limit.
  std::optional<Orvex::TimeSpan> Timeout = {};
  std::function<void(const RequestInformation&)> OnLimited = nullptr;
  // Asked once, before a wait for the command's next call: an answer spares it.
  std::function<std::optional<ResponseInstruction>()> AnswerWhileLimited = nullptr;
  // They replace the request's own headers of the same names.
  HttpHeaderMap AdditionalHeaders = {};

  HttpHeaderMap AllHeaders() const {
    HttpHeaderMap headers = AdditionalHeaders;
    headers.insert(Request->Headers.begin(), Request->Headers.end());
    return headers;
  }
};

class IHttpConnection {
 public:
  virtual ~IHttpConnection() = default;
  // The connection must live until the task ends.
  virtual Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                                      Engine::CancellationToken token) = 0;
  // Called once, before the first request.
  virtual Engine::Task<> InitializeAsync() { return Engine::Task<>::Done(); }
};

class HttpConnectionDecorator : public IHttpConnection {
 public:
  explicit HttpConnectionDecorator(Engine::Ptr<IHttpConnection> inner) : Inner(std::move(inner)) {}
  Engine::Task<> InitializeAsync() override { return Inner->InitializeAsync(); }

 protected:
  const Engine::Ptr<IHttpConnection> Inner;
};

}  // namespace OrvexNet
