// Adds several things to a list or a dictionary at once.
#pragma once
#include <vector>

#include "base/values/dictionary.h"
#include "engine/core/contains.h"

namespace Orvex {

// Throws ArgumentError at the first key that is there already; the entries before it stay.
template <class Key, class Value, class Pairs>
void AddRange(Dictionary<Key, Value>& dictionary, const Pairs& pairs) {
  for (const auto& [key, value] : pairs) {
    if (!dictionary.Add(key, value)) throw Engine::ArgumentError("The key is in the dictionary already.");
  }
}

// Replaces the values of keys that are there already.
template <class Key, class Value, class Pairs>
void SetRange(Dictionary<Key, Value>& dictionary, const Pairs& pairs) {
  for (const auto& [key, value] : pairs) dictionary[key] = value;
}

// Answers whether the item was new to the list.
template <class T>
bool AddExclusive(std::vector<T>& list, const std::type_identity_t<T>& item) {
  if (Engine::Contains(list, item)) return false;
  list.push_back(item);
  return true;
}

// Answers whether all items were new.
template <class T>
bool AddExclusive(std::vector<T>& list, const std::vector<T>& items) {
  bool allNew = true;
  for (const T& item : items) allNew &= AddExclusive(list, item);
  return allNew;
}

}  // namespace Orvex
