// The store of cached payloads, by key: in memory, and on disk where the key's handler says so. Failures of
// the disk never show: an entry that can't be read is a miss, one that can't be written stays in memory. Any
// thread; who changes an entry takes care of that by himself.
#pragma once
#include "base/support/telemetry/tracer.h"
#include "net/runtime/cache_strategy.h"

namespace OrvexNet {

// What to clear. The numbers are part of the contract.
enum class CachePurge : int32_t {
  None = 0,
  Memory = 1,
  Disk = 2,
  UserScope = 4,
  DeviceScope = 8,
  Both = 12,
  // Also what is in the folders that the system doesn't clear.
  Permanent = 16,
  Everything = 19  // but for users' temporary files
};
constexpr CachePurge operator|(CachePurge a, CachePurge b) {
  return static_cast<CachePurge>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

class CacheLibrary {
 public:
  // Without a tracer provider nobody watches.
  CacheLibrary(Engine::Ptr<BuildInformation> build, Engine::Ptr<CacheStrategy> strategy,
               Engine::Ptr<CacheDeclarations> declarations,
               const Engine::Ptr<Orvex::ITracerProvider>& tracers);
  ~CacheLibrary();

  // Replaces what was known of the key.
  void Register(const CacheKey& key, Engine::Ptr<ICacheHandler> handler);
  // None for a key that isn't cached. The three below throw InvalidOperation for such a key.
  Engine::Ptr<ICacheHandler> GetHandler(const CacheKey& key);

  // None when there is no entry that may still be used.
  Engine::Ptr<CacheEntry> GetEntry(const CacheKey& key);
  // Stamps the entry with the present versions and time.
  void SaveEntry(const CacheKey& key, const Engine::Ptr<CacheEntry>& entry);
  void ClearEntry(const CacheKey& key);
  void Purge(CachePurge options);

  // The cached object itself; none also when it isn't a T.
  template <class T>
  Engine::Ptr<T> Get(const CacheKey& key) {
    const Engine::Ptr<CacheEntry> entry = GetEntry(key);
    return entry ? entry->Object.As<T>() : nullptr;
  }

 private:
  Engine::Ptr<ICacheHandler> MakeHandler(const CacheKey& key) const;
  Engine::Ptr<ICacheHandler> RequireHandler(const CacheKey& key, Orvex::ISpan* span = nullptr);
  Engine::Ptr<CacheEntry> Find(const CacheKey& key, const ICacheHandler& handler, Orvex::ISpan& span);
  Engine::Ptr<CacheEntry> LoadFromDisk(const CacheKey& key, const ICacheHandler& handler, Orvex::ISpan& span);
  void Remove(const CacheKey& key, const ICacheHandler& handler);
  void PurgeMemory(Scope scope);
  void OnCacheLocationChanged();

  const Engine::Ptr<BuildInformation> _build;
  const Engine::Ptr<CacheStrategy> _strategy;
  const Engine::Ptr<CacheDeclarations> _declarations;
  const Engine::Ptr<Orvex::ITracer> _tracer;
  // None for keys that are known not to be cached.
  LockingDictionary<CacheKey, Engine::Ptr<ICacheHandler>> _handlers;
  LockingDictionary<CacheKey, Engine::Ptr<CacheEntry>> _entries;
};

}  // namespace OrvexNet
