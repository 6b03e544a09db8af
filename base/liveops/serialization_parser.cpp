#include "base/liveops/serialization_parser.h"

#include "base/liveops/converters.h"
#include "base/support/guid.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/time.h"

namespace Orvex {

using Engine::ValueKind;

namespace {

std::string NameOf(const Engine::ValueType& type) { return Engine::ReadableTypeName(type.Id().name()); }

[[noreturn]] void RejectType(const Engine::ValueType& type) {
  throw SerializationError(Format("Type '{0}' is not supported.", NameOf(type)));
}
[[noreturn]] void RejectValue(const JsonValue& json, const Engine::ValueType& type) {
  throw Engine::FormatError(Format("\"{0}\" is no value of type '{1}'.", json.ToText(), NameOf(type)));
}

// --- Reading

class ReadingFields : public Engine::Fields {
 public:
  explicit ReadingFields(const JsonValue& map) : _map(map) {}

 private:
  void Visit(std::string_view name, Engine::Value field, const Engine::FieldOptions&) override {
    if (const JsonValue* member = _map.Find(std::string(name)))
      SerializationParser::Deserialize(*member, field);
  }
  const JsonValue& _map;
};

class EmptyingFields : public Engine::Fields {
  void Visit(std::string_view, Engine::Value field, const Engine::FieldOptions&) override {
    SerializationParser::Deserialize(nullptr, field);
  }
};

std::optional<int64_t> ToWholeNumber(const JsonValue& json) {
  if (const auto* integer = json.As<int64_t>()) return *integer;
  if (const auto* flag = json.As<bool>()) return *flag;
  if (const auto* text = json.As<std::string>()) return ParseInteger(*text);
  const auto* real = json.As<double>();
  if (!real || !(std::fabs(*real) < 9.2e18)) return std::nullopt;
  return ToInteger<int64_t>(RoundHalfToEven(*real));
}

std::optional<double> ToRealNumber(const JsonValue& json) {
  if (const auto* real = json.As<double>()) return *real;
  if (const auto* text = json.As<std::string>()) return ParseReal(*text);
  const std::optional<int64_t> integer = ToWholeNumber(json);
  return integer ? std::optional(static_cast<double>(*integer)) : std::nullopt;
}

std::optional<bool> ToBoolean(const JsonValue& json) {
  if (const auto* text = json.As<std::string>()) {
    if (EqualsIgnoringCase(Trim(*text), "true")) return true;
    if (EqualsIgnoringCase(Trim(*text), "false")) return false;
    return std::nullopt;
  }
  const std::optional<double> number = ToRealNumber(json);
  return number ? std::optional(*number != 0) : std::nullopt;
}

// Stores a converted number, or rejects the value that gave none.
template <class T, class Number>
void Store(const std::optional<Number>& number, const JsonValue& json, Engine::Value field) {
  if (!number) RejectValue(json, field.Type);
  field.As<T>() = static_cast<T>(*number);
}

void ReadEnumeration(const JsonValue& json, Engine::Value field) {
  const auto& type = field.TypeAs<Engine::EnumerationType>();
  const std::string name = json.ToText();
  for (const Engine::EnumerationName& member : type.Names()) {
    if (member.Name != name) continue;
    type.Set(field.Address, member.Number);
    return;
  }
  throw SerializationError(
      Format("There is no FieldAttribute matching value {0} in enum {1}", name, NameOf(field.Type)));
}

void ReadList(const JsonValue& json, Engine::Value field) {
  const auto* items = json.As<JsonValue::Array>();
  if (!items) RejectValue(json, field.Type);
  const auto& type = field.TypeAs<Engine::ListType>();
  type.Clear(field.Address);
  for (const JsonValue& item : *items) SerializationParser::Deserialize(item, type.Append(field.Address));
}

void ReadDictionary(const JsonValue& json, Engine::Value field) {
  const auto& type = field.TypeAs<Engine::DictionaryType>();
  const auto* members = json.As<JsonValue::Object>();
  if (type.Key().Kind != ValueKind::Text) RejectType(field.Type);
  if (!members) RejectValue(json, field.Type);
  type.Clear(field.Address);
  for (const auto& [name, member] : *members) {
    const auto fill = [&name = name](Engine::Value key) { key.As<std::string>() = name; };
    SerializationParser::Deserialize(member, type.Insert(field.Address, fill));
  }
}

void ReadShared(const JsonValue& json, Engine::Value field) {
  const auto& type = field.TypeAs<Engine::SharedType>();
  const std::shared_ptr<Engine::Object> object = type.New();
  if (!object) RejectType(field.Type);
  SerializationParser::FromJsonOverwrite(json, *object);
  type.Set(field.Address, object);
}

int64_t ToMilliseconds(const JsonValue& json, Engine::Value field, int64_t least, int64_t most) {
  const std::optional<int64_t> milliseconds = ToWholeNumber(json);
  if (!milliseconds || *milliseconds < least || *milliseconds > most) RejectValue(json, field.Type);
  return *milliseconds;
}

// Types that are known by themselves, not by their kind.
void ReadOther(const JsonValue& json, Engine::Value field) {
  constexpr int64_t FIRST_DATE = -62'135'596'800'000, LAST_DATE = 253'402'300'799'999;
  constexpr int64_t LONGEST_SPAN = INT64_MAX / 10'000;
  if (field.Type.Id() == typeid(DateTime)) {
    field.As<DateTime>() = DateTime::FromUnixMilliseconds(ToMilliseconds(json, field, FIRST_DATE, LAST_DATE));
  } else if (field.Type.Id() == typeid(TimeSpan)) {
    field.As<TimeSpan>() =
        TimeSpan::FromMilliseconds(ToMilliseconds(json, field, -LONGEST_SPAN, LONGEST_SPAN));
  } else if (field.Type.Id() == typeid(Guid)) {
    Store<Guid>(Guid::Parse(json.ToText()), json, field);
  } else {
    RejectType(field.Type);
  }
}

void EmptyOther(Engine::Value field) {
  if (field.Type.Id() == typeid(DateTime)) {
    field.As<DateTime>() = DateTime();
  } else if (field.Type.Id() == typeid(TimeSpan)) {
    field.As<TimeSpan>() = TimeSpan();
  } else if (field.Type.Id() == typeid(Guid)) {
    field.As<Guid>() = Guid();
  } else {
    RejectType(field.Type);
  }
}

void ReadScalar(const JsonValue& json, Engine::Value field) {
  switch (field.Type.Kind) {
    case ValueKind::Boolean:
      return Store<bool>(ToBoolean(json), json, field);
    case ValueKind::Integer: {
      const std::optional<int64_t> number = ToWholeNumber(json);
      if (!number || !field.TypeAs<Engine::IntegerType>().Set(field.Address, *number))
        RejectValue(json, field.Type);
      return;
    }
    case ValueKind::Float:
      return Store<float>(ToRealNumber(json), json, field);
    case ValueKind::Double:
      return Store<double>(ToRealNumber(json), json, field);
    case ValueKind::Text:
      field.As<std::string>() = json.ToText();
      return;
    case ValueKind::Enumeration:
      return ReadEnumeration(json, field);
    default:
      return ReadOther(json, field);
  }
}

void Empty(Engine::Value field) {
  switch (field.Type.Kind) {
    case ValueKind::Boolean:
    case ValueKind::Integer:
    case ValueKind::Float:
    case ValueKind::Double:
      return ReadScalar(0, field);
    case ValueKind::Enumeration:
      field.TypeAs<Engine::EnumerationType>().Set(field.Address, 0);
      return;
    case ValueKind::Text:
      return field.As<std::string>().clear();
    case ValueKind::List:
      return field.TypeAs<Engine::ListType>().Clear(field.Address);
    case ValueKind::Dictionary:
      return field.TypeAs<Engine::DictionaryType>().Clear(field.Address);
    case ValueKind::Optional:
      return field.TypeAs<Engine::OptionalType>().Reset(field.Address);
    case ValueKind::Shared:
      field.TypeAs<Engine::SharedType>().Set(field.Address, nullptr);
      return;
    case ValueKind::Record: {
      EmptyingFields fields;
      return field.TypeAs<Engine::RecordType>().Describe(field.Address, fields);
    }
    default:
      return EmptyOther(field);
  }
}

// --- Writing

class WritingFields : public Engine::Fields {
 public:
  JsonValue::Object Written;

 private:
  void Visit(std::string_view name, Engine::Value field, const Engine::FieldOptions&) override {
    Written[std::string(name)] = SerializationParser::Serialize(field);
  }
};

JsonValue WriteEnumeration(Engine::Value field) {
  const auto& type = field.TypeAs<Engine::EnumerationType>();
  const int64_t number = type.Get(field.Address);
  for (const Engine::EnumerationName& member : type.Names()) {
    if (member.Number == number) return std::string(member.Name);
  }
  throw SerializationError(
      Format("There is no FieldAttribute attached to value {0} in enum {1}", number, NameOf(field.Type)));
}

JsonValue WriteList(Engine::Value field) {
  const auto& type = field.TypeAs<Engine::ListType>();
  JsonValue::Array items;
  for (size_t i = 0; i < type.Count(field.Address); i++) {
    items.push_back(SerializationParser::Serialize(type.At(field.Address, i)));
  }
  return items;
}

JsonValue WriteDictionary(Engine::Value field) {
  const auto& type = field.TypeAs<Engine::DictionaryType>();
  if (type.Key().Kind != ValueKind::Text) {
    throw SerializationError(Format("Dictionary<{0}, object> is not supported.", NameOf(type.Key())));
  }
  JsonValue::Object members;
  type.ForEach(field.Address, [&](Engine::Value key, Engine::Value value) {
    members[key.As<std::string>()] = SerializationParser::Serialize(value);
  });
  return members;
}

JsonValue WriteOther(Engine::Value field) {
  if (field.Type.Id() == typeid(DateTime)) return field.As<DateTime>().ToUnixMilliseconds();
  if (field.Type.Id() == typeid(TimeSpan)) return field.As<TimeSpan>().Ticks / 10'000;
  if (field.Type.Id() == typeid(Guid)) return field.As<Guid>().ToText();
  RejectType(field.Type);
}

}  // namespace

void SerializationParser::Deserialize(const JsonValue& json, Engine::Value field) {
  if (const auto converter = ConverterFactoryDatabase::ConverterFor(field.Type.Id())) {
    return converter->Read(json, field.Address);
  }
  if (json.IsNull()) return Empty(field);
  switch (field.Type.Kind) {
    case ValueKind::List:
      return ReadList(json, field);
    case ValueKind::Dictionary:
      return ReadDictionary(json, field);
    case ValueKind::Shared:
      return ReadShared(json, field);
    case ValueKind::Optional:
      return Deserialize(json, field.TypeAs<Engine::OptionalType>().Get(field.Address));
    case ValueKind::Record: {
      ReadingFields fields(json);
      return field.TypeAs<Engine::RecordType>().Describe(field.Address, fields);
    }
    default:
      if (!json.IsScalar()) RejectType(field.Type);
      return ReadScalar(json, field);
  }
}

void SerializationParser::FromJsonOverwrite(const JsonValue& map, Engine::Object& object) {
  ReadingFields fields(map);
  object.Describe(fields);
}

JsonValue SerializationParser::Serialize(Engine::Object& object) {
  WritingFields fields;
  object.Describe(fields);
  return std::move(fields.Written);
}

JsonValue SerializationParser::Serialize(Engine::Value field) {
  if (const auto converter = ConverterFactoryDatabase::ConverterFor(field.Type.Id())) {
    return converter->Write(field.Address);
  }
  switch (field.Type.Kind) {
    case ValueKind::Boolean:
      return field.As<bool>();
    case ValueKind::Integer:
      return field.TypeAs<Engine::IntegerType>().Get(field.Address);
    case ValueKind::Float:
      return field.As<float>();
    case ValueKind::Double:
      return field.As<double>();
    case ValueKind::Text:
      return field.As<std::string>().empty() ? JsonValue() : JsonValue(field.As<std::string>());
    case ValueKind::Enumeration:
      return WriteEnumeration(field);
    case ValueKind::List:
      return WriteList(field);
    case ValueKind::Dictionary:
      return WriteDictionary(field);
    case ValueKind::Optional: {
      const auto& type = field.TypeAs<Engine::OptionalType>();
      return type.HasValue(field.Address) ? Serialize(type.Get(field.Address)) : JsonValue();
    }
    case ValueKind::Shared: {
      Engine::Object* object = field.TypeAs<Engine::SharedType>().Get(field.Address);
      return object ? Serialize(*object) : JsonValue();
    }
    case ValueKind::Record: {
      WritingFields fields;
      field.TypeAs<Engine::RecordType>().Describe(field.Address, fields);
      return std::move(fields.Written);
    }
    default:
      return WriteOther(field);
  }
}

}  // namespace Orvex
