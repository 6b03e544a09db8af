// Observers stand between cached entries and the requests that these answer:
// - a read observer decides whether an entry answers a request, and with what;
// - a write observer works a response into an entry, perhaps of another type; it answers whether it did;
// - a cycle observer maintains an entry when its own key is asked for, once a period; it answers whether it
//   changed it.
// They run on the caller's thread.
#pragma once
#include <any>
#include <functional>

#include "net/runtime/cache_entry.h"
#include "net/runtime/locking_dictionary.h"

namespace OrvexNet {

// Carries values between the observers of one request and whoever sends it. Any thread.
class CacheContext {
 public:
  // None also for a value of another type.
  template <class T>
  std::optional<T> TryGet(const std::string& key) const {
    const std::optional<std::any> value = _values.TryGetValue(key);
    const T* typed = value ? std::any_cast<T>(&*value) : nullptr;
    return typed ? std::optional(*typed) : std::nullopt;
  }
  void Set(const std::string& key, std::any value) { _values.Set(key, std::move(value)); }

 private:
  LockingDictionary<std::string, std::any> _values;
};

using CachedObject = Engine::Ptr<Engine::Object>;
// The context may be none. So may be the answer, which is a miss then.
using ReadObserver =
    std::function<CachedObject(const CachedObject& request, CacheEntry& entry, CacheContext* context)>;
using WriteObserver = std::function<bool(const CachedObject& request, const CachedObject& response,
                                         CacheEntry& entry, CacheContext* context)>;
using CycleObserver = std::function<bool(CacheEntry& entry)>;

struct ObserverAdapterFactory {
  // Observers that name the classes which they expect. Others throw InvalidCast.
  template <class Request>
  static ReadObserver Make(CachedObject (*observer)(const Engine::Ptr<Request>&, CacheEntry&)) {
    return [observer](const CachedObject& request, CacheEntry& entry, CacheContext*) {
      return observer(Cast<Request>(request), entry);
    };
  }
  template <class Request, class Response>
  static WriteObserver Make(bool (*observer)(const Engine::Ptr<Request>&, const Engine::Ptr<Response>&,
                                             CacheEntry&)) {
    return [observer](const CachedObject& request, const CachedObject& response, CacheEntry& entry,
                      CacheContext*) {
      return observer(Cast<Request>(request), Cast<Response>(response), entry);
    };
  }

 private:
  template <class T>
  static Engine::Ptr<T> Cast(const CachedObject& object) {
    if constexpr (std::is_same_v<T, Engine::Object>) return object;
    Engine::Ptr<T> cast = object.As<T>();
    if (object && !cast)
      throw Engine::InvalidCast("The observer expects another class of request or response.");
    return cast;
  }
};

// Names the observer for the responses of one type. Of several the one with the highest priority counts.
struct ObserverDeclaration {
  template <class Response, class Cache = Response, class Request>
  static ObserverDeclaration Read(CachedObject (*observer)(const Engine::Ptr<Request>&, CacheEntry&),
                                  int32_t priority = 0) {
    return {typeid(Response), typeid(Cache), priority, ObserverAdapterFactory::Make(observer)};
  }
  template <class Response, class Cache, class Request>
  static ObserverDeclaration Write(bool (*observer)(const Engine::Ptr<Request>&, const Engine::Ptr<Response>&,
                                                    CacheEntry&),
                                   int32_t priority = 0) {
    return {typeid(Response), typeid(Cache), priority, nullptr, ObserverAdapterFactory::Make(observer)};
  }
  template <class Cache>
  static ObserverDeclaration Cycle(bool (*observer)(CacheEntry&), int32_t priority = 0) {
    return {typeid(Cache), typeid(Cache), priority, nullptr, nullptr, observer};
  }

  std::type_index Response;
  std::type_index Cache;
  int32_t Priority;
  // One of the three.
  ReadObserver OnRead = nullptr;
  WriteObserver OnWrite = nullptr;
  CycleObserver OnCycle = nullptr;
};

}  // namespace OrvexNet
