// Names the cached answer to an address, for services whose answers differ by it.
#pragma once
#include "net/runtime/cache_entry.h"
#include "net/webservices/http_request.h"

namespace OrvexNet {

struct UrlCacheKey : ExplicitCacheKey {
  enum class Query { Ignored, Counts };

  UrlCacheKey(const std::string& url, const CacheBehavior& behavior);
  static UrlCacheKey Make(const HttpRequest& request, Query query, const CacheBehavior& behavior);
};

}  // namespace OrvexNet
