/*
 * Finds what has changed between two JSON objects and applies such a delta to a value. An entry is
 * a list: a path alone deletes, a path with a value sets, and a path that ends in "<<" appends to
 * a list. GetDelta goes down through objects and lists side by side and collects entries in one
 * shared list. ApplyDelta carries them out in their order, each on the result of those before.
 * FindPath decides what counts as an entry, for applying as well as for IsDelta and GetKeys.
 */
#include "sdk/data/data_delta.h"

#include <algorithm>
#include <cmath>

#include "sdk/data/data_path.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

using Orvex::JsonValue;

namespace {

using Array = JsonValue::Array;
using Object = JsonValue::Object;

void Compare(const JsonValue& from, const JsonValue& to, const std::string& path, Array& delta);

// Only a double can be infinite or not a number; values of other kinds pass.
bool IsValidNumber(const JsonValue& value) {
  const double* const real = value.As<double>();
  return !real || std::isfinite(*real);
}

// JSON has no word for what is no number: as null it would delete what the other side has.
void Add(const std::string& path, const JsonValue& now, Array& delta) {
  if (IsValidNumber(now)) delta.push_back(Array{path, now});
}

// The prefix is that of the paths below the objects; without one they are the whole.
void CompareObjects(const Object& from, const Object& to, const std::string& prefix, Array& delta) {
  // Marks where this object's own entries begin, so that they can be taken back below.
  const size_t start = delta.size();
  bool goesDeeper = false;
  for (const auto& [name, old] : from) {
    // A name may hold characters that mean something in a path, so it is escaped before it becomes
    // part of one.
    const std::string place = prefix + Data::EscapeName(name);
    const JsonValue* const now = to.Find(name);
    if (now) {
      Compare(old, *now, place, delta);
      goesDeeper = goesDeeper || (!old.IsScalar() && !now->IsScalar());
    } else {
      delta.push_back(Array{place});
    }
  }
  for (const auto& [name, now] : to) {
    if (!from.Contains(name)) Add(prefix + Data::EscapeName(name), now, delta);
  }
  // An object that has changed altogether is shorter as a whole.
  const bool isWhollyNew = from.size() > 1 && delta.size() - start >= from.size() && !goesDeeper;
  // Added names count too. Under "p.", {"a":1,"b":2} against {"a":3,"b":4} gives two entries for
  // two old members, so they become the single entry ["p", {"a":3,"b":4}]. The outermost object
  // has no path to be set by and keeps its separate entries.
  if (prefix.empty() || !isWhollyNew) return;
  delta.resize(start);
  delta.push_back(Array{prefix.substr(0, prefix.size() - 1), to});
}

// Elements are compared by place, so one inserted at the front changes all that follow. However
// many fall away at the end, they get one entry at the new length: [1,2,3] against [1] under "p"
// gives just ["p[1]"].
void CompareLists(const Array& from, const Array& to, const std::string& path, Array& delta) {
  for (size_t i = 0; i < to.size(); i++) {
    const std::string place = path + "[" + std::to_string(i) + "]";
    if (i < from.size()) {
      Compare(from[i], to[i], place, delta);
    } else {
      Add(place, to[i], delta);
    }
  }
  if (to.size() < from.size()) delta.push_back(Array{path + "[" + std::to_string(to.size()) + "]"});
}

// Two objects or two lists are compared inside; any other pair that differs, also in kind, is
// replaced as a whole. Equal values add nothing.
void Compare(const JsonValue& from, const JsonValue& to, const std::string& path, Array& delta) {
  if (from.As<Object>() && to.As<Object>()) {
    CompareObjects(*from.As<Object>(), *to.As<Object>(), path + ".", delta);
  } else if (from.As<Array>() && to.As<Array>()) {
    CompareLists(*from.As<Array>(), *to.As<Array>(), path, delta);
  } else if (!Data::IsEqual(from, to)) {
    static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Data.DataDelta");
    if (!IsValidNumber(from)) log.Error("Detected invalid number in delta: " + path);
    Add(path, to, delta);
  }
}

void Apply(JsonValue& value, const Array& entry, std::string path) {
  if (entry.size() == 1) return Data::Del(value, path);
  if (!path.ends_with("<<")) return Data::Set(value, path, entry[1]);
  path.resize(path.size() - 2);
  // The list is copied, extended and set again. Where there is none, or something else, it starts
  // empty: "p<<" with 3 makes p [3] when p is missing.
  const JsonValue* const known = Data::Find(value, path);
  Array list = known && known->As<Array>() ? *known->As<Array>() : Array();
  list.push_back(entry[1]);
  Data::Set(value, path, std::move(list));
}

// None for what is no entry of a delta.
const std::string* FindPath(const JsonValue& item) {
  // An entry has one or two elements, the first a string. The pointer returned leads into the item
  // and is valid only as long as that is.
  const Array* const entry = item.As<Array>();
  const bool isEntry = entry && !entry->empty() && entry->size() <= 2;
  return isEntry ? entry->front().As<std::string>() : nullptr;
}

}  // namespace

Array GetDelta(const JsonValue& from, const JsonValue& to) {
  if (!from.As<Object>() || !to.As<Object>()) throw DataError("A delta is between two objects", "");
  Array delta;
  CompareObjects(*from.As<Object>(), *to.As<Object>(), "", delta);
  return delta;
}

// Works on its own copy, so when a bad entry throws halfway, a value that the caller passed by
// copy is unchanged.
JsonValue ApplyDelta(JsonValue value, const Array& delta) {
  for (const JsonValue& item : delta) {
    const std::string* const path = FindPath(item);
    if (!path) throw DataError("This is no entry of a delta: " + item.ToJson(), "");
    Apply(value, *item.As<Array>(), *path);
  }
  return value;
}

bool IsDelta(const JsonValue& value) {
  const Array* const list = value.As<Array>();
  // An empty list passes as well: it is the delta between equal objects.
  return list && std::ranges::all_of(*list, [](const JsonValue& item) { return FindPath(item) != nullptr; });
}

std::vector<std::string> GetKeys(const JsonValue& value) {
  std::vector<std::string> keys;
  if (const Object* const object = value.As<Object>()) {
    for (const auto& [name, member] : *object) keys.push_back(name);
  } else if (IsDelta(value)) {
    for (const JsonValue& item : *value.As<Array>()) keys.push_back(*FindPath(item));
  } else if (value.IsScalar()) {
    throw DataError("Only deltas and objects have keys: " + value.ToJson(), "");
  }
  return keys;
}

}  // namespace Kestova
