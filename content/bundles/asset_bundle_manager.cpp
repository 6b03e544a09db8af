#include "content/bundles/asset_bundle_manager.h"

#include "content/bundles/asset_bundle_context.h"
#include "engine/files/directories.h"

namespace Zal {

using Engine::Asset;
using Engine::Bundle;
using Engine::LoadedBundle;
using Engine::Ptr;
using Engine::Routine;
using Engine::Task;

void AssetBundleManager::OnCreated() {
  const Engine::Ref<AssetBundleManager> self(*this);
  AssetBundleContext::Initialize({
      .UnloadAssetBundleFn =
          [self](const std::set<std::string>& bundles) {
            if (self) self->DeselectBundles(bundles);
          },
      .LoadBundleAsyncFn = [self](
                               const std::string& bundle,
                               OnBundleLoaded loaded) { self->LoadBundleAsync(bundle, std::move(loaded)); },
  });
}

std::string AssetBundleManager::PathOf(const std::string& bundleName) const {
  return GetWorld().Get<Engine::Directories>().Package.PathOf("bundles/" + bundleName);
}

bool AssetBundleManager::IsBundleDownloaded(const std::string& bundleName) const {
  return GetWorld().Get<Engine::Bundles>().MakesMissingFiles ||
         GetWorld().Get<Engine::Directories>().Package.Has("bundles/" + bundleName);
}

void AssetBundleManager::DeselectBundles(const std::set<std::string>& bundleNames) {
  for (const std::string& name : bundleNames) {
    if (const Ptr<Bundle> bundle = GetManagedBundle(name)) bundle->Unload();
    _loads.erase(name);
  }
}

void AssetBundleManager::LoadBundleAsync(const std::string& bundleName, OnBundleLoaded callback) {
  Start(LoadBundle(bundleName, std::move(callback)));
}

Ptr<Bundle> AssetBundleManager::GetManagedBundle(const std::string& bundleName) const {
  const auto load = _loads.find(bundleName);
  return load != _loads.end() && load->second.IsDone() ? load->second.Result().Bundle : nullptr;
}

Asset AssetBundleManager::LoadAssetSync(const std::optional<AssetIdentifier>& asset,
                                        const Engine::AssetType& type) {
  if (!asset) return {};
  const Ptr<Bundle> bundle = GetManagedBundle(asset->BundleName());
  const Asset loaded = bundle ? bundle->LoadNow(asset->NameWithinBundle(), type) : Asset();
  if (!loaded) {
    LogWrapper::LogAssertionFormat("Object '{0}' of type '{1}' could not be loaded from bundle '{2}'",
                                   asset->NameWithinBundle(), type.Name(), asset->BundleName());
  }
  return loaded;
}

std::vector<BundleOperation> AssetBundleManager::GetOperationsInProgress() const {
  std::vector<BundleOperation> operations;
  for (const auto& [name, load] : _loads) {
    if (load.IsDone()) continue;
    operations.push_back({.Name = name,
                          .Progress = load.Progress(),
                          .DownloadedBytes = static_cast<int64_t>(load.ReceivedBytes())});
  }
  return operations;
}

AssetBundleManager::BundleLoad AssetBundleManager::LoadOf(const std::string& bundleName) {
  const auto known = _loads.find(bundleName);
  if (known != _loads.end() && !(known->second.IsDone() && !known->second.Result().Bundle)) {
    return known->second;
  }
  const BundleLoad load = GetWorld().Get<Engine::Bundles>().LoadFile(PathOf(bundleName));
  _loads.insert_or_assign(bundleName, load);
  return load;
}

Routine AssetBundleManager::LoadBundle(std::string bundleName, OnBundleLoaded callback) {
  bool isLoaded = false;
  try {
    const Task<LoadedBundle> task = LoadOf(bundleName).Task();
    const LoadedBundle loaded = co_await task;
    isLoaded = loaded.Bundle != nullptr;
    if (!isLoaded) LogWrapper::LogErrorFormat("Failed to load bundle {0}: {1}", bundleName, loaded.Error);
  } catch (...) {
    LogWrapper::LogException();
  }
  if (callback) callback(isLoaded, bundleName);
}

Routine AssetBundleManager::LoadAsset(AssetIdentifier asset, Engine::AssetType type, OnAssetLoaded callback) {
  Routine bundleLoad = LoadBundle(asset.BundleName(), nullptr);
  co_await std::move(bundleLoad);
  Asset loaded;
  if (const Ptr<Bundle> bundle = GetManagedBundle(asset.BundleName())) {
    const Task<Asset> task = Engine::LoadLater(bundle, asset.NameWithinBundle(), type).Task();
    loaded = co_await task;
  } else {
    co_await Engine::NextFrame();
  }
  callback(loaded, asset.NameWithinBundle());
}

}  // namespace Zal
