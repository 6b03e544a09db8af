// Loads content step by step: first the bundles, then assets and scenes one after the other, each reported
// before the next one starts. Ends quietly once the component that it belongs to is gone. Main thread only.
//
//   AssetLoadChain::Create()
//       ->BindToComponent(*this)
//       ->SetAssetBundleContext("creaturecard")
//       ->WhenContextLoaded([this](const auto& context) { _context = context; })
//       ->AddAssetId<Sprite>(species->IconData.GetNoWarning(), [this](const Asset& icon, const auto&) {...})
//       ->Run();
#pragma once
#include <deque>
#include <optional>

#include "content/bundles/asset_bundle_context.h"
#include "content/bundles/asset_bundle_manager.h"

namespace Zal {

class AssetLoadChain : public Engine::Object, public std::enable_shared_from_this<AssetLoadChain> {
 public:
  using Chain = Engine::Ptr<AssetLoadChain>;
  using Context = AssetBundleContext::Context;
  using BundleNames = AssetBundleContext::BundleNames;
  using OnContextReady = std::function<void(const Context& context)>;
  // Without an asset and a name when it failed.
  using OnAssetLoaded = AssetBundleManager::OnAssetLoaded;
  using OnSceneLoaded = std::function<void(bool success, const std::string& sceneName)>;
  using AssetIdRetrievalFunc = std::function<std::optional<AssetIdentifier>(const Context& context)>;

  static Chain Create() { return Engine::New<AssetLoadChain>(); }

  // All of these throw InvalidOperation once the chain runs.
  Chain BindToComponent(const Engine::Ref<Engine::Component>& owningComponent);
  // The chain pushes a context with these bundles. Whoever takes it in WhenContextLoaded disposes it.
  Chain SetAssetBundleContext(BundleNames bundleNames);
  Chain SetAssetBundleContext(const std::string& bundleName);
  // The chain uses a context that is there.
  Chain SetAssetBundleContext(const Context& existingContext);
  // Pushes a context only when one of its bundles isn't loaded yet.
  Chain ChallengeBundleAlreadyLoaded(bool doChallenge);
  // Called before the first item, without a context when there is none or its bundles failed.
  Chain WhenContextLoaded(OnContextReady callback);
  template <class T>
  Chain AddAssetId(const std::optional<AssetIdentifier>& assetIdentifier, OnAssetLoaded onAssetLoaded) {
    return AddAssetIdDelegate<T>([=](const Context&) { return assetIdentifier; }, std::move(onAssetLoaded));
  }
  // The asset is chosen when its turn comes.
  template <class T>
  Chain AddAssetIdDelegate(AssetIdRetrievalFunc getAssetId, OnAssetLoaded onAssetLoaded) {
    return AddAsset(Engine::AssetType::Of<T>(), std::move(getAssetId), std::move(onAssetLoaded));
  }
  Chain AddScene(const std::string& sceneName, Engine::LoadMode loadSceneMode, OnSceneLoaded onSceneLoaded);

  Chain Run();

 private:
  using Item = std::function<void(AssetLoadChain&)>;

  Chain Configure();
  Chain AddAsset(Engine::AssetType type, AssetIdRetrievalFunc getAssetId, OnAssetLoaded onAssetLoaded);
  bool NeedsContext() const;
  void StartItems(const Context& context);
  void StartNext();
  void StartAsset(const Engine::AssetType& type, const AssetIdRetrievalFunc& getAssetId,
                  const OnAssetLoaded& onAssetLoaded);
  void StartScene(const std::string& sceneName, Engine::LoadMode mode, const OnSceneLoaded& onSceneLoaded);
  void SetBusy(bool isBusy);
  // Calls back unless the owner is gone, then goes on with the next item.
  template <class Callback, class... Arguments>
  void Finish(const Callback& callback, const Arguments&... arguments) {
    if (callback && IsSafeToCallBack()) callback(arguments...);
    StartNext();
  }
  bool IsSafeToCallBack() const { return !_hasBinding || _binding; }

  bool _isRunning = false;
  bool _hasBinding = false;
  Engine::Ref<Engine::Component> _binding;
  BundleNames _bundlesInNewContext;
  bool _challengeBundle = false;
  Context _assetBundleContext;
  OnContextReady _onBundleContextLoaded;
  std::deque<Item> _itemsToLoad;
};

// Loads one asset for a component. When its bundle isn't loaded yet, a new context selects the bundle
// first, until the next loading screen has ended if that is wanted; when that fails, there is no call.
template <class T>
void PushIfBundleNotLoaded(const Engine::Ref<Engine::Component>& caller, const AssetIdentifier& assetId,
                           AssetBundleManager::OnAssetLoaded callback, bool disposeDuringLoadingScreen) {
  const auto load = [=] {
    AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<T>(caller, assetId, callback);
  };
  if (AssetBundleManager::Instance().IsSingleBundleDownloaded(assetId.BundleName())) return load();
  AssetBundleContext::Push(
      {assetId.BundleName()},
      [load](bool success, const AssetBundleContext::Context&) {
        if (success) load();
      },
      "", disposeDuringLoadingScreen);
}

}  // namespace Zal
