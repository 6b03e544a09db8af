#include "net/webservices/web_service_json.h"

#include "base/values/text.h"

namespace OrvexNet {

using Orvex::JsonValue;

namespace {

JsonValue WithoutNulls(const JsonValue& json) {
  if (const auto* members = json.As<JsonValue::Object>()) {
    JsonValue::Object kept;
    for (const auto& [name, member] : *members) {
      if (!member.IsNull()) kept[name] = WithoutNulls(member);
    }
    return kept;
  }
  if (const auto* items = json.As<JsonValue::Array>()) {
    JsonValue::Array kept;
    for (const JsonValue& item : *items) kept.push_back(WithoutNulls(item));
    return kept;
  }
  return json;
}

}  // namespace

const JsonValue* WebServiceJson::FindMember(const JsonValue& json, const std::string& name) const {
  if (const JsonValue* exact = json.Find(name)) return exact;
  const auto* members = json.As<JsonValue::Object>();
  if (!members) return nullptr;
  for (const auto& [other, member] : *members) {
    if (other.size() == name.size() && Orvex::EqualsIgnoringCase(other, name)) return &member;
  }
  return nullptr;
}

JsonValue::Object WebServiceJson::WriteBody(Engine::Object& body) const {
  return *WithoutNulls(WriteObject(body)).As<JsonValue::Object>();
}

}  // namespace OrvexNet
