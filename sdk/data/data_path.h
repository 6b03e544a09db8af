// Reaches into JSON of any shape by paths such as "a.b[2].c". A backslash makes the character after it part of a name.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/json/json_mapper.h"
#include "engine/core/error.h"

namespace Kestova {

// Something is wrong with the data, at this place.
class DataError : public Engine::Error {
 public:
  DataError(const std::string& message, const std::string& path)
      : Engine::Error(path.empty() ? message : message + " at path " + path), Path(path) {}
  const std::string Path;
};

struct Data {
  // A name within an object, or a place in a list.
  using Step = std::variant<std::string, size_t>;
  // Throws DataError for what is no path.
  static std::vector<Step> SplitObjPath(std::string_view path);
  // The name as a part of a path.
  static std::string EscapeName(const std::string& name);

  // None when nothing is there.
  static const Orvex::JsonValue* Find(const Orvex::JsonValue& root, const std::string& path);
  // Makes what is missing on the way, and fills lists up with nulls. The root is an object, or null, which becomes one.
  static void Set(Orvex::JsonValue& root, const std::string& path, Orvex::JsonValue value);
  // A list ends before the deleted place.
  static void Del(Orvex::JsonValue& root, const std::string& path);

  // Throws DataError when there is no T. Null counts as an empty one.
  template <class T>
  static T Get(const Orvex::JsonValue& root, const std::string& path) {
    const Orvex::JsonValue* const found = Find(root, path);
    if (!found) throw DataError("Missing property: j=" + root.ToJson(), path);
    try {
      return Orvex::JsonMapper::To<T>(*found);
    } catch (const Engine::FormatError& error) {
      throw DataError("Property type mismatch. " + std::string(error.what()) + " Data=" + root.ToJson(),
                      path);
    }
  }
  // Whether something is there that a T can hold.
  template <class T>
  static bool Has(const Orvex::JsonValue& root, const std::string& path) {
    const Orvex::JsonValue* const found = Find(root, path);
    if (!found || found->IsNull()) return found != nullptr;
    try {
      Orvex::JsonMapper::To<T>(*found);
      return true;
    } catch (const Engine::FormatError&) {
      return false;
    }
  }
  template <class T>
  static T Opt(const Orvex::JsonValue& root, const std::string& path, T fallback) {
    return Find(root, path) ? Get<T>(root, path) : fallback;
  }

  // What is there, or else the fallback, which stands there from now on. It may be a function that makes it.
  template <class T, class Fallback>
  static T GetOrSet(Orvex::JsonValue& root, const std::string& path, Fallback&& fallback) {
    const Orvex::JsonValue* const found = Find(root, path);
    if (found && !found->IsNull()) return Get<T>(root, path);
    if constexpr (std::is_invocable_v<Fallback>) {
      Set(root, path, Orvex::JsonMapper::From<T>(fallback()));
    } else {
      Set(root, path, Orvex::JsonMapper::From<T>(std::forward<Fallback>(fallback)));
    }
    return Get<T>(root, path);
  }

  // The second one with what the first has beside it: members are added, lists are joined, and objects merged. What is
  // there already stays, but that an object gives way to anything else.
  static Orvex::JsonValue::Object Merge(const Orvex::JsonValue::Object& added, Orvex::JsonValue::Object into);

  // The other's members take the place of those of the same name.
  static void AddAll(Orvex::JsonValue::Object& self, const Orvex::JsonValue::Object& other) {
    for (const auto& [name, value] : other) self[name] = value;
  }

  // The same, member by member. Numbers are equal when their values are, exactly.
  static bool IsEqual(const Orvex::JsonValue& a, const Orvex::JsonValue& b);
};

}  // namespace Kestova
