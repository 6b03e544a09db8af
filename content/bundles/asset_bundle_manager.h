// Gives the game its content: bundles by their names, and the assets and scenes in them. A bundle is loaded
// with all that it needs, from wherever Manifest says it lies, once for everybody who asks. It ends when no
// bundle context selects it any more; what only assets have asked for stays. Main thread only.
#pragma once
#include "content/bundles/bundle_manifest.h"
#include "content/bundles/bundle_queue.h"
#include "content/bundles/managed_bundles.h"
#include "core/singleton/component_singleton.h"
#include "data/framework/asset_identifier.h"

namespace Zal {

class AssetBundleManager : public ComponentSingleton<AssetBundleManager> {
 public:
  using OnBundleLoaded = std::function<void(bool success, const std::string& bundleName)>;
  // Without an asset when it failed. The asset's name is the one within its bundle.
  using OnAssetLoaded = std::function<void(const Engine::Asset& asset, const std::string& assetName)>;
  using OnSceneLoaded = std::function<void(bool success, const std::string& sceneName)>;

  void Describe(Engine::Fields& fields) override {
    fields("MAX_DOWNLOAD_AT_SAME_TIME", MAX_DOWNLOAD_AT_SAME_TIME);
  }
  // So many downloads, and as many loads of bundles and scenes; the others wait for their turn.
  int32_t MAX_DOWNLOAD_AT_SAME_TIME = 5;

  BundleManifest Manifest;

  // --- Bundles. Callbacks come at once for what is there. What failed is tried anew when it is next asked
  // for.
  void LoadBundleAsync(const std::string& bundleName, OnBundleLoaded callback);
  // Only has the device keep it, so that it can be loaded later without the network.
  void PredownloadBundleAsync(const std::string& bundleName, OnBundleLoaded callback = nullptr);
  // None until the bundle is loaded, with all that it needs.
  Engine::Ptr<Engine::Bundle> GetManagedBundle(const std::string& bundleName) const;
  // Whether the bundle itself is loaded.
  bool IsSingleBundleDownloaded(const std::string& bundleName) const {
    return bool(_bundles.Find(bundleName));
  }
  // For bundles that no context selects any more: ends them, and those that only they need.
  void DeselectAssetBundles(const std::set<std::string>& toDeselect);

  // --- Assets. Their bundle is loaded first when it isn't there. Calls back in a later frame, or at once when
  // no asset is asked for.
  template <class T>
  void LoadAssetAsync(const AssetIdentifier& asset, OnAssetLoaded callback) {
    LoadAssetAsync(asset, Engine::AssetType::Of<T>(), std::move(callback));
  }
  void LoadAssetAsync(const AssetIdentifier& asset, const Engine::AssetType& type, OnAssetLoaded callback);
  // The same, unless the component that asks is gone by then.
  template <class T>
  void LoadAssetAsyncWithCheckingCaller(const Engine::Ref<Engine::Component>& caller,
                                        const std::optional<AssetIdentifier>& asset, OnAssetLoaded callback) {
    if (!asset) return callback(Engine::Asset(), "");
    LoadAssetAsync<T>(*asset, [=](const Engine::Asset& loaded, const std::string& name) {
      if (caller) callback(loaded, name);
    });
  }
  // For whatever a component shows as soon as it is there, however long its bundle takes to come; a picture that can be had
  // comes at once. Never calls back when the component is gone by then; without an asset when there is none to be had.
  template <class T>
  void AwaitAsset(const Engine::Ref<Engine::Component>& caller, const std::optional<AssetIdentifier>& asset,
                  OnAssetLoaded callback) {
    if (!asset) return callback(Engine::Asset(), "");
    AwaitAsset(caller, *asset, Engine::AssetType::Of<T>(), std::move(callback));
  }
  // At once, from a bundle that is loaded. None, and a message, when it isn't or has no such asset; none when
  // no asset is asked for.
  template <class T>
  auto LoadAssetSync(const std::optional<AssetIdentifier>& asset) {
    return LoadAssetSync(asset, Engine::AssetType::Of<T>()).template As<T>();
  }

  // --- Scenes, from the bundle that the list of assets names, or else by their name alone.
  void LoadSceneAsync(const std::string& sceneName, Engine::LoadMode mode, OnSceneLoaded callback);

  // --- What is under way. Loads of assets don't count.
  // Whether anything gets on. Downloads that bring nothing for a while don't.
  bool HasOperationsInProgress() const { return _queue.IsBusy(); }
  std::vector<BundleOperation> GetOperationsInProgress() const { return _queue.Operations(); }
  int64_t GetLeftBundlesSizeToDownload() const;

  Engine::Event<bool, const std::string&> OnBundleLoadedEvent, OnBundlePredownloadedEvent;
  Engine::Event<const std::string&>& OnBundleUnloadedEvent() { return _bundles.Unloaded; }
  Engine::Event<const std::string&>& OnQueuedBundleOperationActivatedEvent() { return _queue.Activated; }

 protected:
  // Bundle contexts load and unload here.
  void OnCreated() override;
  void OnFrame() override;

 private:
  using Kind = BundleQueue::Kind;
  Engine::Asset LoadAssetSync(const std::optional<AssetIdentifier>& asset, const Engine::AssetType& type);
  // Keeps a bundle that isn't loaded yet, until a context that selects it ends.
  void KeepUnlessSelected(const std::string& bundleName);

  // What a bundle is needed for: to be loaded now, if it can be had; to be shown whenever it has come; or later.
  enum class Need { Now, WhenItComes, Later };
  void Gather(const std::string& bundleName, Need need, OnBundleLoaded callback);
  void LoadSingleBundleAsync(const std::string& bundleName, OnBundleLoaded callback);
  void LoadKeptBundle(const std::string& bundleName, const OnBundleLoaded& callback);
  void OnSingleBundleLoaded(const std::string& bundleName, const Engine::LoadedBundle& loaded);
  void PredownloadSingleBundleAsync(const std::string& bundleName, Need need, const OnBundleLoaded& callback);
  // The request that has the device keep the bundle.
  BundleQueue::Request& Download(const std::string& bundleName, Need need);
  Engine::Load<Engine::LoadedBundle> StartDownload(const std::string& bundleName);
  void AwaitAsset(const Engine::Ref<Engine::Component>& caller, const AssetIdentifier& asset,
                  const Engine::AssetType& type, const OnAssetLoaded& callback);
  Engine::Routine FinishAsset(AssetIdentifier asset, Engine::AssetType type, OnAssetLoaded callback);

  ManagedBundles _bundles;
  BundleQueue _queue;
  std::set<std::string> _chainloadedBundles;
  bool _isToldOfFullDisk = false;
};

}  // namespace Zal
