/*
 * Answers GET requests from a cache of texts where it can, and otherwise asks the service beneath
 * and keeps what comes back. Find looks up the URI; an entry that is still fresh is returned at
 * once, an older one adds its tag or date to the request. A 304 then renews the entry, while a 200
 * or 201 replaces or removes it. Each entry is one text with a hash of its body, so a damaged body
 * is noticed and fetched anew.
 */
#include "sdk/http/cached_http_service.h"

#include "base/support/hash_helper.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "engine/scene/world.h"
#include "sdk/collections/memory_cache.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

using Engine::Ptr;
using Cache = CachedHttpService::Cache;

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Http.CachedHttpService");
  return log;
}

// Wall clock time, as the expiration is stored and has to hold in a later run of the game.
int64_t Now() { return Engine::World::Current().Clock.UnixMilliseconds(); }

// What the server says about keeping an answer.
struct CacheControl {
  explicit CacheControl(const HttpResponse& response) {
    for (const std::string& directive : Orvex::Split(response.Header("Cache-Control"), ',')) {
      const size_t equals = directive.find('=');
      // Without '=' the name is the whole directive, as substr then runs to the end. Case and
      // blanks don't count: " Max-Age = 30" gives max-age and 30.
      const std::string name = Orvex::ToLower(Orvex::Trim(std::string_view(directive).substr(0, equals)));
      if (name == "no-store") MayStore = false;
      if (name != "max-age" || equals == directive.npos) continue;
      const auto seconds = Orvex::ParseInteger(Orvex::Trim(std::string_view(directive).substr(equals + 1)));
      // One that can't be read says nothing.
      constexpr int64_t LONGEST = 100 * 365 * Orvex::SECONDS_PER_DAY;
      // A max-age of 30 means fresh for 30,000 ms from now. The limit of 100 years keeps a huge
      // number from overflowing when it becomes milliseconds.
      if (seconds && *seconds >= 0) Expiration = Now() + std::min<int64_t>(*seconds, LONGEST) * 1000;
    }
  }
  bool MayStore = true;
  // Until when it is fresh, in milliseconds since 1970; -1 when the server must always confirm it.
  int64_t Expiration = -1;
};

// Of an answer's body: the device may have damaged what it has kept.
std::string HashOf(const std::string& body) {
  return Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, body));
}

struct HttpCacheEntry {
  HttpResponse Response;
  int64_t Expiration = -1;

  std::string ETag() const { return Response.Header("ETag"); }
  std::string LastModified() const { return Response.Header("Last-Modified"); }

  std::string ToText() const {
    return ToStored({{"StatusCode", Response.StatusCode},
                     {"Expiration", Expiration},
                     {"Hash", HashOf(Response.Body)},
                     {"Headers", ToJson(Response.Headers)}},
                    Response.Body);
  }
  static HttpCacheEntry Read(const std::string& text) {
    StoredMessage stored = FromStored(text);
    const auto number = [&](const char* name) {
      const Orvex::JsonValue* const value = stored.Head.Find(name);
      const auto whole = value ? Orvex::ToWholeNumber(*value) : std::nullopt;
      if (!whole) throw Engine::FormatError(std::string("A cached answer has no ") + name + ".");
      return *whole;
    };
    const Orvex::JsonValue* const hash = stored.Head.Find("Hash");
    // A missing hash counts as damage too. The body has to be checked here, before it is moved out
    // below.
    if (!hash || hash->ToText() != HashOf(stored.Body))
      throw Engine::FormatError("A cached answer isn't what the server said.");
    return {.Response = {.StatusCode = int32_t(number("StatusCode")),
                         .Headers = HeadersFrom(stored.Head.Find("Headers")),
                         .Body = std::move(stored.Body)},
            .Expiration = number("Expiration")};
  }
};

std::optional<HttpCacheEntry> Find(Cache& cache, const std::string& uri) {
  const std::optional<std::string> text = cache.Get(uri);
  if (!text) return std::nullopt;
  // Damage counts as no entry: it is dropped here, and Fetch then asks without conditions.
  try {
    return HttpCacheEntry::Read(*text);
  } catch (const Engine::FormatError&) {
    Log().Warn("The cached answer of " + uri + " is damaged", std::current_exception());
    cache.Invalidate(uri);
    return std::nullopt;
  }
}

void AskForConfirmation(HttpRequest& request, const HttpCacheEntry& entry) {
  if (!entry.ETag().empty()) request.Headers["If-None-Match"] = entry.ETag();
  if (!entry.LastModified().empty()) request.Headers["If-Modified-Since"] = entry.LastModified();
}

void Remember(Cache& cache, const std::string& uri, const HttpResponse& response) {
  const CacheControl control(response);
  const HttpCacheEntry entry{response, control.Expiration};
  // An answer that is neither fresh for a time nor has a tag or date to confirm it by could never
  // be used, so it isn't kept. What was there before goes as well, since this answer has taken its
  // place.
  const bool canBeUsedAgain =
      control.Expiration >= 0 || !entry.ETag().empty() || !entry.LastModified().empty();
  if (control.MayStore && canBeUsedAgain) {
    cache.Put(uri, entry.ToText());
  } else {
    cache.Invalidate(uri);
  }
}

void Renew(Cache& cache, const std::string& uri, HttpCacheEntry& entry, const HttpResponse& confirmation) {
  const CacheControl control(confirmation);
  // Where neither the entry nor the 304 has a max-age, both sides are -1, and nothing needs to be
  // written.
  if (!control.MayStore || control.Expiration == entry.Expiration) return;
  entry.Expiration = control.Expiration;
  cache.Put(uri, entry.ToText());
}

HttpResponse Marked(HttpResponse response, const char* origin) {
  response.Headers[CachedHttpService::CACHE_HEADER] = origin;
  return response;
}

// Takes everything by value, as the coroutine may still be waiting when the caller and the service
// are gone.
IFuture<HttpResponse> Fetch(Ptr<IHttpService> service, Ptr<Cache> cache, HttpRequest request) {
  const std::string uri = request.Uri;
  std::optional<HttpCacheEntry> entry = Find(*cache, uri);
  // An entry with -1 is never fresh, so it goes on to be confirmed.
  if (entry && entry->Expiration >= Now()) {
    Log().Debug("Cache hit for " + uri);
    co_return Marked(std::move(entry->Response), "hit");
  }
  if (entry) AskForConfirmation(request, *entry);
  const IFuture<HttpResponse> sent = service->Request(std::move(request));
  const HttpResponse response = co_await sent;
  // Without an entry there is nothing that a 304 could confirm, and the caller gets it, marked as
  // a miss.
  if (response.StatusCode == 304 && entry) {
    Log().Debug("GET returned 304 for " + uri + ", using cached response.");
    Renew(*cache, uri, *entry, response);
    co_return Marked(std::move(entry->Response), "hit");
  }
  // Other answers, such as a 500, leave the old entry for the next try. The mark is added after
  // storing, so it isn't kept.
  if (response.StatusCode == 200 || response.StatusCode == 201) Remember(*cache, uri, response);
  co_return Marked(response, "miss");
}

Ptr<Cache> MakeMemoryCache(CacheLimits limits, Ptr<IExecutor> executor) {
  const auto cache = Engine::New<MemoryCache<std::string, std::string>>(limits, std::move(executor));
  cache->ValueSizer = [](const std::string& text) { return text.size(); };
  return cache;
}

}  // namespace

CachedHttpService::CachedHttpService(Ptr<IHttpService> service, CacheLimits limits, Ptr<IExecutor> executor)
    : CachedHttpService(std::move(service), MakeMemoryCache(limits, std::move(executor))) {}

IFuture<HttpResponse> CachedHttpService::Request(HttpRequest request) {
  if (request.Method != "GET") return _service->Request(std::move(request));
  return Fetch(_service, _cache, std::move(request));
}

}  // namespace Kestova
