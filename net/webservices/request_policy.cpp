#include "net/webservices/request_policy.h"

#include "engine/scene/world.h"
#include "net/runtime/cache_controller.h"
#include "net/transport/connectivity.h"
#include "net/webservices/url_cache_key.h"

namespace OrvexNet {

using Engine::CancellationToken;
using Engine::Ptr;
using Engine::Task;

// --- Which policy

void PolicyRegistry::SetPolicy(const Route& route, const std::string& command, Ptr<IRequestPolicy> policy) {
  _policies[{&route, command}] = std::move(policy);
}

Ptr<IRequestPolicy> PolicyRegistry::Find(const Route& route, const std::string& command) const {
  if (const auto own = _policies.find({&route, command}); own != _policies.end()) return own->second;
  for (const Route* ancestor = &route; ancestor; ancestor = ancestor->Parent()) {
    if (const auto all = _policies.find({ancestor, ""}); all != _policies.end()) return all->second;
  }
  return nullptr;
}

Task<ResponseInstruction> PolicyConnectionDecorator::SendAsync(RequestInstruction instruction,
                                                               CancellationToken token) {
  const HttpRequest& request = *instruction.Request;
  if (!request.Route) {
    throw Engine::InvalidOperation(
        Orvex::Format("The request \"{0}\" do not have a Route.", request.Command));
  }
  const Ptr<IRequestPolicy> policy = _registry->Find(*request.Route, request.Command);
  return policy ? policy->ExecuteAsync(std::move(instruction), token, Inner)
                : Inner->SendAsync(std::move(instruction), token);
}

// --- Another try

Task<ResponseInstruction> RetryPolicy::ExecuteAsync(RequestInstruction instruction, CancellationToken token,
                                                    Ptr<IHttpConnection> connection) {
  double wait = 2;
  for (int32_t retry = 0;; retry++, wait *= 2) {
    const ResponseInstruction response = co_await connection->SendAsync(instruction, token);
    if (retry >= _retries || !_mayPass(response)) co_return response;
    co_await Engine::Delay(wait, token);
  }
}

Sorvel2ClassicPolicy::Sorvel2ClassicPolicy(const Ptr<PolicyRegistry>& registry,
                                           const Ptr<Connectivity>& connectivity) {
  registry->SetPolicy(
      Routes::Sorvel2, "", Engine::New<RetryPolicy>(3, [connectivity](const ResponseInstruction& response) {
        return response.Code == 403 && connectivity->Sorvel2() != ConnectivityState::Disconnected;
      }));
}

// --- The cache

CacheKey FrameworkCachePolicy::KeyOf(const HttpRequest& request) const {
  return _keyFactory ? _keyFactory(request, _behavior)
                     : UrlCacheKey::Make(request, UrlCacheKey::Query::Counts, _behavior);
}

Task<ResponseInstruction> FrameworkCachePolicy::ExecuteAsync(RequestInstruction instruction,
                                                             CancellationToken token,
                                                             Ptr<IHttpConnection> connection) {
  const Ptr<const HttpRequest> request = instruction.Request;
  const bool isCached = _behavior.Persistence != Persistence::None && request->Method == HttpMethod::Get;
  CacheContext context;
  context.Set(REQUEST, request);
  if (isCached) {
    // A cache that fails is one without an answer.
    try {
      const CachedObject body =
          _cache->TryGetPayload(KeyOf(*request), LoadCondition::OnSend, request->Body, &context);
      if (body) co_return ResponseInstruction{Engine::New<HttpResponse>(HttpResponse{{}, body}), 200};
    } catch (const Engine::Error&) {
    }
    using FilteredRequest = Ptr<const HttpRequest>;
    if (const auto narrower = context.TryGet<FilteredRequest>(FILTERED_REQUEST))
      instruction.Request = *narrower;
  }
  ResponseInstruction response = co_await connection->SendAsync(instruction, token);
  if (!isCached || response.Code != 200) co_return response;
  try {
    _cache->SavePayload(KeyOf(*request), request->Body, response.Response->Body, &context);
  } catch (const Engine::Error&) {
  }
  if (const auto whole = context.TryGet<Ptr<HttpResponse>>(MODIFIED_RESPONSE)) response.Response = *whole;
  co_return response;
}

}  // namespace OrvexNet
