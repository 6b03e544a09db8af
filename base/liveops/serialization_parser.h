// Reads and writes the JSON of live-ops content by the fields that a type lists. A missing member leaves its
// field alone, an unknown one is ignored, and null empties the field, but takes no object from it. Dates and
// lengths of time travel in milliseconds, members of enumerations by their names.
#pragma once
#include <string_view>

#include "base/json/json_value.h"
#include "engine/core/object.h"
#include "engine/fields/fields.h"

namespace Orvex {

// An enumeration has no name for the value in the JSON or in the field, or the keys of a dictionary are no texts. Other values
// that don't fit throw FormatError.
class SerializationError : public Engine::Error {
  using Error::Error;
};

struct SerializationParser {
  static JsonValue Serialize(Engine::Object& object);
  // Stops at the first member that can't be read; the fields set before it keep their new values.
  static void FromJsonOverwrite(const JsonValue& map, Engine::Object& object);

  template <class T>
  static T DeserializeSupportedType(std::string_view json) {
    T value{};
    Deserialize(JsonValue::Parse(json), {&value, Engine::TypeOf<T>()});
    return value;
  }
  static void Deserialize(const JsonValue& json, Engine::Value field);
  static JsonValue Serialize(Engine::Value field);
};

}  // namespace Orvex
