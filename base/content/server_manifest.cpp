#include "base/content/server_manifest.h"

#include "base/json/json_value.h"
#include "base/support/hash_helper.h"
#include "base/values/numbers.h"
#include "engine/core/log.h"

namespace Orvex {

namespace {

std::string MemberOf(const JsonValue& item, const std::string& name, const std::string& whenMissing = "") {
  const JsonValue* member = item.Find(name);
  if (!member) return whenMissing;
  if (!member->IsScalar()) throw Engine::InvalidOperation("Expected JSON value in object.");
  const std::string* text = member->As<std::string>();
  if (!text) throw Engine::InvalidOperation("Expected JSON value to be a string.");
  return *text;
}

int64_t ToSize(const std::string& text) {
  const std::optional<int64_t> size = ParseInteger(text);
  if (!size) throw Engine::FormatError(Format("\"{0}\" is not the size of a file.", text));
  return *size;
}

ServerManifestEntry ToEntry(const JsonValue& item) {
  if (!item.As<JsonValue::Object>()) throw Engine::InvalidOperation("Expected JSON object in array.");
  ServerManifestEntry entry;
  entry.Name = MemberOf(item, "filename");
  entry.URL = MemberOf(item, "url");
  entry.Metadata = MetadataHelper::ConvertStringToUntyped(MemberOf(item, "metadata"));
  entry.Hash = HashHelper::ConvertFromString(MemberOf(item, "checksum"));
  entry.Size = ToSize(MemberOf(item, "size", "0"));
  entry.PlatformKey = MemberOf(item, "platform_key", entry.PlatformKey);
  return entry;
}

}  // namespace

bool FileNameOrder::operator()(const std::string& a, const std::string& b) const {
  return ToLower(a) < ToLower(b);
}

ServerManifest ServerManifest::Load(std::string_view json) {
  if (json.starts_with("\xEF\xBB\xBF")) json.remove_prefix(3);
  return Deserialize(JsonValue::Parse(json));
}

ServerManifest ServerManifest::Deserialize(const JsonValue& document) {
  const JsonValue::Array* items = document.As<JsonValue::Array>();
  if (!items) throw Engine::InvalidOperation("Root JSON item should be an array.");
  ServerManifest manifest;
  for (const JsonValue& item : *items) {
    try {
      ServerManifestEntry entry = ToEntry(item);
      const std::string name = entry.Name;
      if (manifest.Assets.emplace(name, std::move(entry)).second) continue;
      throw Engine::ArgumentError(Format("The manifest lists \"{0}\" twice.", name));
    } catch (const Engine::Error& error) {
      Engine::LogWarning("Orvex.Assets", std::string("A content file is left out: ") + error.what());
    }
  }
  return manifest;
}

std::map<std::string, std::string> MetadataHelper::ConvertStringToUntyped(std::string_view metadata) {
  std::map<std::string, std::string> pairs;
  if (metadata == "*") return pairs;
  std::string key, value;
  std::string* current = &key;
  const auto closePair = [&] {
    if (!key.empty()) pairs[key] = value;
    key.clear();
    value.clear();
    current = &key;
  };
  for (size_t i = 0; i < metadata.size(); i++) {
    if (metadata[i] == '\\') {
      if (++i < metadata.size()) *current += metadata[i];
    } else if (metadata[i] == ';') {
      closePair();
    } else if (metadata[i] == '=' && current == &key) {
      current = &value;
    } else {
      *current += metadata[i];
    }
  }
  closePair();
  return pairs;
}

}  // namespace Orvex
