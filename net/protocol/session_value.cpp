#include "net/protocol/session_value.h"

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/core/error.h"
#include "net/protocol/game_server_map.h"

namespace OrvexNet {

namespace {

constexpr DataType TYPES[] = {DataType::Null,      DataType::Bool,  DataType::Byte,
                              DataType::Short,     DataType::Int,   DataType::Long,
                              DataType::UtfString, DataType::Array, DataType::Object};

[[noreturn]] void RefuseConversion(const char* wanted) {
  throw Engine::InvalidCast(std::string("A received value can't be converted to ") + wanted + ".");
}

}  // namespace

SessionValue::SessionValue(Engine::Ptr<SessionList> list) {
  if (list) _content = std::move(list);
}
SessionValue::SessionValue(Engine::Ptr<GameServerMap> map) {
  if (map) _content = std::move(map);
}
SessionValue::SessionValue(SessionList list) : _content(Engine::New<SessionList>(std::move(list))) {}

DataType SessionValue::Type() const { return TYPES[_content.index()]; }

bool SessionValue::ToBoolean() const {
  if (const bool* value = If<bool>()) return *value;
  if (const std::string* text = If<std::string>()) {
    const std::string_view word = Orvex::Trim(*text);
    if (Orvex::EqualsIgnoringCase(word, "true")) return true;
    if (Orvex::EqualsIgnoringCase(word, "false")) return false;
    throw Engine::FormatError("\"" + *text + "\" is no boolean.");
  }
  return ToInteger(std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max()) != 0;
}

int64_t SessionValue::ToInteger(int64_t least, int64_t most) const {
  int64_t number = 0;
  switch (Type()) {
    case DataType::Bool:
      number = *If<bool>();
      break;
    case DataType::Byte:
      number = *If<uint8_t>();
      break;
    case DataType::Short:
      number = *If<int16_t>();
      break;
    case DataType::Int:
      number = *If<int32_t>();
      break;
    case DataType::Long:
      number = *If<int64_t>();
      break;
    case DataType::UtfString: {
      const std::optional<int64_t> parsed = Orvex::ParseInteger(*If<std::string>());
      if (!parsed) throw Engine::FormatError("\"" + *If<std::string>() + "\" is no whole number.");
      number = *parsed;
      break;
    }
    default:
      RefuseConversion("a number");
  }
  if (number < least || number > most) {
    throw Engine::RangeError("The number " + std::to_string(number) + " doesn't fit its type.");
  }
  return number;
}

double SessionValue::ToReal() const {
  if (const std::string* text = If<std::string>()) {
    if (const std::optional<double> parsed = Orvex::ParseReal(*text)) return *parsed;
    throw Engine::FormatError("\"" + *text + "\" is no number.");
  }
  return double(ToInteger(std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max()));
}

std::string SessionValue::ToText() const {
  switch (Type()) {
    case DataType::Null:
      return "";
    case DataType::UtfString:
      return *If<std::string>();
    case DataType::Bool:
      return *If<bool>() ? "True" : "False";
    case DataType::Array:
    case DataType::Object:
      RefuseConversion("a text");
    default:
      return std::to_string(
          ToInteger(std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max()));
  }
}

Engine::Ptr<GameServerMap> SessionValue::ToMap() const {
  if (IsNull()) return nullptr;
  if (const auto* map = If<Engine::Ptr<GameServerMap>>()) return *map;
  RefuseConversion("a map");
}

Engine::Ptr<SessionList> SessionValue::ToList() const {
  if (IsNull()) return nullptr;
  if (const auto* list = If<Engine::Ptr<SessionList>>()) return *list;
  RefuseConversion("a list");
}

}  // namespace OrvexNet
