#include "net/protocol/session_json.h"

#include "net/protocol/game_server_map.h"

namespace OrvexNet {

using Orvex::JsonValue;

SessionValue FromJson(const JsonValue& json) {
  if (const auto* const members = json.As<JsonValue::Object>()) {
    const auto map = Engine::New<GameServerMap>();
    for (const auto& [key, value] : *members) (*map)[key] = FromJson(value);
    return map;
  }
  if (const auto* const items = json.As<JsonValue::Array>()) {
    SessionList list;
    for (const JsonValue& item : *items) list.push_back(FromJson(item));
    return list;
  }
  if (const auto* const flag = json.As<bool>()) return *flag;
  if (const auto* const number = json.As<int64_t>()) return *number;
  return json.IsNull() ? SessionValue() : SessionValue(json.ToText());
}

JsonValue ToJson(const SessionValue& value) {
  switch (value.Type()) {
    case DataType::Null:
      return nullptr;
    case DataType::Bool:
      return value.ToBoolean();
    case DataType::UtfString:
      return value.ToText();
    case DataType::Array: {
      JsonValue::Array items;
      for (const SessionValue& item : *value.ToList()) items.push_back(ToJson(item));
      return items;
    }
    case DataType::Object: {
      JsonValue::Object members;
      for (const auto& [key, member] : *value.ToMap()) members[key] = ToJson(member);
      return members;
    }
    default:
      return value.To<int64_t>();
  }
}

}  // namespace OrvexNet
