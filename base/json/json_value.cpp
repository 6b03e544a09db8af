#include "base/json/json_value.h"

#include <cmath>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <simdjson.h>

#include "base/values/text.h"

namespace Orvex {

namespace {

JsonValue Read(simdjson::dom::element element) {
  using simdjson::dom::element_type;
  switch (element.type()) {
    case element_type::ARRAY: {
      const simdjson::dom::array array = element;
      JsonValue::Array items;
      for (const simdjson::dom::element item : array) items.push_back(Read(item));
      return items;
    }
    case element_type::OBJECT: {
      const simdjson::dom::object object = element;
      JsonValue::Object members;
      for (const simdjson::dom::key_value_pair member : object)
        members[std::string(member.key)] = Read(member.value);
      return members;
    }
    case element_type::INT64:
      return int64_t(element);
    case element_type::UINT64:  // beyond the signed range
      return double(uint64_t(element));
    case element_type::DOUBLE:
      return double(element);
    case element_type::STRING:
      return std::string(std::string_view(element));
    case element_type::BOOL:
      return bool(element);
    case element_type::NULL_VALUE:
      return nullptr;
  }
  return nullptr;
}

using Writer = rapidjson::Writer<rapidjson::StringBuffer>;

void Write(const JsonValue& value, Writer& writer) {
  if (const auto* text = value.As<std::string>()) {
    writer.String(text->data(), static_cast<rapidjson::SizeType>(text->size()));
  } else if (const auto* integer = value.As<int64_t>()) {
    writer.Int64(*integer);
  } else if (const auto* real = value.As<double>(); real && std::isfinite(*real)) {
    writer.Double(*real);
  } else if (const auto* flag = value.As<bool>()) {
    writer.Bool(*flag);
  } else if (const auto* items = value.As<JsonValue::Array>()) {
    writer.StartArray();
    for (const JsonValue& item : *items) Write(item, writer);
    writer.EndArray();
  } else if (const auto* members = value.As<JsonValue::Object>()) {
    writer.StartObject();
    for (const auto& [name, member] : *members) {
      writer.Key(name.data(), static_cast<rapidjson::SizeType>(name.size()));
      Write(member, writer);
    }
    writer.EndObject();
  } else {
    writer.Null();
  }
}

}  // namespace

JsonValue JsonValue::Parse(std::string_view text) {
  simdjson::dom::parser parser;
  simdjson::dom::element root;
  if (const auto error = parser.parse(text.data(), text.size()).get(root)) {
    throw Engine::FormatError(Format("The text is not JSON: {0}", simdjson::error_message(error)));
  }
  return Read(root);
}

std::string JsonValue::ToJson() const {
  rapidjson::StringBuffer buffer;
  Writer writer(buffer);
  Write(*this, writer);
  return {buffer.GetString(), buffer.GetSize()};
}

std::string JsonValue::ToText() const {
  if (IsNull()) return "";
  if (const auto* text = As<std::string>()) return *text;
  if (const auto* integer = As<int64_t>()) return Orvex::ToText(*integer);
  if (const auto* real = As<double>()) return Orvex::ToText(*real);
  if (const auto* flag = As<bool>()) return Orvex::ToText(*flag);
  return ToJson();
}

}  // namespace Orvex
