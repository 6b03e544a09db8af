// What sends requests. Services stand on one another: the one that knows the network, one that remembers answers,
// one that tries again. The future has the response whatever its status, but for BackOffHttpService; it fails with an
// HttpServiceException when no answer came. What is under way goes on when a service ends.
#pragma once
#include "engine/core/ptr.h"
#include "sdk/futures/future.h"
#include "sdk/http/http_messages.h"

namespace Kestova {

class IHttpService {
 public:
  virtual ~IHttpService() = default;
  virtual IFuture<HttpResponse> Request(HttpRequest request) = 0;
};

class HttpServiceException : public Engine::Error {
  using Error::Error;
};
class HttpServiceTimeoutException : public HttpServiceException {
 public:
  HttpServiceTimeoutException() : HttpServiceException("The operation timed out") {}
};
class HttpServiceOfflineException : public HttpServiceException {
 public:
  HttpServiceOfflineException() : HttpServiceException("Offline") {}
};

}  // namespace Kestova
