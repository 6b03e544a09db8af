#include "net/runtime/cache_library.h"

#include "engine/core/log.h"
#include "net/runtime/build_information.h"
#include "net/runtime/version.h"

namespace OrvexNet {

using Orvex::DateTime;

namespace {

const Orvex::AttributeKey CACHE_KEY("cache_key"), ERROR("error"), ACCESS_STATUS("read.access_status"),
    ACCESS_KIND("read.access_kind");

template <class Flags>
bool Has(Flags flags, Flags flag) {
  return (static_cast<int32_t>(flags) & static_cast<int32_t>(flag)) != 0;
}

// Where a handler's entries are on disk, if anywhere.
std::optional<PathType> LocationOf(const CacheBehavior& behavior) {
  if (!Has(behavior.Persistence, Persistence::Disk) || behavior.Scope == Scope::None) return std::nullopt;
  const bool isPermanent = Has(behavior.Persistence, Persistence::Permanent);
  if (behavior.Scope == Scope::User) return isPermanent ? PathType::UserPersistent : PathType::UserTemporary;
  return isPermanent ? PathType::DevicePersistent : PathType::DeviceTemporary;
}

bool IsExpired(const CacheBehavior& behavior, DateTime since) {
  return behavior.Time > Orvex::TimeSpan() && DateTime::UtcNow() - since > behavior.Time;
}

}  // namespace

CacheLibrary::CacheLibrary(Engine::Ptr<BuildInformation> build, Engine::Ptr<CacheStrategy> strategy,
                           Engine::Ptr<CacheDeclarations> declarations,
                           const Engine::Ptr<Orvex::ITracerProvider>& tracers)
    : _build(std::move(build)),
      _strategy(std::move(strategy)),
      _declarations(std::move(declarations)),
      _tracer((tracers ? tracers : Orvex::NoOpTracerProvider::Instance())
                  ->CreateTracer("OrvexNet.Framework", FRAMEWORK_VERSION)) {
  _strategy->LocationChanged.Add({this, &CacheLibrary::OnCacheLocationChanged});
}

CacheLibrary::~CacheLibrary() {
  _strategy->LocationChanged.Remove({this, &CacheLibrary::OnCacheLocationChanged});
}

void CacheLibrary::OnCacheLocationChanged() { Purge(CachePurge::Memory | CachePurge::UserScope); }

void CacheLibrary::Register(const CacheKey& key, Engine::Ptr<ICacheHandler> handler) {
  if (!handler) throw Engine::ArgumentMissing("handler");
  _handlers.Set(key, std::move(handler));
}

Engine::Ptr<ICacheHandler> CacheLibrary::GetHandler(const CacheKey& key) {
  return _handlers.GetOrAdd(key, [&] { return MakeHandler(key); });
}

Engine::Ptr<ICacheHandler> CacheLibrary::MakeHandler(const CacheKey& key) const {
  if (key.Behavior()) return Engine::New<ExplicitCacheHandler>(*key.Behavior(), *_build);
  const CacheableType* type = key.Type() ? _declarations->Find(*key.Type()) : nullptr;
  if (!type || !type->Behavior) return nullptr;
  return Engine::New<TypeCacheHandler>(type, *_build);
}

Engine::Ptr<ICacheHandler> CacheLibrary::RequireHandler(const CacheKey& key, Orvex::ISpan* span) {
  if (Engine::Ptr<ICacheHandler> handler = GetHandler(key)) return handler;
  if (span) span->SetAttribute(ERROR, "no_handler");
  throw Engine::InvalidOperation(
      "No cache handler is associated with the given key and the entry was not decorated with [Cacheable].");
}

Engine::Ptr<CacheEntry> CacheLibrary::GetEntry(const CacheKey& key) {
  const Engine::Ptr<Orvex::ISpan> span =
      _tracer->Start("orvexnet.framework.cache_library.read", {{CACHE_KEY, key.Name()}});
  span->SetAttribute(ACCESS_STATUS, "error");
  const Engine::Ptr<ICacheHandler> handler = RequireHandler(key, span.Get());

  span->SetAttribute(ACCESS_STATUS, "miss");
  Engine::Ptr<CacheEntry> entry = Find(key, *handler, *span);
  if (!entry) return nullptr;
  if (IsExpired(handler->Behavior(), entry->Timestamp)) {
    span->SetAttribute(ERROR, "expired");
    Remove(key, *handler);
    return nullptr;
  }
  span->SetAttribute(ACCESS_STATUS, "hit");
  return entry;
}

Engine::Ptr<CacheEntry> CacheLibrary::Find(const CacheKey& key, const ICacheHandler& handler,
                                           Orvex::ISpan& span) {
  if (const std::optional<Engine::Ptr<CacheEntry>> kept = _entries.TryGetValue(key)) {
    span.SetAttribute(ACCESS_KIND, "memory");
    if (handler.IsValid((*kept)->Metadata)) return *kept;
    span.SetAttribute(ERROR, "invalid_metadata");
    Remove(key, handler);
    return nullptr;
  }
  Engine::Ptr<CacheEntry> loaded = LoadFromDisk(key, handler, span);
  if (!loaded) return nullptr;
  span.SetAttribute(ACCESS_KIND, "disk");
  _entries.Set(key, loaded);
  return loaded;
}

Engine::Ptr<CacheEntry> CacheLibrary::LoadFromDisk(const CacheKey& key, const ICacheHandler& handler,
                                                   Orvex::ISpan& span) {
  const auto miss = [&span](const char* reason) {
    span.SetAttribute(ERROR, reason);
    return Engine::Ptr<CacheEntry>();
  };
  const std::optional<PathType> location = LocationOf(handler.Behavior());
  if (!location) return miss("location_not_found");
  const char* reason = "unknown_error";
  try {
    const std::optional<DateTime> written = _strategy->TryGetWriteTime(*location, key.Name());
    if (!written) return miss("write_time_not_found");
    reason = "disk_read_failure";
    if (!IsExpired(handler.Behavior(), *written)) return _strategy->Load(*location, key.Name(), handler);
    reason = "invalid_write_time";
  } catch (const Engine::Error&) {
  }
  _strategy->Remove(*location, key.Name());
  return miss(reason);
}

void CacheLibrary::SaveEntry(const CacheKey& key, const Engine::Ptr<CacheEntry>& entry) {
  const Engine::Ptr<Orvex::ISpan> span =
      _tracer->Start("orvexnet.framework.cache_library.write", {{CACHE_KEY, key.Name()}});
  if (!entry) {
    span->SetAttribute(ERROR, "invalid_operation");
    throw Engine::ArgumentMissing("entry");
  }
  const Engine::Ptr<ICacheHandler> handler = RequireHandler(key, span.Get());

  entry->Metadata = handler->Metadata();
  entry->Timestamp = DateTime::UtcNow();
  if (entry->LastCycleTimestamp == DateTime()) entry->LastCycleTimestamp = entry->Timestamp;
  _entries.Set(key, entry);

  const std::optional<PathType> location = LocationOf(handler->Behavior());
  if (!location) {
    if (Has(handler->Behavior().Persistence, Persistence::Disk))
      span->SetAttribute(ERROR, "disk_write_failure");
    return;
  }
  try {
    _strategy->Save(*location, key.Name(), *entry);
  } catch (const Engine::Error& error) {
    span->SetAttribute(ERROR, "disk_write_failure");
    Engine::LogWarning("OrvexNet.Caching", error.what());
  }
}

void CacheLibrary::ClearEntry(const CacheKey& key) { Remove(key, *RequireHandler(key)); }

void CacheLibrary::Remove(const CacheKey& key, const ICacheHandler& handler) {
  _entries.TryRemove(key);
  if (const std::optional<PathType> location = LocationOf(handler.Behavior()))
    _strategy->Remove(*location, key.Name());
}

void CacheLibrary::Purge(CachePurge options) {
  const bool ofUser = Has(options, CachePurge::UserScope), ofDevice = Has(options, CachePurge::DeviceScope);
  // Naming both or neither stands for all.
  const bool isForAll = ofUser == ofDevice;
  if (Has(options, CachePurge::Memory)) {
    if (isForAll) {
      _entries.Clear();
    } else {
      PurgeMemory(ofUser ? Scope::User : Scope::Device);
    }
  }
  if (!Has(options, CachePurge::Disk)) return;
  // Users' temporary files stay unless the purge is for users.
  _strategy->Clear(!isForAll && ofUser ? PathType::UserTemporary : PathType::DeviceTemporary);
  if (!Has(options, CachePurge::Permanent)) return;
  if (isForAll || ofUser) _strategy->Clear(PathType::UserPersistent);
  if (isForAll || ofDevice) _strategy->Clear(PathType::DevicePersistent);
}

void CacheLibrary::PurgeMemory(Scope scope) {
  std::vector<CacheKey> keys;
  _entries.TryGetKeys(keys);
  for (const CacheKey& key : keys) {
    const Engine::Ptr<ICacheHandler> handler = GetHandler(key);
    if (handler && handler->Behavior().Scope == scope) _entries.TryRemove(key);
  }
}

}  // namespace OrvexNet
