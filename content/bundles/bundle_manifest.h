// Knows which content bundles there are, what they need, and where each one lies: in the package, on the
// device since it was downloaded, or on the content network. The server's list says so; a bundle that it
// lacks lies in the package's folder "bundles", or is made there (Engine::Bundles::MakesMissingFiles). Main
// thread only.
#pragma once
#include <optional>

#include "base/content/server_manifest.h"
#include "engine/assets/bundles.h"

namespace Zal {

class BundleManifest {
 public:
  using Names = std::vector<std::string>;

  // Takes over the list that came with a login. Bundles that the package carries in the same version are read
  // from there, unless the list says "remoteBundle".
  void Use(Orvex::ServerManifest manifest);
  // Whether a login has brought a list.
  bool IsManifestFetched() const { return _manifest.has_value(); }
  // None for a bundle that isn't listed.
  const Orvex::ServerManifestEntry* TryGetManifestEntry(const std::string& bundleName) const;

  // The bundle itself, then those that the list names with it.
  Names GetFullBundleDependencies(const std::string& bundleName) const;
  Names GetAllAssetBundlesName() const;
  // What is downloaded ahead: all but what belongs to single creatures, to battles and to developers, and the fonts.
  Names GetBundlesToLoadAtBootstrap() const;

  // In bytes, without those that an unfinished download has brought; 0 for what isn't listed.
  int64_t GetAssetBundleSize(const std::string& bundleName) const;
  // Whether it can be loaded without the network.
  bool IsBundleCachedOrLocal(const std::string& bundleName) const;
  // The bytes that these bundles, with all that they need, have yet to download. Adds the names of those that
  // do.
  int64_t GetBundlesTotalDownloadSize(const Names& bundles, Names* missing = nullptr) const;

  // From the package or the device. A missing one that isn't made ends the load with an error.
  Engine::Load<Engine::LoadedBundle> Load(const std::string& bundleName) const;
  // Has the device keep it. One that isn't listed any more is loaded from the package.
  Engine::Load<Engine::LoadedBundle> Download(const std::string& bundleName) const;
  // Deletes what was downloaded and is listed no more, or in another version.
  void CleanupCachedAssetBundles() const;

 private:
  std::optional<Orvex::ServerManifest> _manifest;
};

}  // namespace Zal
