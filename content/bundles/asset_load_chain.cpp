#include "content/bundles/asset_load_chain.h"

#include <algorithm>

#include "engine/scene/scene.h"

namespace Zal {

using Engine::Asset;
using Engine::LoadMode;

AssetLoadChain::Chain AssetLoadChain::Configure() {
  if (_isRunning) throw Engine::InvalidOperation("Loader is already running.");
  return shared_from_this();
}

AssetLoadChain::Chain AssetLoadChain::BindToComponent(const Engine::Ref<Engine::Component>& owningComponent) {
  const Chain self = Configure();
  _binding = owningComponent;
  _hasBinding = bool(owningComponent);
  return self;
}

AssetLoadChain::Chain AssetLoadChain::SetAssetBundleContext(BundleNames bundleNames) {
  const Chain self = Configure();
  _bundlesInNewContext = std::move(bundleNames);
  return self;
}

AssetLoadChain::Chain AssetLoadChain::SetAssetBundleContext(const std::string& bundleName) {
  return SetAssetBundleContext(BundleNames{bundleName});
}

AssetLoadChain::Chain AssetLoadChain::SetAssetBundleContext(const Context& existingContext) {
  const Chain self = Configure();
  _assetBundleContext = existingContext;
  return self;
}

AssetLoadChain::Chain AssetLoadChain::ChallengeBundleAlreadyLoaded(bool doChallenge) {
  const Chain self = Configure();
  _challengeBundle = doChallenge;
  return self;
}

AssetLoadChain::Chain AssetLoadChain::WhenContextLoaded(OnContextReady callback) {
  const Chain self = Configure();
  _onBundleContextLoaded = std::move(callback);
  return self;
}

AssetLoadChain::Chain AssetLoadChain::AddAsset(Engine::AssetType type, AssetIdRetrievalFunc getAssetId,
                                               OnAssetLoaded onAssetLoaded) {
  const Chain self = Configure();
  _itemsToLoad.push_back([=](AssetLoadChain& chain) { chain.StartAsset(type, getAssetId, onAssetLoaded); });
  return self;
}

AssetLoadChain::Chain AssetLoadChain::AddScene(const std::string& sceneName, LoadMode loadSceneMode,
                                               OnSceneLoaded onSceneLoaded) {
  const Chain self = Configure();
  _itemsToLoad.push_back(
      [=](AssetLoadChain& chain) { chain.StartScene(sceneName, loadSceneMode, onSceneLoaded); });
  return self;
}

AssetLoadChain::Chain AssetLoadChain::Run() {
  const Chain self = Configure();
  _isRunning = true;
  if (NeedsContext()) {
    AssetBundleContext::Push(_bundlesInNewContext, [self](bool success, const Context& context) {
      if (self->IsSafeToCallBack()) return self->StartItems(success ? context : nullptr);
      if (context) context->Dispose();  // nobody is left who could
    });
  } else {
    StartItems(_assetBundleContext);
  }
  return self;
}

bool AssetLoadChain::NeedsContext() const {
  const auto isMissing = [](const std::string& bundle) {
    return !AssetBundleManager::Instance().IsSingleBundleDownloaded(bundle);
  };
  return !_bundlesInNewContext.empty() &&
         (!_challengeBundle || std::ranges::any_of(_bundlesInNewContext, isMissing));
}

void AssetLoadChain::StartItems(const Context& context) {
  _assetBundleContext = context;
  if (_onBundleContextLoaded && IsSafeToCallBack()) _onBundleContextLoaded(context);
  StartNext();
}

void AssetLoadChain::StartNext() {
  if (_itemsToLoad.empty() || !IsSafeToCallBack()) return;
  const Item item = std::move(_itemsToLoad.front());
  _itemsToLoad.pop_front();
  item(*this);
}

void AssetLoadChain::SetBusy(bool isBusy) {
  if (_assetBundleContext) _assetBundleContext->Busy = isBusy;
}

void AssetLoadChain::StartAsset(const Engine::AssetType& type, const AssetIdRetrievalFunc& getAssetId,
                                const OnAssetLoaded& onAssetLoaded) {
  const std::optional<AssetIdentifier> asset = getAssetId ? getAssetId(_assetBundleContext) : std::nullopt;
  if (!asset) return Finish(onAssetLoaded, Asset(), std::string());
  SetBusy(true);
  AssetBundleManager::Instance().LoadAssetAsync(
      *asset, type, [self = Chain(shared_from_this()), onAssetLoaded](const Asset& loaded, const auto& name) {
        self->SetBusy(false);
        self->Finish(onAssetLoaded, loaded, loaded ? name : std::string());
      });
}

void AssetLoadChain::StartScene(const std::string& sceneName, LoadMode mode,
                                const OnSceneLoaded& onSceneLoaded) {
  if (sceneName.empty()) return Finish(onSceneLoaded, false, sceneName);
  SetBusy(true);
  AssetBundleManager::Instance().LoadSceneAsync(
      sceneName, mode,
      [self = Chain(shared_from_this()), onSceneLoaded](bool success, const std::string& name) {
        self->SetBusy(false);
        self->Finish(onSceneLoaded, success, success ? name : std::string());
      });
}

}  // namespace Zal
