// What stands between a web-service request and its protocol, from the outside in: validation, the cache, the
// session, and the server's cookie.
#pragma once
#include "engine/core/listeners.h"
#include "net/runtime/forward.h"
#include "net/transport/connectivity.h"
#include "net/webservices/http_connection.h"

namespace OrvexNet {

class SfcToken;
class ValidatorLibrary;

// Refuses invalid bodies before they leave, and answers that aren't what was asked for.
class ValidationHandler : public HttpConnectionDecorator {
 public:
  ValidationHandler(Engine::Ptr<IHttpConnection> inner, Engine::Ptr<ValidatorLibrary> validators)
      : HttpConnectionDecorator(std::move(inner)), _validators(std::move(validators)) {}
  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

 private:
  void CheckResponse(const ResponseInstruction& response, const ResponseType& type) const;
  const Engine::Ptr<ValidatorLibrary> _validators;
};

// Answers from the cache, as the declaration of the data's class allows, and keeps it up to date.
class PayloadCacheHandler : public HttpConnectionDecorator {
 public:
  PayloadCacheHandler(Engine::Ptr<IHttpConnection> inner, Engine::Ptr<CacheController> cache)
      : HttpConnectionDecorator(std::move(inner)), _cache(std::move(cache)) {}
  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

 private:
  const Engine::Ptr<CacheController> _cache;
};

// Lets requests through only while the game server's session is up or being brought back, and cancels them when it
// is lost for good.
class CheckConnectivitySorvel1 : public HttpConnectionDecorator {
 public:
  CheckConnectivitySorvel1(Engine::Ptr<IHttpConnection> inner, Engine::Ptr<Connectivity> connectivity,
                           Engine::Ptr<SfcToken> token);
  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

 private:
  void OnConnectivityChanged(Backend backend, ConnectivityState state);

  const Engine::Ptr<Connectivity> _connectivity;
  const Engine::Ptr<SfcToken> _token;
  Engine::CancellationSource _connectionLost;
  Engine::Listeners _listeners;
};

// Returns the last cookie that the server set, as it stands.
class CookieHandler : public HttpConnectionDecorator {
 public:
  using HttpConnectionDecorator::HttpConnectionDecorator;
  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

 private:
  std::string _cookie;
};

}  // namespace OrvexNet
