#include "net/webservices/url_cache_key.h"

#include "base/support/base64.h"
#include "base/support/hash_helper.h"

namespace OrvexNet {

UrlCacheKey::UrlCacheKey(const std::string& url, const CacheBehavior& behavior)
    : ExplicitCacheKey(
          Orvex::ToBase64(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, url), Orvex::BASE64_URL),
          behavior) {}

UrlCacheKey UrlCacheKey::Make(const HttpRequest& request, Query query, const CacheBehavior& behavior) {
  std::string url = request.Route->FullPath() + "/" + request.Command;
  if (query == Query::Counts && !request.Query.empty()) url += "?" + request.Query;
  return {url, behavior};
}

}  // namespace OrvexNet
