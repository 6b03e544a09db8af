// A dictionary that any thread may use, ordered by its keys. Walking over it goes by a copy of the keys,
// which costs no memory when the caller keeps the list that it is copied into.
#pragma once
#include <map>
#include <mutex>
#include <optional>
#include <vector>

namespace OrvexNet {

template <class K, class V>
class LockingDictionary {
 public:
  size_t Count() const {
    const std::lock_guard lock(_lock);
    return _entries.size();
  }
  bool IsEmpty() const { return Count() == 0; }

  void Set(const K& key, V value) {
    const std::lock_guard lock(_lock);
    _entries.insert_or_assign(key, std::move(value));
  }
  std::optional<V> TryGetValue(const K& key) const {
    const std::lock_guard lock(_lock);
    const auto place = _entries.find(key);
    return place == _entries.end() ? std::nullopt : std::optional(place->second);
  }
  // Makes the value of a key that has none. Other threads wait meanwhile, and making it must not come back
  // here.
  template <class Make>
  V GetOrAdd(const K& key, const Make& make) {
    const std::lock_guard lock(_lock);
    const auto place = _entries.find(key);
    return place == _entries.end() ? _entries.emplace(key, make()).first->second : place->second;
  }
  // Answers the value that was removed, if there was one.
  std::optional<V> TryRemove(const K& key) {
    const std::lock_guard lock(_lock);
    auto removed = _entries.extract(key);
    return removed ? std::optional(std::move(removed.mapped())) : std::nullopt;
  }
  void Clear() {
    const std::lock_guard lock(_lock);
    _entries.clear();
  }

  // Replaces the list by the first keys, no more than the limit. Answers false when there are none.
  bool TryGetKeys(std::vector<K>& keys, size_t limit = SIZE_MAX) const {
    keys.clear();
    const std::lock_guard lock(_lock);
    for (auto entry = _entries.begin(); entry != _entries.end() && keys.size() < limit; ++entry)
      keys.push_back(entry->first);
    return !_entries.empty();
  }

 private:
  mutable std::mutex _lock;
  std::map<K, V> _entries;
};

}  // namespace OrvexNet
