#include "devtools/options/type_helper.h"

#include "base/support/guid.h"
#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/core/error.h"
#include "engine/fields/fields.h"

namespace Orvex {

using Engine::Value;
using Engine::ValueKind;

namespace {

[[noreturn]] void Refuse(const Engine::ValueType& type) {
  throw Engine::NotSupported(
      Format("Type '{0}' is not supported.", Engine::ReadableTypeName(type.Id().name())));
}

JsonValue SerializeInteger(Value value) {
  const auto& type = value.TypeAs<Engine::IntegerType>();
  if (!type.Signed) Refuse(type);
  return type.Get(value.Address);
}

JsonValue SerializeEnumeration(Value value) {
  const auto& type = value.TypeAs<Engine::EnumerationType>();
  const int64_t number = type.Get(value.Address);
  for (const auto& [named, name] : type.Names())
    if (named == number) return std::string(name);
  return number;
}

// "{x:15000000,y:20000000}"
JsonValue SerializeVector(Value value) {
  const auto& type = value.TypeAs<Engine::VectorType>();
  std::vector<std::string> parts;
  for (size_t i = 0; i < type.Names.size(); i++) {
    const int64_t component = TypeHelper::ToLongFloating(type.Components(value.Address)[i]);
    parts.push_back(type.Names[i] + (":" + std::to_string(component)));
  }
  return "{" + Join(parts, ",") + "}";
}

JsonValue SerializeList(Value value) {
  const auto& type = value.TypeAs<Engine::ListType>();
  JsonValue::Array items;
  for (size_t i = 0; i < type.Count(value.Address); i++)
    items.push_back(TypeHelper::Serialize(type.At(value.Address, i)));
  return items;
}

JsonValue SerializeDictionary(Value value) {
  JsonValue::Object members;
  value.TypeAs<Engine::DictionaryType>().ForEach(value.Address, [&](Value key, Value element) {
    if (key.Type.Kind != ValueKind::Text)
      throw Engine::NotSupported(Format("Dictionary<{0}, object> is not supported.",
                                        Engine::ReadableTypeName(key.Type.Id().name())));
    members[key.As<std::string>()] = TypeHelper::Serialize(element);
  });
  return members;
}

JsonValue SerializeOther(Value value) {
  if (value.Type.Id() == typeid(Guid)) return value.As<Guid>().ToText();
  if (value.Type.Id() != typeid(DateTime)) Refuse(value.Type);
  const TimeSpan since = value.As<DateTime>().ToUniversal() - DateTime::FromUnixMilliseconds(0);
  return since.Ticks / TimeSpan::FromMilliseconds(1).Ticks;
}

}  // namespace

JsonValue TypeHelper::Serialize(Value value) {
  switch (value.Type.Kind) {
    case ValueKind::Boolean:
      return value.As<bool>();
    case ValueKind::Integer:
      return SerializeInteger(value);
    case ValueKind::Enumeration:
      return SerializeEnumeration(value);
    case ValueKind::Float:
      return ToLongFloating(value.As<float>());
    case ValueKind::Double:
      return ToLongFloating(value.As<double>());
    case ValueKind::Text:
      return value.As<std::string>();
    case ValueKind::Vector:
      return SerializeVector(value);
    case ValueKind::List:
      return SerializeList(value);
    case ValueKind::Dictionary:
      return SerializeDictionary(value);
    case ValueKind::Optional: {
      const auto& type = value.TypeAs<Engine::OptionalType>();
      return type.HasValue(value.Address) ? Serialize(type.Get(value.Address)) : JsonValue("null");
    }
    default:
      return SerializeOther(value);
  }
}

// Backslashes count as themselves, unless a quotation mark follows them.
std::string ToLiteral(std::string_view text) {
  if (text.empty()) return "\"\"";
  const std::string quote = text.find(' ') == text.npos ? "" : "\"";
  std::string literal = quote;
  size_t backslashes = 0;
  for (const char character : text) {
    if (character == '"') literal.append(backslashes + 1, '\\');
    backslashes = character == '\\' ? backslashes + 1 : 0;
    literal += character;
  }
  if (!quote.empty()) literal.append(backslashes, '\\');
  return literal + quote;
}

}  // namespace Orvex
