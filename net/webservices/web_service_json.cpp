#include "net/webservices/web_service_json.h"

#include "base/values/text.h"
#include "engine/core/log.h"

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

// --- What is odd

namespace {
void LogOdd(const Engine::Error& error) {
  Engine::LogWarning("OrvexNet.WebServices",
                     std::string("A part of an answer can't be read, and is left out: ") + error.what());
}
}  // namespace

void AnswerJson::Read(const JsonValue& json, Engine::Value field) const {
  try {
    WebServiceJson::Read(json, field);
  } catch (const Engine::FormatError&) {
    const bool hasEntries = json.As<JsonValue::Array>() || json.As<JsonValue::Object>();
    const bool isList =
        field.Type.Kind == Engine::ValueKind::List || field.Type.Kind == Engine::ValueKind::Dictionary;
    if (!hasEntries || !isList) throw;
    WebServiceJson::Read(WithoutOdd(json, field), field);
  }
}

void AnswerJson::ReadMember(const JsonValue& json, Engine::Value field,
                            const Engine::FieldOptions& options) const {
  try {
    Read(json, field);
  } catch (const Engine::FormatError& error) {
    if (!options.IsOptional) throw;
    LogOdd(error);
  }
}

// Each entry is tried alone.
JsonValue AnswerJson::WithoutOdd(const JsonValue& json, Engine::Value field) const {
  const auto canBeRead = [&](const JsonValue& alone) {
    try {
      WebServiceJson::Read(alone, field);
      return true;
    } catch (const Engine::FormatError& error) {
      LogOdd(error);
      return false;
    }
  };
  if (const auto* const items = json.As<JsonValue::Array>()) {
    JsonValue::Array kept;
    for (const JsonValue& item : *items)
      if (canBeRead(JsonValue::Array{item})) kept.push_back(item);
    return kept;
  }
  JsonValue::Object kept;
  for (const auto& [name, member] : *json.As<JsonValue::Object>())
    if (canBeRead(JsonValue::Object{{name, member}})) kept[name] = member;
  return kept;
}

}  // namespace OrvexNet
