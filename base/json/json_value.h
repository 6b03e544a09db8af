// A JSON value of any shape, for documents whose shape the reader doesn't know beforehand. Objects keep the
// order of their members; of a repeated name the last value counts.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "base/values/dictionary.h"

namespace Orvex {

class JsonValue {
 public:
  using Array = std::vector<JsonValue>;
  using Object = Dictionary<std::string, JsonValue>;

  JsonValue() = default;  // null
  JsonValue(std::nullptr_t) {}
  JsonValue(const char* text) : _value(std::string(text)) {}
  JsonValue(std::string text) : _value(std::move(text)) {}
  JsonValue(Array items) : _value(std::move(items)) {}
  JsonValue(Object members) : _value(std::move(members)) {}
  template <class T>
    requires std::is_arithmetic_v<T>
  JsonValue(T value) {
    if constexpr (std::is_same_v<T, bool>) {
      _value = value;
    } else if constexpr (std::is_integral_v<T>) {
      _value = static_cast<int64_t>(value);
    } else {
      _value = static_cast<double>(value);
    }
  }

  // Throws FormatError when the text isn't one whole JSON value.
  static JsonValue Parse(std::string_view text);
  std::string ToJson() const;

  bool IsNull() const { return std::holds_alternative<std::monostate>(_value); }
  bool IsScalar() const { return !As<Array>() && !As<Object>(); }
  // The value as a bool, int64_t, double, std::string, Array or Object; none when it is something else.
  template <class T>
  const T* As() const {
    return std::get_if<T>(&_value);
  }
  template <class T>
  T* As() {
    return std::get_if<T>(&_value);
  }
  // A member of an object, or none.
  const JsonValue* Find(const std::string& name) const {
    const Object* object = As<Object>();
    return object ? object->Find(name) : nullptr;
  }

  // A text as it is, null as an empty one, numbers and booleans in their invariant form, the rest as JSON.
  std::string ToText() const;

 private:
  std::variant<std::monostate, bool, int64_t, double, std::string, Array, Object> _value;
};

}  // namespace Orvex
