/*
 * Converts property values between the types that a std::any may hold and the text that reports
 * show. Reading a property tries the exact type first and otherwise goes through the same text
 * that ConvertToString gives. A std::any is found only by its precise type, so the type lists in
 * the templates decide what is understood.
 */
#include "analytics/hub/properties.h"

#include <string_view>
#include <utility>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/logging/log_handler.h"
#include "engine/core/log.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Analytics.Utilities");

// Answers whether the value is of one of these types, and makes it a To if so.
template <class To, class... From>
bool ConvertFrom(std::any& value) {
  // The copy is made before the assignment destroys what held points to.
  const auto convert = [&value]<class Type>(const Type* held) {
    if (held) value = To(*held);
    return held != nullptr;
  };
  // Stops at the first type that fits, so a converted value isn't converted again.
  return (convert(std::any_cast<From>(&value)) || ...);
}

template <class... Types>
std::optional<std::string> TextOfAny(const std::any& value) {
  // Stays without a value when no type fits, which callers can tell from an empty text.
  std::optional<std::string> text;
  const auto take = [&text](const auto* held) {
    if (held) text = Orvex::ToText(*held);
    return held != nullptr;
  };
  (take(std::any_cast<Types>(&value)) || ...);
  return text;
}

template <class... Types>
std::optional<std::string> TextOfList(const std::any& value) {
  std::optional<std::string> text;
  const auto take = [&text](const auto* list) {
    if (!list) return false;
    // Makes an empty list an empty text and not "no list", which ConvertToString would go on to
    // log as a mistake.
    text.emplace();
    for (const auto& element : *list) {
      // Compares addresses to find the first element. Asking whether the text is empty would lose
      // a comma when the first element is empty: "" and "a" give ",a".
      if (&element != &list->front()) *text += ",";
      *text += ConvertToString(element);
    }
    return true;
  };
  (take(std::any_cast<std::vector<Types>>(&value)) || ...);
  return text;
}

std::any ToAny(const OrvexNet::SessionValue& value) {
  using OrvexNet::DataType;
  switch (value.Type()) {
    case DataType::Null:
      return {};
    case DataType::Bool:
      return value.ToBoolean();
    case DataType::Byte:
    case DataType::Short:
    case DataType::Int:
      return value.To<int32_t>();
    case DataType::Long:
      return value.To<int64_t>();
    case DataType::UtfString:
      return value.ToText();
    case DataType::Object:
      return ToProperties(*value.ToMap());
    case DataType::Array: {
      // Stays a list of std::any even when all elements are of one type, so readers take the mixed
      // branch of GetObjectListProperty.
      std::vector<std::any> list;
      for (const auto& element : *value.ToList()) list.push_back(ToAny(element));
      return list;
    }
  }
  // Types without a case above end as no value, which is worded as an empty text.
  return {};
}

template <class T>
std::optional<T> Parse(const std::string& text) {
  if constexpr (std::is_same_v<T, std::string>) {
    return text;
  } else if constexpr (std::is_same_v<T, bool>) {
    // ConvertToString writes "True", so case must not matter. Other words, also "1", are no
    // boolean.
    const std::string word = Orvex::ToLower(text);
    return word == "true" ? std::optional(true) : word == "false" ? std::optional(false) : std::nullopt;
  } else if constexpr (std::is_integral_v<T>) {
    const auto number = Orvex::ParseInteger(text);
    // The range is checked before the cast, so a large number gives none and isn't cut off to a
    // wrong one.
    return number && std::in_range<T>(*number) ? std::optional(static_cast<T>(*number)) : std::nullopt;
  } else {
    const auto number = Orvex::ParseReal(text);
    return number ? std::optional(static_cast<T>(*number)) : std::nullopt;
  }
}

template <class T>
std::optional<T> As(const std::any& value, const std::string& name) {
  // The exact type is returned as it is, without a warning. This is also why "na" can be read as a
  // text.
  if (const T* const held = std::any_cast<T>(&value)) return *held;
  const std::string text = ConvertToString(value);
  // Missing values are expected and aren't worth a warning.
  if (!value.has_value() || text == NOT_AVAILABLE) return std::nullopt;
  // An int32_t of 5 read as int64_t becomes "5" and then 5 again; the log tells of the detour.
  const auto converted = Parse<T>(text);
  Logger.LogWarning(Orvex::Format("The property {0} is read as a {1}{2}, but holds a {3}.", name,
                                  Engine::ReadableTypeName(typeid(T).name()), converted ? "" : " in vain",
                                  Engine::ReadableTypeName(value.type().name())));
  return converted;
}

}  // namespace

template <class T>
std::optional<T> GetProperty(const Properties& properties, const std::string& name) {
  const std::any* const value = properties.Find(name);
  return value ? As<T>(*value, name) : std::nullopt;
}

template <class T>
std::optional<std::vector<T>> GetObjectListProperty(const Properties& properties, const std::string& name) {
  const std::any* const value = properties.Find(name);
  if (!value) return std::nullopt;
  // A list of exactly this type is copied whole, without looking at its elements.
  if (const auto* const same = std::any_cast<std::vector<T>>(value)) return *same;
  const auto* const mixed = std::any_cast<std::vector<std::any>>(value);
  if (!mixed) return std::nullopt;
  std::vector<T> list;
  // Keeps the length and the places: 1, "2" and "x" read as int64_t give 1, 2 and 0.
  for (const std::any& element : *mixed) list.push_back(As<T>(element, name).value_or(T{}));
  return list;
}

#define READ_PROPERTIES_AS(T)                                                      \
  template std::optional<T> GetProperty<T>(const Properties&, const std::string&); \
  template std::optional<std::vector<T>> GetObjectListProperty<T>(const Properties&, const std::string&);
// The templates are defined in this source, so other sources can link only the types named here. A
// new type needs a line of its own.
READ_PROPERTIES_AS(std::string)
READ_PROPERTIES_AS(bool)
READ_PROPERTIES_AS(int32_t)
READ_PROPERTIES_AS(int64_t)
READ_PROPERTIES_AS(float)
READ_PROPERTIES_AS(double)
#undef READ_PROPERTIES_AS

std::any Normalized(std::any value) {
  // At most one of these applies, and other types stay as they are. uint32_t needs 64 bits, since
  // 4000000000 doesn't fit in an int32_t. long long is listed because int64_t may be another type
  // of the same size.
  ConvertFrom<std::string, const char*, std::string_view>(value) ||
      ConvertFrom<int32_t, int8_t, uint8_t, int16_t, uint16_t>(value) ||
      ConvertFrom<int64_t, uint32_t, uint64_t, long long, unsigned long long>(value);
  return value;
}

Properties ToProperties(const OrvexNet::GameServerMap& map) {
  Properties properties;
  for (const auto& [name, value] : map) properties[name] = ToAny(value);
  return properties;
}

std::string ConvertToString(const std::any& value) {
  if (!value.has_value()) return "";
  // Small integers such as int8_t aren't among these, so they have to go through Normalized first.
  if (const auto text = TextOfAny<std::string, bool, int32_t, int64_t, float, double>(value)) return *text;
  if (const auto list = TextOfList<std::any, std::string, int32_t, int64_t, float, double>(value))
    return *list;
  if (const auto* const properties = std::any_cast<Properties>(&value)) {
    std::string text;
    for (const auto& [name, property] : *properties) {
      // An entry has at least its braces, so an empty text can only mean the first one.
      text += (text.empty() ? "{" : ",{") + name + ":" + ConvertToString(property) + "}";
    }
    return text;
  }
  // Reached by types that none of the lists name, such as an enumeration. The report goes on with
  // an empty text.
  Engine::LogMistake(
      "ZAL.Analytics.Utilities",
      "Reports can't hold a " + Engine::ReadableTypeName(value.type().name()) + ": give its name or number.");
  return "";
}

std::string TextOf(const Properties& properties, const std::string& name) {
  const std::any* const value = properties.Find(name);
  // Only a missing property is "na". One that is there without a value gives an empty text.
  return value ? ConvertToString(*value) : NOT_AVAILABLE;
}

}  // namespace Zal
