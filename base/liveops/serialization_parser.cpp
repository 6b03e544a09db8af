#include "base/liveops/serialization_parser.h"

#include "base/json/json_mapper.h"
#include "base/liveops/converters.h"
#include "base/support/guid.h"
#include "base/values/text.h"
#include "base/values/time.h"

namespace Orvex {

namespace {

std::string NameOf(const Engine::ValueType& type) { return Engine::ReadableTypeName(type.Id().name()); }

// Live-ops content's own ways within the usual JSON of records.
class LiveOpsMapper : public JsonMapper {
 public:
  void Read(const JsonValue& json, Engine::Value field) const override {
    if (const auto converter = ConverterFactoryDatabase::ConverterFor(field.Type.Id()))
      return converter->Read(json, field.Address);
    CheckKeys(field);
    // Where the planning tool has left a text or a number for an object, that has its usual values.
    const bool isObject =
        field.Type.Kind == Engine::ValueKind::Record || field.Type.Kind == Engine::ValueKind::Shared;
    const bool fits = !isObject || json.IsNull() || json.As<JsonValue::Object>();
    JsonMapper::Read(fits ? json : JsonValue(JsonValue::Object()), field);
  }
  // Events that need an object have an empty one from the beginning, and none takes it away.
  void ReadMember(const JsonValue& json, Engine::Value field,
                  const Engine::FieldOptions& options) const override {
    if (!json.IsNull() || field.Type.Kind != Engine::ValueKind::Shared)
      JsonMapper::ReadMember(json, field, options);
  }
  // The planning tool may have wrapped an object within another one.
  const JsonValue* FindMember(const JsonValue& json, const std::string& name) const override {
    const JsonValue* const wrapped = json.Find("Parameters");
    return (wrapped ? *wrapped : json).Find(name);
  }
  JsonValue Write(Engine::Value field) const override {
    if (const auto converter = ConverterFactoryDatabase::ConverterFor(field.Type.Id()))
      return converter->Write(field.Address);
    CheckKeys(field);
    return JsonMapper::Write(field);
  }

 protected:
  void ReadEnumeration(const JsonValue& json, Engine::Value field) const override;
  JsonValue WriteEnumeration(Engine::Value field) const override;
  JsonValue WriteText(const std::string& text) const override {
    return text.empty() ? JsonValue() : JsonValue(text);
  }
  void ReadOther(const JsonValue& json, Engine::Value field) const override;
  JsonValue WriteOther(Engine::Value field) const override;

 private:
  static void CheckKeys(Engine::Value field) {
    if (field.Type.Kind != Engine::ValueKind::Dictionary) return;
    const Engine::ValueType& key = field.TypeAs<Engine::DictionaryType>().Key();
    if (key.Kind != Engine::ValueKind::Text)
      throw SerializationError(Format("Dictionary<{0}, object> is not supported.", NameOf(key)));
  }
};

void LiveOpsMapper::ReadEnumeration(const JsonValue& json, Engine::Value field) const {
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

JsonValue LiveOpsMapper::WriteEnumeration(Engine::Value field) const {
  JsonValue name = JsonMapper::WriteEnumeration(field);
  if (name.As<std::string>()) return name;
  throw SerializationError(Format("There is no FieldAttribute attached to value {0} in enum {1}",
                                  name.ToText(), NameOf(field.Type)));
}

int64_t ToMilliseconds(const JsonValue& json, int64_t least, int64_t most) {
  const std::optional<int64_t> milliseconds = json.IsNull() ? 0 : ToWholeNumber(json);
  if (milliseconds && *milliseconds >= least && *milliseconds <= most) return *milliseconds;
  throw Engine::FormatError(Format("\"{0}\" is no time in milliseconds.", json.ToText()));
}

void LiveOpsMapper::ReadOther(const JsonValue& json, Engine::Value field) const {
  constexpr int64_t FIRST_DATE = -62'135'596'800'000, LAST_DATE = 253'402'300'799'999;
  constexpr int64_t LONGEST_SPAN = INT64_MAX / 10'000;
  if (field.Type.Id() == typeid(DateTime)) {
    field.As<DateTime>() = json.IsNull()
                               ? DateTime()
                               : DateTime::FromUnixMilliseconds(ToMilliseconds(json, FIRST_DATE, LAST_DATE));
  } else if (field.Type.Id() == typeid(TimeSpan)) {
    field.As<TimeSpan>() = TimeSpan::FromMilliseconds(ToMilliseconds(json, -LONGEST_SPAN, LONGEST_SPAN));
  } else if (field.Type.Id() == typeid(Guid)) {
    const std::optional<Guid> guid = json.IsNull() ? Guid() : Guid::Parse(json.ToText());
    if (!guid) RejectValue(json, field.Type);
    field.As<Guid>() = *guid;
  } else {
    RejectType(field.Type);
  }
}

JsonValue LiveOpsMapper::WriteOther(Engine::Value field) const {
  if (field.Type.Id() == typeid(DateTime)) return field.As<DateTime>().ToUnixMilliseconds();
  if (field.Type.Id() == typeid(TimeSpan)) return field.As<TimeSpan>().Ticks / 10'000;
  if (field.Type.Id() == typeid(Guid)) return field.As<Guid>().ToText();
  RejectType(field.Type);
}

}  // namespace

void SerializationParser::Deserialize(const JsonValue& json, Engine::Value field) {
  LiveOpsMapper().Read(json, field);
}

void SerializationParser::FromJsonOverwrite(const JsonValue& map, Engine::Object& object) {
  LiveOpsMapper().ReadObject(map, object);
}

JsonValue SerializationParser::Serialize(Engine::Object& object) {
  return LiveOpsMapper().WriteObject(object);
}

JsonValue SerializationParser::Serialize(Engine::Value field) { return LiveOpsMapper().Write(field); }

}  // namespace Orvex
