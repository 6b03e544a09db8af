// How lists and dictionaries that tell of changes travel as JSON: as plain ones would, with all that is in them.
//
//   const Orvex::JsonValue json = ChangeTrackingJson<Engine::Ptr<ChangeTrackingList<int>>>::Write(scores);
#pragma once
#include "base/json/json_mapper.h"
#include "sdk/collections/change_tracking.h"

namespace Kestova {

// Takes every type that neither specialization below matches, such as int or a string, and so ends
// their recursion: a list of dictionaries of int goes through the list's, then the dictionary's,
// then this one.
template <class T>
struct ChangeTrackingJson {
  static Orvex::JsonValue Write(const T& value) { return Orvex::JsonMapper::From(value); }
  // Throws FormatError for something else.
  static T Read(const Orvex::JsonValue& json) { return Orvex::JsonMapper::To<T>(json); }
};

// None is null.
template <class T>
struct ChangeTrackingJson<Engine::Ptr<ChangeTrackingList<T>>> {
  using List = Engine::Ptr<ChangeTrackingList<T>>;

  static Orvex::JsonValue Write(const List& list) {
    if (!list) return nullptr;
    Orvex::JsonValue::Array items;
    // Goes through the template again for each element, so that a null element becomes a null in
    // the array instead of being left out.
    for (const T& value : list->Values()) items.push_back(ChangeTrackingJson<T>::Write(value));
    return items;
  }
  static List Read(const Orvex::JsonValue& json) {
    if (json.IsNull()) return nullptr;
    // Null when the JSON is of another kind, such as the number 5; the error then quotes what was
    // there.
    const auto* const items = json.As<Orvex::JsonValue::Array>();
    if (!items) throw Engine::FormatError("This is no list: " + json.ToJson());
    std::vector<T> values;
    for (const Orvex::JsonValue& item : *items) values.push_back(ChangeTrackingJson<T>::Read(item));
    // The values are gathered in a plain vector first, so reading raises no Changed. The
    // constructor then follows each element, and changes within them are told from here on.
    return Engine::New<ChangeTrackingList<T>>(std::move(values));
  }
};

template <class Key, class Value>
struct ChangeTrackingJson<Engine::Ptr<ChangeTrackingDictionary<Key, Value>>> {
  using Dictionary = Engine::Ptr<ChangeTrackingDictionary<Key, Value>>;

  static Orvex::JsonValue Write(const Dictionary& dictionary) {
    if (!dictionary) return nullptr;
    Orvex::JsonValue::Object members;
    // Member names in JSON are text, so a key of another type is mapped to JSON first and its text
    // is taken. Read goes the other way.
    for (const auto& [key, value] : dictionary->Values())
      members[Orvex::JsonMapper::From(key).ToText()] = ChangeTrackingJson<Value>::Write(value);
    return members;
  }
  static Dictionary Read(const Orvex::JsonValue& json) {
    if (json.IsNull()) return nullptr;
    const auto* const members = json.As<Orvex::JsonValue::Object>();
    if (!members) throw Engine::FormatError("This is no dictionary: " + json.ToJson());
    Orvex::Dictionary<Key, Value> values;
    // A member that can't be read throws out of the whole Read, so no half-filled dictionary is
    // returned.
    for (const auto& [name, member] : *members)
      values[Orvex::JsonMapper::To<Key>(name)] = ChangeTrackingJson<Value>::Read(member);
    return Engine::New<ChangeTrackingDictionary<Key, Value>>(std::move(values));
  }
};

}  // namespace Kestova
