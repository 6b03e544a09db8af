// Remembers the answers to GET requests as far as the server allows: in memory, or also beyond the end of the game, as
// its cache does. While an answer is fresh, nobody is asked; later the server confirms it, by its tag or date, or gives
// another one. Other requests go through as they are.
#pragma once
#include "sdk/collections/cache.h"
#include "sdk/http/http_service.h"

namespace Kestova {

class CachedHttpService : public IHttpService {
 public:
  // Tells where the response to a GET request came from.
  static constexpr const char* CACHE_HEADER = "X-QZV-Cache";

  // A FileSystemCache, or any other of texts.
  using Cache = ICache<std::string, std::string>;

  CachedHttpService(Engine::Ptr<IHttpService> service, Engine::Ptr<Cache> cache)
      : _service(std::move(service)), _cache(std::move(cache)) {}
  // In memory.
  CachedHttpService(Engine::Ptr<IHttpService> service, CacheLimits limits, Engine::Ptr<IExecutor> executor);

  IFuture<HttpResponse> Request(HttpRequest request) override;
  // Whoever can't read an answer says so, or would get the same one again.
  void Invalidate(const HttpRequest& request) { _cache->Invalidate(request.Uri); }
  void InvalidateAll() { _cache->InvalidateAll(); }

 private:
  const Engine::Ptr<IHttpService> _service;
  const Engine::Ptr<Cache> _cache;
};

inline bool FromCache(const HttpResponse& response) {
  return response.Header(CachedHttpService::CACHE_HEADER) == "hit";
}

}  // namespace Kestova
