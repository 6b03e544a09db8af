// Gives the game its content: bundles by their name, and the assets in them. Bundles come from the package's
// folder "bundles", are loaded when they are first needed, and stay. Main thread only.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <set>

#include "core/singleton/component_singleton.h"
#include "data/framework/asset_identifier.h"
#include "engine/assets/bundles.h"

namespace Zal {

// A load that is under way.
struct BundleOperation {
  std::string Name;
  float Progress = 0;     // from 0 to 1
  int64_t SizeBytes = 0;  // 0 while it isn't known
  int64_t DownloadedBytes = 0;
};

class AssetBundleManager : public ComponentSingleton<AssetBundleManager> {
 public:
  using OnBundleLoaded = std::function<void(bool success, const std::string& bundleName)>;
  // Without an asset when it failed. The asset's name is the one within its bundle.
  using OnAssetLoaded = std::function<void(const Engine::Asset& asset, const std::string& assetName)>;

  // Calls back at once for a bundle that is there. One that failed is tried anew when it is next asked for.
  void LoadBundleAsync(const std::string& bundleName, OnBundleLoaded callback);
  // Whether it could be loaded without a download.
  bool IsBundleDownloaded(const std::string& bundleName) const;
  // Ends these bundles with their assets. They load anew when they are next asked for.
  void DeselectBundles(const std::set<std::string>& bundleNames);
  // None until it is loaded.
  Engine::Ptr<Engine::Bundle> GetManagedBundle(const std::string& bundleName) const;

  // Loads the bundle first when it isn't there. Always calls back in a later frame.
  template <class T>
  void LoadAssetAsync(const AssetIdentifier& asset, OnAssetLoaded callback) {
    LoadAssetAsync(asset, Engine::AssetType::Of<T>(), std::move(callback));
  }
  void LoadAssetAsync(const AssetIdentifier& asset, const Engine::AssetType& type, OnAssetLoaded callback) {
    Start(LoadAsset(asset, type, std::move(callback)));
  }
  // The same, unless the component that asks is gone by then. Calls back at once when no asset is asked for.
  template <class T>
  void LoadAssetAsyncWithCheckingCaller(const Engine::Ref<Engine::Component>& caller,
                                        const std::optional<AssetIdentifier>& asset, OnAssetLoaded callback) {
    if (!asset) return callback(Engine::Asset(), "");
    LoadAssetAsync<T>(*asset, [=](const Engine::Asset& loaded, const std::string& name) {
      if (caller) callback(loaded, name);
    });
  }
  // At once, from a bundle that is loaded. None, and a message, when it isn't or has no such asset; none when
  // no asset is asked for.
  template <class T>
  auto LoadAssetSync(const std::optional<AssetIdentifier>& asset) {
    return LoadAssetSync(asset, Engine::AssetType::Of<T>()).template As<T>();
  }

  std::vector<BundleOperation> GetOperationsInProgress() const;
  bool HasOperationsInProgress() const { return !GetOperationsInProgress().empty(); }

 protected:
  // Bundle contexts load and unload here.
  void OnCreated() override;

 private:
  using BundleLoad = Engine::Load<Engine::LoadedBundle>;
  Engine::Asset LoadAssetSync(const std::optional<AssetIdentifier>& asset, const Engine::AssetType& type);
  std::string PathOf(const std::string& bundleName) const;
  BundleLoad LoadOf(const std::string& bundleName);
  Engine::Routine LoadBundle(std::string bundleName, OnBundleLoaded callback);
  Engine::Routine LoadAsset(AssetIdentifier asset, Engine::AssetType type, OnAssetLoaded callback);

  std::map<std::string, BundleLoad> _loads;
};

}  // namespace Zal
