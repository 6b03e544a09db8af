// The map that every message of the session protocol is made of: texts to values, in the order in which they
// were added. Records read themselves from it, commands build it. Built by one thread, then handed over as a
// whole.
//
//   map.Read("lvl", Level);                              // stays as it is when the key is absent
//   if (map.TryGetValue("pos", position)) ...            // position is emptied when the key is absent
//   const auto level = map.Get<int32_t>("lvl", 1);
#pragma once
#include <initializer_list>
#include <utility>

#include "engine/core/object.h"
#include "net/protocol/session_value.h"

namespace OrvexNet {

class GameServerMap : public Engine::Object {
 public:
  using Entry = std::pair<std::string, SessionValue>;
  using const_iterator = std::vector<Entry>::const_iterator;

  GameServerMap() = default;
  GameServerMap(std::initializer_list<std::pair<std::string_view, SessionValue>> entries);

  // The value under a key, added as null when there is none.
  SessionValue& operator[](std::string_view key);
  const SessionValue* Find(std::string_view key) const;
  bool Contains(std::string_view key) const { return Find(key) != nullptr; }
  bool Remove(std::string_view key);
  void Clear();
  // Compares the keys' bytes.
  void SortByKey();
  void Reserve(size_t count) { _entries.reserve(count); }

  size_t size() const { return _entries.size(); }
  bool empty() const { return _entries.empty(); }
  const_iterator begin() const { return _entries.begin(); }
  const_iterator end() const { return _entries.end(); }

  // Converts as SessionValue::To does, and throws as it does. A null counts as absent.
  template <class T>
  bool TryGetValue(std::string_view key, T& value) const {
    value = T{};
    return Read(key, value);
  }
  // As TryGetValue, but an absent key leaves the value alone.
  template <class T>
  bool Read(std::string_view key, T& value) const {
    const SessionValue* found = Find(key);
    if (!found || found->IsNull()) return false;
    value = found->To<T>();
    return true;
  }
  template <class T>
  T Get(std::string_view key, T fallback = {}) const {
    Read(key, fallback);
    return fallback;
  }

  // Indented JSON, for logs.
  std::string ToString() const;

 private:
  size_t PlaceOf(std::string_view key) const;
  void AddPlace(size_t place);
  void RebuildPlaces();

  std::vector<Entry> _entries;
  // Open addressing from a key's hash to its place in the entries, plus 1; empty for small maps, which are
  // searched.
  std::vector<uint32_t> _places;
};

}  // namespace OrvexNet
