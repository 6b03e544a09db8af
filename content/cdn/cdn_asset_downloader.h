// Fetches single files from the content network, by a path relative to one address. Results come as the event
// OnAssetLoaded with the file's name, which each listener compares with the one it waits for. Main thread
// only.
#pragma once
#include <set>

#include "core/singleton/component_singleton.h"

namespace Zal {

class CdnAssetDownloader : public ComponentSingleton<CdnAssetDownloader> {
 public:
  // What stands before each path. The start-up sets it once it knows its server.
  std::string CdnUrl;

  // The result is an Engine::TextAsset. A file that is on its way isn't asked for again.
  void LoadTextAsync(const std::string& url);

  // What follows the last slash.
  static std::string FileNameOf(const std::string& url) { return url.substr(url.rfind('/') + 1); }

 private:
  Engine::Routine LoadText(std::string url);

  std::set<std::string> _assetLoading;  // by file name
};

}  // namespace Zal
