#include "net/services/geo_playable.h"

#include "base/support/telemetry/tracer.h"
#include "base/support/url_utility.h"
#include "base/values/text.h"
#include "engine/core/contains.h"
#include "engine/fields/fields.h"
#include "net/monitoring/spans.h"
#include "net/runtime/cache_controller.h"
#include "net/runtime/configuration.h"
#include "net/webservices/environment_protocol.h"
#include "net/webservices/request_policy.h"
#include "net/webservices/url_cache_key.h"

namespace OrvexNet::GeoPlayable {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using Orvex::ISpan;

using Location = Ptr<GroupedPlayableLocation>;
using Locations = std::vector<Location>;

// --- Fields

void Point::Describe(Engine::Fields& fields) {
  fields("x", X);
  fields("y", Y);
}

void PlayablePoint::Describe(Engine::Fields& fields) {
  fields("id", Id);
  fields("s2CellId", S2CellId);
  fields("lngLat", LngLat);
  fields("distance", Distance);
  fields("layers", Layers);
  fields("classes", Classes);
  fields("tags", Tags);
}

void GroupedPlayablePoints::Describe(Engine::Fields& fields) {
  fields("index", Index);
  fields("points", Points);
}

void GroupedPlayableLocation::Describe(Engine::Fields& fields) {
  fields("id", Id);
  fields("expiresAt", ExpiresAt);
  fields("groups", Groups);
}

void GroupedPlayableLocations::Describe(Engine::Fields& fields) { fields(HttpList::ITEMS, Items); }

void S2CellLevel::Describe(Engine::Fields& fields) {
  fields("game", Game);
  fields("search", Search);
}

void S2CellConfiguration::Describe(Engine::Fields& fields) { fields("s2CellLevel", S2CellLevel); }

void GeoPlayableConfiguration::Describe(Engine::Fields& fields) {
  fields("MaxLocations", MaxLocations);
  fields("Ttl", TimeToLive);
  fields("CycleTtl", CycleTimeToLive);
}

// --- Requests

Ptr<const HttpRequest> GeoPlayable::MakeGetByIdsRequest(const std::vector<std::string>& ids) {
  HttpRequestBuilder request;
  request.SetRoute(ROUTE).SetMethod(HttpMethod::Get).SetCommand(LOCATIONS);
  if (!ids.empty()) request.AddQueryParameter("ids", std::vector<UrlParameter>(ids.begin(), ids.end()));
  return request.Build<GroupedPlayableLocations>();
}

Ptr<const HttpRequest> GeoPlayable::MakeGetS2CellConfigurationRequest() {
  return HttpRequestBuilder()
      .SetRoute(ROUTE)
      .SetMethod(HttpMethod::Get)
      .SetCommand("configurations/s2Cells")
      .Build<S2CellConfiguration>();
}

Task<GeoPlayable::Answer> GeoPlayable::GetByIdsAsync(std::vector<std::string> ids,
                                                     Engine::CancellationToken cancellation) {
  SendOptions options;
  options.Cancellation = cancellation;
  const RequestOutcome outcome = co_await _dispatcher->SendAsync(MakeGetByIdsRequest(ids), options);
  const Ptr<Engine::Object> body = outcome.Response ? outcome.Response->Body : nullptr;
  Answer answer;
  answer.Locations = body.As<GroupedPlayableLocations>();
  answer.Error = outcome.Error;
  co_return answer;
}

// --- What the device keeps

namespace {

struct GroupedLocationsCache : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("Entries", Entries); }
  Orvex::Dictionary<std::string, Location> Entries;
};

constexpr const char* CACHED_LOCATION = "cached-location";
constexpr const char* STATUS = "cache_access_status";

bool IsFresh(const Location& location) {
  return location && location->ExpiresAt && *location->ExpiresAt > Orvex::DateTime::UtcNow();
}

std::vector<std::string> IdsOf(const HttpRequest& request) {
  std::vector<std::string> ids;
  const auto query = Orvex::UrlUtility::ParseQueryString(request.Query);
  if (const auto* const values = query.Find("ids")) {
    for (const std::string& value : *values) {
      for (const std::string& id : Orvex::Split(value, ',')) ids.emplace_back(Orvex::Trim(id));
    }
  }
  return ids;
}

CachedObject AnswerWith(Locations locations) {
  auto answer = New<GroupedPlayableLocations>();
  answer->Items = std::move(locations);
  return answer;
}

class Observers {
 public:
  Observers(Ptr<Orvex::ITracer> tracer, int32_t maxLocations)
      : _tracer(std::move(tracer)), _maxLocations(static_cast<size_t>(std::max(maxLocations, 0))) {}

  CachedObject Read(CacheEntry& entry, CacheContext& context) const {
    const Ptr<ISpan> span = _tracer->Start("orvexnet.playable_location.cache.read");
    const auto cache = EntriesOf(entry, *span);
    const auto request = context.TryGet<Ptr<const HttpRequest>>(FrameworkCachePolicy::REQUEST);
    if (!cache || !request) {
      span->SetAttribute(STATUS, "miss");
      return nullptr;
    }
    Locations known;
    std::vector<std::string> missing;
    for (const std::string& id : IdsOf(**request)) {
      const Location* const location = cache->Entries.Find(id);
      const bool isKnown = location && IsFresh(*location);
      if (isKnown && Engine::Contains(known, *location)) continue;
      if (isKnown) {
        known.push_back(*location);
      } else {
        missing.push_back(id);
      }
    }
    span->SetAttribute(MetricKey("hit"), static_cast<int32_t>(known.size()));
    span->SetAttribute(MetricKey("miss"), static_cast<int32_t>(missing.size()));
    span->SetAttribute(STATUS, known.empty() ? "miss" : missing.empty() ? "hit" : "partial_hit");
    if (known.empty()) return nullptr;
    if (missing.empty()) return AnswerWith(known);
    AskFor(missing, **request, context);
    context.Set(CACHED_LOCATION, known);
    return nullptr;
  }

  bool Write(const CachedObject& response, CacheEntry& entry, CacheContext& context) const {
    const Ptr<ISpan> span = _tracer->Start("orvexnet.playable_location.cache.write");
    const auto received = response.As<GroupedPlayableLocations>();
    if (!received) return false;
    if (!entry.Object.As<GroupedLocationsCache>()) entry.Object = New<GroupedLocationsCache>();
    auto& entries = entry.Object.As<GroupedLocationsCache>()->Entries;
    bool hasChanged = false;
    for (const Location& location : received->Items) {
      if (!location || (location->ExpiresAt && !IsFresh(location))) continue;
      entries[location->Id] = location;
      hasChanged = true;
    }
    if (auto whole = context.TryGet<Locations>(CACHED_LOCATION)) {
      whole->insert(whole->end(), received->Items.begin(), received->Items.end());
      context.Set(FrameworkCachePolicy::MODIFIED_RESPONSE,
                  New<HttpResponse>(HttpResponse{{}, AnswerWith(*whole)}));
    }
    return hasChanged;
  }

  bool Cycle(CacheEntry& entry) const {
    const Ptr<ISpan> span = _tracer->Start("orvexnet.playable_location.cache.cycle");
    const auto cache = EntriesOf(entry, *span);
    if (!cache) return false;
    Locations fresh;
    for (const auto& [_, location] : cache->Entries) {
      if (IsFresh(location)) fresh.push_back(location);
    }
    const size_t expired = cache->Entries.size() - fresh.size();
    const size_t surplus = fresh.size() > _maxLocations ? fresh.size() - _maxLocations : 0;
    span->SetAttribute(MetricKey("eviction.expired"), static_cast<int32_t>(expired));
    span->SetAttribute(MetricKey("eviction.resized"), static_cast<int32_t>(surplus));
    if (expired + surplus == 0) return false;
    cache->Entries.clear();
    // The oldest went first.
    for (size_t i = surplus; i < fresh.size(); i++) cache->Entries[fresh[i]->Id] = fresh[i];
    return true;
  }

 private:
  static Ptr<GroupedLocationsCache> EntriesOf(const CacheEntry& entry, ISpan& span) {
    auto cache = entry.Object.As<GroupedLocationsCache>();
    if (!cache) span.SetAttribute("error", "invalid_cache_entry");
    return cache;
  }

  static void AskFor(const std::vector<std::string>& ids, const HttpRequest& whole, CacheContext& context) {
    auto narrower = New<HttpRequest>(whole);
    narrower->Query = "ids=" + Orvex::Join(ids, "&ids=");
    context.Set(FrameworkCachePolicy::FILTERED_REQUEST, Ptr<const HttpRequest>(narrower));
  }

  const Ptr<Orvex::ITracer> _tracer;
  const size_t _maxLocations;
};

}  // namespace

PlayableLocationObservers::PlayableLocationObservers(const Ptr<CacheController>& cache,
                                                     const Ptr<Configuration>& configuration,
                                                     const Ptr<PolicyRegistry>& policies,
                                                     const Ptr<Orvex::ITracerProvider>& tracers,
                                                     Ptr<CacheLibrary> library)
    : _library(std::move(library)) {
  const auto settings = configuration->GetObjectOrDefault<GeoPlayableConfiguration>();
  const CacheBehavior behavior{Persistence::Disk, Scope::Device, LoadCondition::OnSend,
                               Orvex::TimeSpan::FromSeconds(settings.TimeToLive),
                               Orvex::TimeSpan::FromSeconds(settings.CycleTimeToLive)};
  // All requests share one entry.
  const auto keyOf = [](const HttpRequest& request, const CacheBehavior& kept) {
    return CacheKey(UrlCacheKey::Make(request, UrlCacheKey::Query::Ignored, kept));
  };
  policies->SetPolicy(GeoPlayable::ROUTE, GeoPlayable::LOCATIONS,
                      New<FrameworkCachePolicy>(cache, behavior, keyOf));

  _key = keyOf(*GeoPlayable::MakeGetByIdsRequest({}), behavior);
  const CacheKey& key = *_key;
  const auto observers = New<Observers>(
      (tracers ? tracers : Orvex::NoOpTracerProvider::Instance())->CreateTracer("OrvexNet.GeoPlayable", "1"),
      settings.MaxLocations);
  cache->RegisterReadObserver(key, key,
                              [observers](const CachedObject&, CacheEntry& entry, CacheContext* context) {
                                return context ? observers->Read(entry, *context) : nullptr;
                              });
  cache->RegisterWriteObserver(
      key, key,
      [observers](const CachedObject&, const CachedObject& response, CacheEntry& entry,
                  CacheContext* context) { return context && observers->Write(response, entry, *context); });
  cache->RegisterCycleObserver(key, [observers](CacheEntry& entry) { return observers->Cycle(entry); });
}

void PlayableLocationObservers::ForgetPlaces() const { _library->ClearEntry(*_key); }

CacheModule Caches() { return {{CacheableType::OfExplicitKeys<GroupedLocationsCache>()}, {}}; }

}  // namespace OrvexNet::GeoPlayable
