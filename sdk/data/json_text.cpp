#include "sdk/data/json_text.h"

#include <map>
#include <re2/re2.h>

#include "base/json/indented_json.h"
#include "base/support/hash_helper.h"
#include "base/values/text.h"

namespace Kestova {

using Orvex::JsonValue;

namespace {

JsonValue Sorted(const JsonValue& value) {
  if (const auto* const list = value.As<JsonValue::Array>()) {
    JsonValue::Array sorted;
    for (const JsonValue& item : *list) sorted.push_back(Sorted(item));
    return sorted;
  }
  const auto* const object = value.As<JsonValue::Object>();
  if (!object) return value;
  const std::map<std::string, JsonValue> members(object->begin(), object->end());
  JsonValue::Object sorted;
  for (const auto& [name, member] : members) sorted[name] = Sorted(member);
  return sorted;
}

}  // namespace

JsonValue JSON::LaxParse(std::string text) {
  static const RE2 bareName(R"(\b(\w+):)");
  // Cannot stand in JSON.
  constexpr std::string_view COLON = "\x01";
  text = Orvex::Replace(text, "::", COLON);
  RE2::GlobalReplace(&text, bareName, R"("\1":)");
  return JsonValue::Parse(Orvex::Replace(Orvex::Replace(text, COLON, ":"), "'", "\""));
}

std::string JSON::StringifyWithOrder(const JsonValue& value, bool isIndented) {
  const std::string json = Sorted(value).ToJson();
  return isIndented ? Orvex::IndentJson(json) : json;
}

std::string JSON::Md5(const JsonValue& value) {
  return Orvex::HashHelper::ConvertToString(
      Orvex::HashWriter::DigestOf(Orvex::DigestKind::Md5, StringifyWithOrder(value)));
}

}  // namespace Kestova
