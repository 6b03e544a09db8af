#include "content/bundles/create_mock_manifest.h"

#include "base/json/json_value.h"
#include "base/support/hash_helper.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/files/file.h"

namespace Zal {
namespace {

using Orvex::JsonValue;

std::string TextIn(const JsonValue& entry, const std::string& name) {
  const JsonValue* const member = entry.Find(name);
  if (!member || !member->IsScalar()) throw Engine::FormatError("A bundle's " + name + " is missing.");
  return member->ToText();
}

std::map<std::string, std::string> ReadMetadata(const std::string& text) {
  std::map<std::string, std::string> metadata;
  for (const std::string& segment : Orvex::Split(text, ';')) {
    const std::vector<std::string> parts = Orvex::Split(segment, '=');
    if (parts.size() < 2 || !metadata.emplace(parts[0], parts[1]).second) {
      throw Engine::FormatError("\"" + text + "\" is no metadata of a bundle.");
    }
  }
  return metadata;
}

int64_t SizeIn(const std::map<std::string, std::string>& metadata) {
  const auto text = metadata.find("size");
  if (text == metadata.end()) return 0;
  if (const std::optional<int64_t> size = Orvex::ParseInteger(text->second)) return *size;
  throw Engine::FormatError("\"" + text->second + "\" is not the size of a bundle.");
}

}  // namespace

Orvex::ServerManifest CreateMockManifest::Create(const std::string& sourceFolder) {
  Orvex::ServerManifest manifest;
  for (const char* const name : {"default-Manifest.json", "manifest.json"}) {
    if (const auto json = Engine::ReadFileIfThere(sourceFolder + "/" + name)) {
      Read(*json, sourceFolder, manifest);
      break;
    }
  }
  return manifest;
}

void CreateMockManifest::Read(std::string_view json, const std::string& sourceFolder,
                              Orvex::ServerManifest& manifest) {
  const JsonValue document = JsonValue::Parse(json);
  const JsonValue* const entries = document.Find("Entries");
  const auto* const bundles = entries ? entries->As<JsonValue::Object>() : nullptr;
  if (!bundles) throw Engine::FormatError("The list of bundles has no entries.");
  for (const auto& [name, bundle] : *bundles) {
    Orvex::ServerManifestEntry entry;
    entry.Name = name;
    entry.URL = sourceFolder + "/" + name;
    entry.Metadata = ReadMetadata(TextIn(bundle, "Metadata"));
    entry.Hash = Orvex::HashHelper::ConvertFromString(TextIn(bundle, "Checksum"));
    entry.Size = SizeIn(entry.Metadata);
    entry.PlatformKey.clear();
    manifest.Assets.emplace(name, std::move(entry));
  }
}

}  // namespace Zal
