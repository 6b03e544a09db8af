// What the kit's caches have in common: values that can be had again are kept within limits, and the oldest go first.
// Main thread only.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>

#include "base/values/units_of_time.h"
#include "engine/core/ptr.h"
#include "sdk/futures/executor.h"

namespace Kestova {

struct CacheLimits {
  // None is no limit.
  std::optional<int64_t> MaxAgeMs = {};
  // 0 is no limit.
  size_t MaxSize = 0;
  uint64_t MaxBytes = 0;
  // How often what is too old goes by itself, while nobody uses the cache.
  int64_t PruneFrequencyMs = 5 * Orvex::MS_PER_MINUTE;
};

template <class Key, class Value>
class ICache {
 public:
  virtual ~ICache() = default;

  virtual std::optional<Value> Get(const Key& key) = 0;
  virtual void Put(const Key& key, const Value& value) = 0;
  virtual void Invalidate(const Key& key) = 0;
  virtual void InvalidateAll() = 0;
  virtual size_t Count() = 0;
};

// Has a cache look from time to time for what is too old. Without an executor it never does.
class PruneTimer {
 public:
  PruneTimer(Engine::Ptr<IExecutor> executor, int64_t frequencyMs, std::function<void()> prune);
  ~PruneTimer();
  PruneTimer(const PruneTimer&) = delete;
  PruneTimer& operator=(const PruneTimer&) = delete;

 private:
  void Start();

  const Engine::Ptr<IExecutor> _executor;
  const int64_t _frequencyMs;
  const std::function<void()> _prune;
  std::optional<IFuture<>> _next;
};

// In milliseconds since 1970, by the world's clock.
int64_t CacheTime();

}  // namespace Kestova
