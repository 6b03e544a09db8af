#include "base/json/json_mapper.h"

#include <charconv>

#include "base/json/json_field.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/time.h"

namespace Orvex {

using Engine::ValueKind;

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

namespace {

// Ids of 64 bits without a sign may be too large for a JSON number, and travel as texts then.
bool IsLargeId(const Engine::IntegerType& type) { return !type.Signed && type.Size == sizeof(uint64_t); }
std::optional<int64_t> ToLargeId(const JsonValue& json) {
  const auto* const text = json.As<std::string>();
  if (!text) return ToWholeNumber(json);
  uint64_t id = 0;
  const auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), id);
  return error == std::errc() && end == text->data() + text->size() ? std::optional(static_cast<int64_t>(id))
                                                                    : std::nullopt;
}

std::string NameOf(const Engine::ValueType& type) { return Engine::ReadableTypeName(type.Id().name()); }

class ReadingFields : public Engine::Fields {
 public:
  // Without a value, every field is emptied.
  ReadingFields(const JsonMapper& mapper, const JsonValue* json) : _mapper(mapper), _json(json) {}

 private:
  void Visit(std::string_view name, Engine::Value field, const Engine::FieldOptions& options) override {
    if (!_json) return _mapper.Read(nullptr, field);
    if (const JsonValue* member = _mapper.FindMember(*_json, std::string(name)))
      _mapper.ReadMember(*member, field, options);
  }
  const JsonMapper& _mapper;
  const JsonValue* _json;
};

class WritingFields : public Engine::Fields {
 public:
  explicit WritingFields(const JsonMapper& mapper) : _mapper(mapper) {}
  JsonValue::Object Written;

 private:
  void Visit(std::string_view name, Engine::Value field, const Engine::FieldOptions&) override {
    Written[std::string(name)] = _mapper.Write(field);
  }
  const JsonMapper& _mapper;
};

}  // namespace

void JsonMapper::RejectType(const Engine::ValueType& type) {
  throw Engine::NotSupported(Format("Type '{0}' is not supported.", NameOf(type)));
}
void JsonMapper::RejectValue(const JsonValue& json, const Engine::ValueType& type) {
  throw Engine::FormatError(Format("\"{0}\" is no value of type '{1}'.", json.ToText(), NameOf(type)));
}

// --- Reading

void JsonMapper::Read(const JsonValue& json, Engine::Value field) const {
  if (json.IsNull()) return Empty(field);
  switch (field.Type.Kind) {
    case ValueKind::List:
      return ReadList(json, field);
    case ValueKind::Dictionary:
      return ReadDictionary(json, field);
    case ValueKind::Shared:
      return ReadShared(json, field);
    case ValueKind::Optional:
      return Read(json, field.TypeAs<Engine::OptionalType>().Get(field.Address));
    case ValueKind::Record: {
      if (!json.As<JsonValue::Object>()) RejectValue(json, field.Type);
      ReadingFields fields(*this, &json);
      return field.TypeAs<Engine::RecordType>().Describe(field.Address, fields);
    }
    case ValueKind::Other:
      return ReadOther(json, field);
    default:
      if (!json.IsScalar()) RejectValue(json, field.Type);
      return ReadScalar(json, field);
  }
}

void JsonMapper::ReadObject(const JsonValue& json, Engine::Object& object) const {
  if (!json.As<JsonValue::Object>())
    throw Engine::FormatError(Format("\"{0}\" is no JSON object.", json.ToText()));
  ReadingFields fields(*this, &json);
  object.Describe(fields);
}

void JsonMapper::ReadScalar(const JsonValue& json, Engine::Value field) const {
  const auto store = [&]<class T>(const auto& number, T& place) {
    if (!number) RejectValue(json, field.Type);
    place = static_cast<T>(*number);
  };
  switch (field.Type.Kind) {
    case ValueKind::Boolean:
      return store(ToBoolean(json), field.As<bool>());
    case ValueKind::Integer: {
      const auto& type = field.TypeAs<Engine::IntegerType>();
      const std::optional<int64_t> number = IsLargeId(type) ? ToLargeId(json) : ToWholeNumber(json);
      if (!number || !type.Set(field.Address, *number)) RejectValue(json, field.Type);
      return;
    }
    case ValueKind::Float:
      return store(ToRealNumber(json), field.As<float>());
    case ValueKind::Double:
      return store(ToRealNumber(json), field.As<double>());
    case ValueKind::Text:
      field.As<std::string>() = json.ToText();
      return;
    case ValueKind::Enumeration:
      return ReadEnumeration(json, field);
    default:
      RejectType(field.Type);
  }
}

void JsonMapper::ReadEnumeration(const JsonValue& json, Engine::Value field) const {
  const auto& type = field.TypeAs<Engine::EnumerationType>();
  const std::string name = json.ToText();
  for (const Engine::EnumerationName& member : type.Names()) {
    if (member.Name == name) return void(type.Set(field.Address, member.Number));
  }
  const std::optional<int64_t> number = ToWholeNumber(json);
  if (!number || !type.Set(field.Address, *number)) RejectValue(json, field.Type);
}

void JsonMapper::ReadList(const JsonValue& json, Engine::Value field) const {
  const auto* items = json.As<JsonValue::Array>();
  if (!items) RejectValue(json, field.Type);
  const auto& type = field.TypeAs<Engine::ListType>();
  type.Clear(field.Address);
  size_t place = type.Append(field.Address, items->size());
  for (const JsonValue& item : *items) Read(item, type.At(field.Address, place++));
}

void JsonMapper::ReadDictionary(const JsonValue& json, Engine::Value field) const {
  const auto* members = json.As<JsonValue::Object>();
  if (!members) RejectValue(json, field.Type);
  const auto& type = field.TypeAs<Engine::DictionaryType>();
  type.Clear(field.Address);
  for (const auto& [name, member] : *members) {
    Read(member, type.Insert(field.Address, [&, &name = name](Engine::Value key) { Read(name, key); }));
  }
}

void JsonMapper::ReadShared(const JsonValue& json, Engine::Value field) const {
  const auto& type = field.TypeAs<Engine::SharedType>();
  const Engine::Ptr<Engine::Object> object = type.New();
  if (!object) RejectType(field.Type);
  ReadObject(json, *object);
  type.Set(field.Address, object);
}

void JsonMapper::ReadOther(const JsonValue& json, Engine::Value field) const {
  if (field.Type.Id() == typeid(DateTime)) {
    const std::optional<DateTime> date = json.IsNull() ? DateTime() : DateTime::Parse(json.ToText());
    if (!date) RejectValue(json, field.Type);
    field.As<DateTime>() = *date;
  } else if (field.Type.Id() == typeid(JsonValue)) {
    field.As<JsonValue>() = json;
  } else {
    RejectType(field.Type);
  }
}

void JsonMapper::Empty(Engine::Value field) const {
  switch (field.Type.Kind) {
    case ValueKind::Boolean:
    case ValueKind::Integer:
    case ValueKind::Float:
    case ValueKind::Double:
      return ReadScalar(0, field);
    case ValueKind::Enumeration:
      return void(field.TypeAs<Engine::EnumerationType>().Set(field.Address, 0));
    case ValueKind::Text:
      return field.As<std::string>().clear();
    case ValueKind::List:
      return field.TypeAs<Engine::ListType>().Clear(field.Address);
    case ValueKind::Dictionary:
      return field.TypeAs<Engine::DictionaryType>().Clear(field.Address);
    case ValueKind::Optional:
      return field.TypeAs<Engine::OptionalType>().Reset(field.Address);
    case ValueKind::Shared:
      return void(field.TypeAs<Engine::SharedType>().Set(field.Address, nullptr));
    case ValueKind::Record: {
      ReadingFields fields(*this, nullptr);
      return field.TypeAs<Engine::RecordType>().Describe(field.Address, fields);
    }
    default:
      return ReadOther(nullptr, field);
  }
}

// --- Writing

JsonValue JsonMapper::Write(Engine::Value field) const {
  switch (field.Type.Kind) {
    case ValueKind::Boolean:
      return field.As<bool>();
    case ValueKind::Integer: {
      const auto& type = field.TypeAs<Engine::IntegerType>();
      const int64_t number = type.Get(field.Address);
      return IsLargeId(type) && number < 0 ? JsonValue(std::to_string(static_cast<uint64_t>(number)))
                                           : number;
    }
    case ValueKind::Float:
      return field.As<float>();
    case ValueKind::Double:
      return field.As<double>();
    case ValueKind::Text:
      return WriteText(field.As<std::string>());
    case ValueKind::Enumeration:
      return WriteEnumeration(field);
    case ValueKind::List:
      return WriteList(field);
    case ValueKind::Dictionary:
      return WriteDictionary(field);
    case ValueKind::Optional: {
      const auto& type = field.TypeAs<Engine::OptionalType>();
      return type.HasValue(field.Address) ? Write(type.Get(field.Address)) : JsonValue();
    }
    case ValueKind::Shared: {
      Engine::Object* object = field.TypeAs<Engine::SharedType>().Get(field.Address);
      return object ? WriteObject(*object) : JsonValue();
    }
    case ValueKind::Record: {
      WritingFields fields(*this);
      field.TypeAs<Engine::RecordType>().Describe(field.Address, fields);
      return std::move(fields.Written);
    }
    default:
      return WriteOther(field);
  }
}

JsonValue JsonMapper::WriteObject(Engine::Object& object) const {
  WritingFields fields(*this);
  object.Describe(fields);
  return std::move(fields.Written);
}

JsonValue JsonMapper::WriteEnumeration(Engine::Value field) const {
  const auto& type = field.TypeAs<Engine::EnumerationType>();
  const int64_t number = type.Get(field.Address);
  for (const Engine::EnumerationName& member : type.Names()) {
    if (member.Number == number) return std::string(member.Name);
  }
  return number;
}

JsonValue JsonMapper::WriteList(Engine::Value field) const {
  const auto& type = field.TypeAs<Engine::ListType>();
  JsonValue::Array items;
  for (size_t i = 0; i < type.Count(field.Address); i++) items.push_back(Write(type.At(field.Address, i)));
  return items;
}

JsonValue JsonMapper::WriteDictionary(Engine::Value field) const {
  JsonValue::Object members;
  field.TypeAs<Engine::DictionaryType>().ForEach(field.Address, [&](Engine::Value key, Engine::Value value) {
    members[Write(key).ToText()] = Write(value);
  });
  return members;
}

JsonValue JsonMapper::WriteOther(Engine::Value field) const {
  if (field.Type.Id() == typeid(JsonValue)) return field.As<JsonValue>();
  if (field.Type.Id() != typeid(DateTime)) RejectType(field.Type);
  const DateTime& given = field.As<DateTime>();
  const DateTime date = given.Kind() == DateKind::Local ? given.ToUniversal() : given;
  return Format("{0}.{1:D7}{2}", date.ToText("yyyy-MM-ddTHH:mm:ss"),
                date.Ticks() % TimeSpan::TICKS_PER_SECOND, date.Kind() == DateKind::Utc ? "Z" : "");
}

}  // namespace Orvex
