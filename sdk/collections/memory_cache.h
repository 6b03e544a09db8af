// Keeps values in memory that can be had again, within limits of number, size and age. The one that was stored longest
// ago goes first. Main thread only.
//
//   MemoryCache<std::string, Picture> pictures({.MaxSize = 100}, common.Executor);
//   pictures.ValueProvider = &LoadPicture;
#pragma once
#include <list>
#include <unordered_map>
#include <vector>

#include "engine/core/event.h"
#include "sdk/collections/cache.h"

namespace Kestova {

template <class Key, class Value>
class MemoryCache : public ICache<Key, Value> {
 public:
  explicit MemoryCache(CacheLimits limits, Engine::Ptr<IExecutor> executor = nullptr)
      : _limits(limits), _timer(std::move(executor), limits.PruneFrequencyMs, [this] { Prune(); }) {}

  // Has what is asked for and isn't there. Its answer is kept.
  std::function<Value(const Key&)> ValueProvider;
  // How many bytes a value takes. Without it they are no limit.
  std::function<uint64_t(const Value&)> ValueSizer;
  // What has gone, for whichever reason, but was not replaced.
  Engine::Event<const std::vector<Key>&> KeysDeleted;

  std::optional<Value> Get(const Key& key) override {
    Prune();
    if (const auto found = _places.find(key); found != _places.end()) return found->second->Content;
    if (!ValueProvider) return std::nullopt;
    const Value loaded = ValueProvider(key);
    Put(key, loaded);
    return loaded;
  }

  void Put(const Key& key, const Value& value) override {
    const uint64_t bytes = ValueSizer ? ValueSizer(value) : 0;
    Remove(key);
    _places[key] = _entries.insert(_entries.end(), {key, value, bytes, CacheTime()});
    _bytes += bytes;
    Prune();
  }

  void Invalidate(const Key& key) override {
    if (Remove(key)) KeysDeleted.Raise({key});
  }

  void InvalidateAll() override {
    std::vector<Key> deleted;
    while (!_entries.empty()) deleted.push_back(RemoveOldest());
    if (!deleted.empty()) KeysDeleted.Raise(deleted);
  }

  size_t Count() override {
    Prune();
    return _entries.size();
  }

  // The one that was stored longest ago comes first.
  std::vector<std::pair<Key, Value>> Entries() {
    Prune();
    std::vector<std::pair<Key, Value>> entries;
    for (const Entry& entry : _entries) entries.emplace_back(entry.Name, entry.Content);
    return entries;
  }

 private:
  struct Entry {
    Key Name;
    Value Content;
    uint64_t Bytes;
    int64_t Stored;
  };

  bool Remove(const Key& key) {
    const auto found = _places.find(key);
    if (found == _places.end()) return false;
    _bytes -= found->second->Bytes;
    _entries.erase(found->second);
    _places.erase(found);
    return true;
  }
  Key RemoveOldest() {
    const Key key = _entries.front().Name;
    Remove(key);
    return key;
  }

  bool IsTooMuch() const {
    return (_limits.MaxAgeMs && _entries.front().Stored + *_limits.MaxAgeMs < CacheTime()) ||
           (_limits.MaxSize > 0 && _entries.size() > _limits.MaxSize) ||
           (_limits.MaxBytes > 0 && _bytes > _limits.MaxBytes);
  }
  void Prune() {
    std::vector<Key> deleted;
    while (!_entries.empty() && IsTooMuch()) deleted.push_back(RemoveOldest());
    if (!deleted.empty()) KeysDeleted.Raise(deleted);
  }

  const CacheLimits _limits;
  std::list<Entry> _entries;  // the one that was stored longest ago comes first
  std::unordered_map<Key, typename std::list<Entry>::iterator> _places;
  uint64_t _bytes = 0;
  const PruneTimer _timer;
};

}  // namespace Kestova
