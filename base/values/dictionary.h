// A hash map that keeps its entries in the order in which they were added, for maps whose order shows: in
// files, in messages, on screens. Use it wherever the game walks over a map; std::unordered_map where it only
// looks things up.
#pragma once
#include <functional>
#include <initializer_list>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/error.h"

namespace Orvex {

template <class Key, class Value>
class Dictionary {
 public:
  using key_type = Key;
  using mapped_type = Value;
  using Entry = std::pair<Key, Value>;
  using iterator = typename std::vector<Entry>::iterator;
  using const_iterator = typename std::vector<Entry>::const_iterator;

  Dictionary() = default;
  Dictionary(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) (*this)[entry.first] = entry.second;
  }

  iterator begin() { return _entries.begin(); }
  iterator end() { return _entries.end(); }
  const_iterator begin() const { return _entries.begin(); }
  const_iterator end() const { return _entries.end(); }
  size_t size() const { return _entries.size(); }
  bool empty() const { return _entries.empty(); }
  void clear() {
    _entries.clear();
    _places.clear();
  }

  // The value under a key, added as a new one when there is none.
  Value& operator[](const Key& key) {
    const auto [place, added] = _places.try_emplace(key, _entries.size());
    if (added) _entries.emplace_back(key, Value{});
    return _entries[place->second].second;
  }
  // Adds a value only when the key is new.
  bool Add(const Key& key, Value value) {
    if (!_places.try_emplace(key, _entries.size()).second) return false;
    _entries.emplace_back(key, std::move(value));
    return true;
  }
  bool Contains(const Key& key) const { return _places.contains(key); }
  // The value under a key, or none.
  Value* Find(const Key& key) {
    const auto place = _places.find(key);
    return place == _places.end() ? nullptr : &_entries[place->second].second;
  }
  const Value* Find(const Key& key) const { return const_cast<Dictionary*>(this)->Find(key); }
  const Value& At(const Key& key) const {
    if (const Value* value = Find(key)) return *value;
    throw Engine::RangeError("The given key was not present in the dictionary.");
  }
  // Takes linear time: the order of the others stays.
  bool Remove(const Key& key) {
    const auto place = _places.find(key);
    if (place == _places.end()) return false;
    const size_t index = place->second;
    _places.erase(place);
    _entries.erase(_entries.begin() + index);
    for (auto& [_, other] : _places) {
      if (other > index) other--;
    }
    return true;
  }

 private:
  std::vector<Entry> _entries;
  std::unordered_map<Key, size_t> _places;
};

}  // namespace Orvex
