// Policies: what certain requests to the environment's services need around their exchange, such as another
// try or an answer from the cache. They are registered by route and command while the framework starts.
//
//   registry->SetPolicy(Routes::Sorvel2, "", New<RetryPolicy>(3, &IsForbidden));
#pragma once
#include <map>

#include "net/runtime/cache_entry.h"
#include "net/runtime/forward.h"
#include "net/webservices/http_connection.h"

namespace OrvexNet {

class Connectivity;

class IRequestPolicy {
 public:
  virtual ~IRequestPolicy() = default;
  virtual Engine::Task<ResponseInstruction> ExecuteAsync(RequestInstruction instruction,
                                                         Engine::CancellationToken token,
                                                         Engine::Ptr<IHttpConnection> connection) = 0;
};

class PolicyRegistry {
 public:
  // An empty command stands for all commands of the route. A later policy replaces an earlier one.
  void SetPolicy(const Route& route, const std::string& command, Engine::Ptr<IRequestPolicy> policy);
  // That of the command, else of its route, else of the nearest ancestor that has one; or none.
  Engine::Ptr<IRequestPolicy> Find(const Route& route, const std::string& command) const;

 private:
  std::map<std::pair<const Route*, std::string>, Engine::Ptr<IRequestPolicy>> _policies;
};

// Sends each request through its policy.
class PolicyConnectionDecorator : public HttpConnectionDecorator {
 public:
  PolicyConnectionDecorator(Engine::Ptr<IHttpConnection> inner, Engine::Ptr<PolicyRegistry> registry)
      : HttpConnectionDecorator(std::move(inner)), _registry(std::move(registry)) {}
  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

 private:
  const Engine::Ptr<PolicyRegistry> _registry;
};

// Asks again while the answer is one that may pass: after 2, 4, 8 and so on seconds.
class RetryPolicy : public IRequestPolicy {
 public:
  using Filter = std::function<bool(const ResponseInstruction& response)>;
  RetryPolicy(int32_t retries, Filter mayPass) : _retries(retries), _mayPass(std::move(mayPass)) {}
  Engine::Task<ResponseInstruction> ExecuteAsync(RequestInstruction instruction,
                                                 Engine::CancellationToken token,
                                                 Engine::Ptr<IHttpConnection> connection) override;

 private:
  const int32_t _retries;
  const Filter _mayPass;
};

// Answers GET requests from the cache, and caches what comes with the status 200. Observers of the cache may
// have a narrower request sent, and complete its response: they find the request in the context under REQUEST,
// and leave what takes the place of either under the other names.
class FrameworkCachePolicy : public IRequestPolicy {
 public:
  using KeyFactory = std::function<CacheKey(const HttpRequest& request, const CacheBehavior& behavior)>;
  static constexpr const char* REQUEST = "request";                      // a Ptr<const HttpRequest>
  static constexpr const char* FILTERED_REQUEST = "filtered-request";    // the same
  static constexpr const char* MODIFIED_RESPONSE = "modified-response";  // a Ptr<HttpResponse>

  // Without a factory, each address has an entry of its own.
  FrameworkCachePolicy(Engine::Ptr<CacheController> cache, const CacheBehavior& behavior,
                       KeyFactory keyFactory = nullptr)
      : _cache(std::move(cache)), _behavior(behavior), _keyFactory(std::move(keyFactory)) {}
  Engine::Task<ResponseInstruction> ExecuteAsync(RequestInstruction instruction,
                                                 Engine::CancellationToken token,
                                                 Engine::Ptr<IHttpConnection> connection) override;

 private:
  CacheKey KeyOf(const HttpRequest& request) const;

  const Engine::Ptr<CacheController> _cache;
  const CacheBehavior _behavior;
  const KeyFactory _keyFactory;
};

// What the environment's gateway forbids, it may allow as soon as it knows the session.
class Sorvel2ClassicPolicy {
 public:
  Sorvel2ClassicPolicy(const Engine::Ptr<PolicyRegistry>& registry,
                       const Engine::Ptr<Connectivity>& connectivity);
};

}  // namespace OrvexNet
