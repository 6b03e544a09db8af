#include "devtools/options/type_helper.h"

#include "base/support/guid.h"
#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "engine/fields/fields.h"
#include "engine/math/vector.h"

namespace Orvex {

using Engine::Value;
using Engine::ValueKind;

namespace {

[[noreturn]] void Refuse(const Engine::ValueType& type) {
  throw Engine::NotSupported(
      Format("Type '{0}' is not supported.", Engine::ReadableTypeName(type.Id().name())));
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
  if (!TypeHelper::IsCommonType(value.Type)) Refuse(value.Type);
  if (value.Type.Id() == typeid(Guid)) return value.As<Guid>().ToText();
  const TimeSpan since = value.As<DateTime>().ToUniversal() - DateTime::FromUnixMilliseconds(0);
  return since.Ticks / TimeSpan::FromMilliseconds(1).Ticks;
}

template <class T>
T Expect(const JsonValue& option) {
  const T* const value = option.As<T>();
  if (!value) throw Engine::FormatError("The option holds another kind of value: " + option.ToJson());
  return *value;
}

}  // namespace

// --- Types

const Engine::ValueType* TypeHelper::GetType(std::string_view name) {
  using Engine::TypeOf;
  const std::pair<std::string_view, const Engine::ValueType&> types[] = {
      {"byte", TypeOf<int8_t>()},
      {"short", TypeOf<int16_t>()},
      {"int", TypeOf<int32_t>()},
      {"long", TypeOf<int64_t>()},
      {"float", TypeOf<float>()},
      {"double", TypeOf<double>()},
      {"string", TypeOf<std::string>()},
      {"bool", TypeOf<bool>()},
      {"datetime", TypeOf<DateTime>()},
      {"vector2", TypeOf<Engine::Vector2>()},
      {"vector3", TypeOf<Engine::Vector3>()},
      {"vector4", TypeOf<Engine::Vector4>()},
      {"color", TypeOf<Engine::Colour>()}};
  const std::string wanted = ToLower(name);
  for (const auto& [known, type] : types)
    if (known == wanted) return &type;
  return nullptr;
}

bool TypeHelper::IsPrimitiveType(const Engine::ValueType& type) {
  const ValueKind kind = type.Kind;
  if (kind == ValueKind::Integer) return static_cast<const Engine::IntegerType&>(type).Signed;
  return kind == ValueKind::Boolean || kind == ValueKind::Float || kind == ValueKind::Double ||
         kind == ValueKind::Text;
}
bool TypeHelper::IsCommonType(const Engine::ValueType& type) {
  return type.Id() == typeid(DateTime) || type.Id() == typeid(Guid);
}
bool TypeHelper::IsEngineBasicType(const Engine::ValueType& type) { return type.Kind == ValueKind::Vector; }

// --- Values

JsonValue TypeHelper::PrimitiveTo(Value value) {
  switch (value.Type.Kind) {
    case ValueKind::Boolean:
      return value.As<bool>();
    case ValueKind::Integer:
      return value.TypeAs<Engine::IntegerType>().Get(value.Address);
    case ValueKind::Float:
      return ToLongFloating(value.As<float>());
    case ValueKind::Double:
      return ToLongFloating(value.As<double>());
    case ValueKind::Text:
      return value.As<std::string>();
    default:
      Refuse(value.Type);
  }
}

void TypeHelper::PrimitiveFrom(const JsonValue& option, Value value) {
  switch (value.Type.Kind) {
    case ValueKind::Boolean:
      return void(value.As<bool>() = Expect<bool>(option));
    case ValueKind::Integer:
      if (!value.TypeAs<Engine::IntegerType>().Set(value.Address, Expect<int64_t>(option)))
        throw Engine::FormatError("The option is too large a number: " + option.ToJson());
      return;
    case ValueKind::Float:
      return void(value.As<float>() = FromLongFloating<float>(Expect<int64_t>(option)));
    case ValueKind::Double:
      return void(value.As<double>() = FromLongFloating<double>(Expect<int64_t>(option)));
    case ValueKind::Text:
      return void(value.As<std::string>() = Expect<std::string>(option));
    default:
      Refuse(value.Type);
  }
}

JsonValue TypeHelper::Serialize(Value value) {
  if (IsPrimitiveType(value.Type)) return PrimitiveTo(value);
  if (IsEngineBasicType(value.Type)) return SerializeVector(value);
  switch (value.Type.Kind) {
    case ValueKind::Enumeration:
      return SerializeEnumeration(value);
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
  const std::string quote = Engine::Contains(text, ' ') ? "\"" : "";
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
