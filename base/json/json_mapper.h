// Reads and writes JSON by the fields that a type lists. A missing member leaves its field alone, an unknown
// one is ignored, and null empties the field. Enumerations travel by their names, or by their numbers when
// they have none; dates as ISO 8601 texts. A dialect that writes some kinds differently overrides them.
#pragma once
#include "base/json/json_value.h"
#include "engine/fields/fields.h"

namespace Orvex {

class JsonMapper {
 public:
  virtual ~JsonMapper() = default;

  // Throws FormatError at the first value that the field can't take; the fields set before keep theirs.
  virtual void Read(const JsonValue& json, Engine::Value field) const;
  virtual JsonValue Write(Engine::Value field) const;

  void ReadObject(const JsonValue& json, Engine::Object& object) const;
  // What a field of this name is read from, or none.
  virtual const JsonValue* FindMember(const JsonValue& json, const std::string& name) const {
    return json.Find(name);
  }
  // A member that is there, into its field.
  virtual void ReadMember(const JsonValue& json, Engine::Value field, const Engine::FieldOptions&) const {
    Read(json, field);
  }
  JsonValue WriteObject(Engine::Object& object) const;

  template <class T>
  static T To(const JsonValue& json) {
    T value{};
    JsonMapper().Read(json, {&value, Engine::TypeOf<T>()});
    return value;
  }
  template <class T>
  static JsonValue From(const T& value) {
    return JsonMapper().Write({const_cast<T*>(&value), Engine::TypeOf<T>()});
  }

 protected:
  virtual void ReadEnumeration(const JsonValue& json, Engine::Value field) const;
  virtual JsonValue WriteEnumeration(Engine::Value field) const;
  virtual JsonValue WriteText(const std::string& text) const { return text; }
  // Types that are known by themselves, not by their kind. Null stands for the empty value.
  virtual void ReadOther(const JsonValue& json, Engine::Value field) const;
  virtual JsonValue WriteOther(Engine::Value field) const;

  [[noreturn]] static void RejectType(const Engine::ValueType& type);
  [[noreturn]] static void RejectValue(const JsonValue& json, const Engine::ValueType& type);

 private:
  void ReadScalar(const JsonValue& json, Engine::Value field) const;
  void ReadList(const JsonValue& json, Engine::Value field) const;
  void ReadDictionary(const JsonValue& json, Engine::Value field) const;
  void ReadShared(const JsonValue& json, Engine::Value field) const;
  void Empty(Engine::Value field) const;
  JsonValue WriteList(Engine::Value field) const;
  JsonValue WriteDictionary(Engine::Value field) const;
};

// The number or flag that a JSON value stands for, be it written as a text; none when it stands for none.
std::optional<int64_t> ToWholeNumber(const JsonValue& json);
std::optional<double> ToRealNumber(const JsonValue& json);
std::optional<bool> ToBoolean(const JsonValue& json);

}  // namespace Orvex
