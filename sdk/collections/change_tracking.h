// A list and a dictionary that tell of every change, also of those within their elements: elements that are a Ptr to
// something that tells of changes are followed as long as they are in it. So what holds others tells of all below it.
//
//   ChangeTrackingDictionary<std::string, Engine::Ptr<ChangeTrackingList<int>>> scores;
//   scores.Changed.Add([] { Save(); });
//
// Values() has them as a plain collection; ChangeTrackingJson writes and reads them like one.
#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "base/values/dictionary.h"
#include "engine/core/event.h"
#include "engine/core/ptr.h"

namespace Kestova {

// What tells of its changes.
class ChangeSource {
 public:
  ChangeSource() = default;
  ChangeSource(const ChangeSource&) = delete;
  ChangeSource& operator=(const ChangeSource&) = delete;
  virtual ~ChangeSource() = default;

  Engine::Event<> Changed;

 protected:
  void TellOfChange() { Changed.Raise(); }

  // One that is there twice is followed twice.
  template <class T>
  void Follow(const T& element) {
    if constexpr (requires { element->Changed.Remove({this, &ChangeSource::TellOfChange}); })
      if (element) element->Changed.Add({this, &ChangeSource::TellOfChange});
  }
  template <class T>
  void Leave(const T& element) {
    if constexpr (requires { element->Changed.Remove({this, &ChangeSource::TellOfChange}); })
      if (element) element->Changed.Remove({this, &ChangeSource::TellOfChange});
  }
};

template <class T>
class ChangeTrackingList : public ChangeSource {
 public:
  explicit ChangeTrackingList(std::vector<T> values = {}) : _values(std::move(values)) {
    for (const T& value : _values) Follow(value);
  }
  ~ChangeTrackingList() override {
    for (const T& value : _values) Leave(value);
  }

  const std::vector<T>& Values() const { return _values; }

  void Add(T value) { Insert(_values.size(), std::move(value)); }
  // Throw RangeError for a place that isn't there.
  void Insert(size_t place, T value) {
    Check(place, _values.size() + 1);
    Follow(*_values.insert(_values.begin() + place, std::move(value)));
    TellOfChange();
  }
  void Set(size_t place, T value) {
    Check(place, _values.size());
    Leave(_values[place]);
    _values[place] = std::move(value);
    Follow(_values[place]);
    TellOfChange();
  }
  void RemoveAt(size_t place) {
    Check(place, _values.size());
    Leave(_values[place]);
    _values.erase(_values.begin() + place);
    TellOfChange();
  }
  // The first that is equal; whether there was one.
  bool Remove(const T& value) {
    const auto found = std::ranges::find(_values, value);
    if (found == _values.end()) return false;
    RemoveAt(found - _values.begin());
    return true;
  }
  void Clear() {
    for (const T& value : _values) Leave(value);
    _values.clear();
    TellOfChange();
  }

 private:
  static void Check(size_t place, size_t end) {
    if (place >= end) throw Engine::RangeError("The list has no place " + std::to_string(place) + ".");
  }
  std::vector<T> _values;
};

template <class Key, class Value>
class ChangeTrackingDictionary : public ChangeSource {
 public:
  using Dictionary = Orvex::Dictionary<Key, Value>;

  explicit ChangeTrackingDictionary(Dictionary values = {}) : _values(std::move(values)) {
    for (const auto& [key, value] : _values) Follow(value);
  }
  ~ChangeTrackingDictionary() override {
    for (const auto& [key, value] : _values) Leave(value);
  }

  const Dictionary& Values() const { return _values; }

  void Set(const Key& key, Value value) {
    if (const Value* const former = _values.Find(key)) Leave(*former);
    Value& place = _values[key];
    place = std::move(value);
    Follow(place);
    TellOfChange();
  }
  // Whether it was there.
  bool Remove(const Key& key) {
    const Value* const former = _values.Find(key);
    if (!former) return false;
    Leave(*former);
    _values.Remove(key);
    TellOfChange();
    return true;
  }
  void Clear() {
    for (const auto& [key, value] : _values) Leave(value);
    _values.clear();
    TellOfChange();
  }

 private:
  Dictionary _values;
};

}  // namespace Kestova
