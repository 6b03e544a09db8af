// Puts the cache between a client and its server: before a request leaves, it may be answered from the cache;
// the response to one that left is cached. Observers have their say in both. Any thread.
#pragma once
#include "net/runtime/cache_library.h"

namespace OrvexNet {

class CacheController {
 public:
  // Throws InvalidOperation when two declared observers of a kind tie for the responses of one type.
  CacheController(Engine::Ptr<CacheLibrary> library, const Engine::Ptr<CacheDeclarations>& declarations);

  // For the responses of the trigger, working on the entry of the cache key; they replace declared ones.
  void RegisterReadObserver(const CacheKey& trigger, const CacheKey& cache, ReadObserver observer);
  void RegisterWriteObserver(const CacheKey& trigger, const CacheKey& cache, WriteObserver observer);
  void RegisterCycleObserver(const CacheKey& trigger, CycleObserver observer);

  // What answers a request from the cache under this condition, or none.
  CachedObject TryGetPayload(const CacheKey& key, LoadCondition condition, const CachedObject& request,
                             CacheContext* context = nullptr);
  void SavePayload(const CacheKey& trigger, const CachedObject& request, const CachedObject& response,
                   CacheContext* context = nullptr);

 private:
  template <class T>
  struct Observing {
    CacheKey Cache;
    int32_t Priority;
    T Observer;
  };
  template <class T>
  using Table = LockingDictionary<CacheKey, Observing<T>>;

  template <class T>
  static void Declare(Table<T>& table, const ObserverDeclaration& declaration, const T& observer,
                      std::string_view kind);
  CachedObject AnswerFromOtherCache(const CacheKey& key, LoadCondition condition, const CachedObject& request,
                                    CacheContext* context);
  void Maintain(const CacheKey& key, const Engine::Ptr<CacheEntry>& entry, Orvex::TimeSpan cycle);
  void Save(const CacheKey& key, const CachedObject& response);

  const Engine::Ptr<CacheLibrary> _library;
  Table<ReadObserver> _readObservers;
  Table<WriteObserver> _writeObservers;
  Table<CycleObserver> _cycleObservers;
};

// Keeps one T, a declared cacheable type, also across updates of the game.
template <class T>
class NonResettableCacheController {
 public:
  NonResettableCacheController(Engine::Ptr<CacheLibrary> library, const CacheDeclarations& declarations,
                               const BuildInformation& build)
      : _library(std::move(library)) {
    _library->Register(KEY, Engine::New<NonResettableCacheHandler>(declarations.Find(typeid(T)), build));
  }

  // A new T when nothing is kept.
  Engine::Ptr<T> GetCache() const {
    Engine::Ptr<T> kept = _library->Get<T>(KEY);
    return kept ? kept : Engine::New<T>();
  }
  void SaveToDisk(const Engine::Ptr<T>& data) const {
    _library->SaveEntry(KEY, Engine::New<CacheEntry>(CacheEntry{{}, data}));
  }

 private:
  inline static const TypeCacheKey KEY = TypeCacheKey::Make<T>();
  const Engine::Ptr<CacheLibrary> _library;
};

}  // namespace OrvexNet
