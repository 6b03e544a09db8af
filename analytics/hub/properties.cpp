#include "analytics/hub/properties.h"

#include <string_view>

#include "base/values/text.h"
#include "engine/core/log.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

namespace {

// Answers whether the value is of one of these types, and makes it a To if so.
template <class To, class... From>
bool ConvertFrom(std::any& value) {
  const auto convert = [&value]<class Type>(const Type* held) {
    if (held) value = To(*held);
    return held != nullptr;
  };
  return (convert(std::any_cast<From>(&value)) || ...);
}

template <class... Types>
std::optional<std::string> TextOfAny(const std::any& value) {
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
    text.emplace();
    for (const auto& element : *list) {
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
      std::vector<std::any> list;
      for (const auto& element : *value.ToList()) list.push_back(ToAny(element));
      return list;
    }
  }
  return {};
}

}  // namespace

std::any Normalized(std::any value) {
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
  if (const auto text = TextOfAny<std::string, bool, int32_t, int64_t, float, double>(value)) return *text;
  if (const auto list = TextOfList<std::any, std::string, int32_t, int64_t, float, double>(value))
    return *list;
  if (const auto* const properties = std::any_cast<Properties>(&value)) {
    std::string text;
    for (const auto& [name, property] : *properties) {
      text += (text.empty() ? "{" : ",{") + name + ":" + ConvertToString(property) + "}";
    }
    return text;
  }
  Engine::LogMistake(
      "ZAL.Analytics.Utilities",
      "Reports can't hold a " + Engine::ReadableTypeName(value.type().name()) + ": give its name or number.");
  return "";
}

}  // namespace Zal
