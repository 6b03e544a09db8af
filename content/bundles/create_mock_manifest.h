// Lists the content bundles in a folder on this device as the backend lists those for download, so that both
// are found alike. A JSON file beside the bundles names them:
//
//   {"Entries": {"arena.ab": {"Checksum": "0A1B…", "Metadata": "size=1024;tag=start"}}}
#pragma once
#include "base/content/server_manifest.h"

namespace Zal {

struct CreateMockManifest {
  // Reads default-Manifest.json, or manifest.json where there is none; an empty list without either. Throws
  // FormatError for a damaged one.
  static Orvex::ServerManifest Create(const std::string& sourceFolder);

 private:
  static void Read(std::string_view json, const std::string& sourceFolder, Orvex::ServerManifest& manifest);
};

}  // namespace Zal
