// The backend's list of the content files that a client may download.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/forward.h"

namespace Orvex {

struct ServerManifestEntry {
  std::string Name;
  std::string URL;
  std::map<std::string, std::string> Metadata;
  std::vector<uint8_t> Hash;
  int64_t Size = 0;
  std::string PlatformKey = "PCWIN32";
};

// Compares without regard to case.
struct FileNameOrder {
  bool operator()(const std::string& a, const std::string& b) const;
};

struct ServerManifest {
  // Throws InvalidOperation when it is no list, and FormatError for a text that is no JSON. An entry that can't be read is left
  // out, and so is the second one of a name.
  static ServerManifest Load(std::string_view json);
  static ServerManifest Deserialize(const JsonValue& document);

  // By file name.
  std::map<std::string, ServerManifestEntry, FileNameOrder> Assets;
};

struct MetadataHelper {
  // "key=value;key=value", where a backslash takes the next character as it is. "*" stands for nothing.
  static std::map<std::string, std::string> ConvertStringToUntyped(std::string_view metadata);
};

}  // namespace Orvex
