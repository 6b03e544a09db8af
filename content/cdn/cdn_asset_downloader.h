// Fetches single files from the content network, by a path relative to one address. Results come as the event
// OnAssetLoaded with the file's name, which each listener compares with the one it waits for. What the device has
// already is only confirmed by the network; what doesn't come is tried again. Main thread only.
#pragma once
#include <deque>
#include <map>
#include <set>

#include "core/singleton/component_singleton.h"

namespace Zal {

class CdnAssetDownloader : public ComponentSingleton<CdnAssetDownloader> {
 public:
  // What stands before each path. The start-up sets it once it knows its server.
  std::string CdnUrl;

  // A file that is on its way isn't asked for again.
  void LoadTextAsync(const std::string& url);  // gives an Engine::TextAsset
  // Gives an Engine::Sprite: at once, and the same one, as long as somebody shows it. Where memory isn't scarce, the latest
  // ones stay a while longer, for whoever comes back.
  void LoadTextureAsync(const std::string& url);

  // Whoever can't read what came says so: the next time, the network is asked for it, and not the device.
  void Forget(const std::string& url) const;

  // What follows the last slash.
  static std::string FileNameOf(const std::string& url) { return url.substr(url.rfind('/') + 1); }
  // A path as it was meant, when spaces were written around it, or slashes behind it.
  static std::string Tidy(std::string_view url);

 private:
  void OnCreated() override;
  void KeepAWhile(const Engine::Ptr<Engine::Object>& picture);
  using Reader = Engine::Ptr<Engine::Object> (*)(const std::string& fileName, const std::string& bytes);
  Engine::Routine Load(std::string url, Reader read);

  // By file name.
  std::set<std::string> _assetLoading;
  std::map<std::string, Engine::WeakPtr<Engine::Object>> _pictures;
  std::set<std::string> _missing;  // by the whole path
  std::deque<Engine::Ptr<Engine::Object>> _latest;
};

}  // namespace Zal
