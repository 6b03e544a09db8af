// How live-ops content holds values of types that the reader doesn't know itself: references to records and
// assets, and the like. Managers register theirs before they read; a later one replaces an earlier one. Any
// thread.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <typeinfo>

#include "base/json/json_value.h"
#include "engine/fields/value_type.h"

namespace Orvex {

struct LiveOpsConverter {
  // Stores what the JSON value stands for in a field; null stands for the empty value.
  std::function<void(const JsonValue&, void* field)> Read;
  std::function<JsonValue(const void* field)> Write;
};

struct ConverterFactoryDatabase {
  // For fields of exactly type T.
  template <class T>
  static void Register(std::function<T(const JsonValue&)> read,
                       std::function<JsonValue(const T&)> write = nullptr) {
    Register(typeid(T), {[read](const JsonValue& json, void* field) {
                           *static_cast<T*>(field) = json.IsNull() ? T() : read(json);
                         },
                         [write](const void* field) -> JsonValue {
                           return write ? write(*static_cast<const T*>(field)) : "";
                         }});
  }

  // For values that travel as one text. A number counts as its text; an object or array reads as the empty
  // value.
  template <class T>
  static void RegisterText(std::function<T(const std::string&)> read,
                           std::function<std::string(const T&)> write = nullptr) {
    Register<T>([read](const JsonValue& json) { return json.IsScalar() ? read(json.ToText()) : T(); },
                [write](const T& value) -> JsonValue { return write ? write(value) : ""; });
  }

  static void Register(const std::type_info& type, LiveOpsConverter converter);
  // The converter for a type, or none.
  static std::shared_ptr<const LiveOpsConverter> ConverterFor(const std::type_info& type);
};

}  // namespace Orvex
