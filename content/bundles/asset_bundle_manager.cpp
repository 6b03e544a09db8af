#include "content/bundles/asset_bundle_manager.h"

#include <algorithm>

#include "content/bundles/asset_bundle_context.h"
#include "data/framework/assets_manager.h"
#include "engine/scene/scene.h"
#include "events/shell_events.h"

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
            if (self) self->DeselectAssetBundles(bundles);
          },
      .LoadBundleAsyncFn = [self](
                               const std::string& bundle,
                               OnBundleLoaded loaded) { self->LoadBundleAsync(bundle, std::move(loaded)); },
      .DownloadSizeFn =
          [self](const std::set<std::string>& bundles) {
            return self->Manifest.GetBundlesTotalDownloadSize({bundles.begin(), bundles.end()});
          },
  });
  _listeners.Add(_bundles.Unloaded, [this](const std::string& bundle) { _chainloadedBundles.erase(bundle); });
}

// --- Bundles

Ptr<Bundle> AssetBundleManager::GetManagedBundle(const std::string& bundleName) const {
  for (const std::string& needed : Manifest.GetFullBundleDependencies(bundleName)) {
    if (!IsSingleBundleDownloaded(needed)) return nullptr;
  }
  return _bundles.Find(bundleName);
}

void AssetBundleManager::LoadBundleAsync(const std::string& bundleName, OnBundleLoaded callback) {
  Gather(bundleName, Need::Now, std::move(callback));
}

void AssetBundleManager::PredownloadBundleAsync(const std::string& bundleName, OnBundleLoaded callback) {
  Gather(bundleName, Need::Later, std::move(callback));
}

// Calls back once the bundle and all that it needs have succeeded or failed, which may be at once.
void AssetBundleManager::Gather(const std::string& bundleName, Need need, OnBundleLoaded callback) {
  struct Gathering {
    size_t Waiting;
    std::vector<std::string> Failed;
  };
  const std::vector<std::string> names = Manifest.GetFullBundleDependencies(bundleName);
  const auto gathering = std::make_shared<Gathering>(Gathering{names.size(), {}});
  const auto onLoaded = [=](bool success, const std::string& name) {
    if (!success) gathering->Failed.push_back(name);
    if (--gathering->Waiting > 0) return;
    if (!gathering->Failed.empty()) {
      LogWrapper::LogErrorFormat("Loading {0} failed due to dependency {1}", bundleName,
                                 Orvex::Join(gathering->Failed, ", "));
    }
    if (callback) callback(gathering->Failed.empty(), bundleName);
  };
  for (const std::string& name : names) {
    if (need == Need::Now) {
      LoadSingleBundleAsync(name, onLoaded);
    } else {
      PredownloadSingleBundleAsync(name, need, onLoaded);
    }
  }
}

void AssetBundleManager::LoadSingleBundleAsync(const std::string& bundleName, OnBundleLoaded callback) {
  if (IsSingleBundleDownloaded(bundleName)) return callback(true, bundleName);
  _bundles.Register(bundleName, Manifest.GetFullBundleDependencies(bundleName));
  if (Manifest.IsBundleCachedOrLocal(bundleName)) return LoadKeptBundle(bundleName, callback);
  Download(bundleName, Need::Now).DoneOrSilent.push_back([=, this](const LoadedBundle& downloaded) {
    if (downloaded.Error.empty()) return LoadKeptBundle(bundleName, callback);
    OnSingleBundleLoaded(bundleName, downloaded);
    callback(false, bundleName);
  });
}

void AssetBundleManager::LoadKeptBundle(const std::string& bundleName, const OnBundleLoaded& callback) {
  auto load = _queue.Find(Kind::Load, bundleName);
  if (!load) {
    load = _queue.Add(
        {.Name = bundleName,
         .Start = [=, this] { return Manifest.Load(bundleName); },
         .Done = {[=, this](const LoadedBundle& loaded) { OnSingleBundleLoaded(bundleName, loaded); }}});
  }
  load->Done.push_back([=, this](const LoadedBundle& loaded) {
    // A copy that is damaged, or of an old version, is replaced.
    if (!loaded.Bundle && !Manifest.IsBundleCachedOrLocal(bundleName))
      return LoadSingleBundleAsync(bundleName, callback);
    callback(IsSingleBundleDownloaded(bundleName), bundleName);
  });
}

void AssetBundleManager::OnSingleBundleLoaded(const std::string& bundleName, const LoadedBundle& loaded) {
  if (!loaded.Bundle) {
    LogWrapper::LogErrorFormat("Failed to load bundle {0}: {1}", bundleName,
                               loaded.Error.empty() ? "It is not a valid asset bundle." : loaded.Error);
    _bundles.Dispose(bundleName);
  } else if (!_bundles.SetBundle(bundleName, loaded.Bundle)) {
    LogWrapper::LogErrorFormat("Failed to load {0} as it was disposed during loading.", bundleName);
  }
  OnBundleLoadedEvent.Raise(IsSingleBundleDownloaded(bundleName), bundleName);
}

void AssetBundleManager::PredownloadSingleBundleAsync(const std::string& bundleName, Need need,
                                                      const OnBundleLoaded& callback) {
  const auto onDone = [=, this](const LoadedBundle& loaded) {
    if (!loaded.Error.empty()) {
      LogWrapper::LogErrorFormat("Failed to download bundle {0}: {1}", bundleName, loaded.Error);
    }
    callback(loaded.Error.empty(), bundleName);
    OnBundlePredownloadedEvent.Raise(loaded.Error.empty(), bundleName);
  };
  if (Manifest.IsBundleCachedOrLocal(bundleName)) return onDone({});
  Download(bundleName, need).Done.push_back(onDone);
}

BundleQueue::Request& AssetBundleManager::Download(const std::string& bundleName, Need need) {
  auto download = _queue.Find(Kind::Download, bundleName);
  if (!download) {
    download = _queue.Add({.Name = bundleName,
                           .Kind = Kind::Download,
                           .SizeBytes = Manifest.GetAssetBundleSize(bundleName),
                           .Start = [=, this] { return StartDownload(bundleName); },
                           .CanWait = true});
  }
  if (need != Need::Later) download->CanWait = false;
  return *download;
}

// Unless the device has no room for all that is on its way.
Engine::Load<LoadedBundle> AssetBundleManager::StartDownload(const std::string& bundleName) {
  if (AssetBundleContext::HasRoomFor(GetLeftBundlesSizeToDownload())) return Manifest.Download(bundleName);
  if (!std::exchange(_isToldOfFullDisk, true)) EventDelegate::FireShowErrorToaster("IDS_DISK_FULL");
  const Engine::TaskSource<LoadedBundle> refused;
  refused.SetResult(LoadedBundle{nullptr, "There is no room for it"});
  return Engine::Load<LoadedBundle>(refused.GetTask());
}

// What the kept bundles need is kept with them.
void AssetBundleManager::DeselectAssetBundles(const std::set<std::string>& toDeselect) {
  const auto withDependencies = [this](const std::set<std::string>& names) {
    std::set<std::string> all;
    for (const std::string& name : names) {
      const auto needed = Manifest.GetFullBundleDependencies(name);
      all.insert(needed.begin(), needed.end());
    }
    return all;
  };
  std::set<std::string> kept = AssetBundleContext::SelectionSet();
  kept.insert(_chainloadedBundles.begin(), _chainloadedBundles.end());
  for (const std::string& name : toDeselect) kept.erase(name);
  kept = withDependencies(kept);
  for (const std::string& name : withDependencies(toDeselect)) {
    if (!kept.contains(name)) _bundles.Dispose(name);
  }
}

void AssetBundleManager::KeepUnlessSelected(const std::string& bundleName) {
  if (!GetManagedBundle(bundleName)) _chainloadedBundles.insert(bundleName);
}

// --- Assets

void AssetBundleManager::LoadAssetAsync(const AssetIdentifier& asset, const Engine::AssetType& type,
                                        OnAssetLoaded callback) {
  KeepUnlessSelected(asset.BundleName());
  LoadBundleAsync(asset.BundleName(),
                  [=, this](bool, const std::string&) { Start(FinishAsset(asset, type, callback)); });
}

Routine AssetBundleManager::FinishAsset(AssetIdentifier asset, Engine::AssetType type,
                                        OnAssetLoaded callback) {
  Asset loaded;
  if (const Ptr<Bundle> bundle = GetManagedBundle(asset.BundleName())) {
    loaded = co_await Engine::LoadLater(bundle, asset.NameWithinBundle(), type).Task();
  } else {
    co_await Engine::NextFrame();
  }
  callback(loaded, asset.NameWithinBundle());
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

void AssetBundleManager::AwaitAsset(const Engine::Ref<Engine::Component>& caller,
                                    const AssetIdentifier& asset, const Engine::AssetType& type,
                                    const OnAssetLoaded& callback) {
  const auto show = [=](const Asset& loaded, const std::string& name) {
    if (caller) callback(loaded, name);
  };
  if (const Ptr<Bundle> bundle = GetManagedBundle(asset.BundleName())) {
    if (type.IsTemplate()) return LoadAssetAsync(asset, type, show);
    // A picture is seen in the same frame as what it is on.
    return callback(bundle->LoadNow(asset.NameWithinBundle(), type), asset.NameWithinBundle());
  }
  Gather(asset.BundleName(), Need::WhenItComes, [=, this](bool success, const std::string& bundleName) {
    if (!caller) return;
    if (success || Manifest.IsBundleCachedOrLocal(bundleName)) return LoadAssetAsync(asset, type, show);
    Start(FinishAsset(asset, type, show));
  });
}

void AssetBundleManager::OnFrame() {
  _queue.AreDownloadsRefused = GetWorld().Get<Engine::Bundles>().AreDownloadsRefused();
  _queue.Update(MAX_DOWNLOAD_AT_SAME_TIME, GetWorld().Clock.UnscaledDelta());
}

// --- Scenes

namespace {

Routine RunSceneLoad(std::string sceneName, Engine::LoadMode mode, Engine::TaskSource<LoadedBundle> done) {
  LoadedBundle result;
  try {
    co_await Engine::World::Current().Scenes.Load(sceneName, mode);
  } catch (...) {
    LogWrapper::LogException();
    result.Error = Engine::Describe(std::current_exception());
  }
  done.SetResult(result);
}

Engine::Load<LoadedBundle> LoadScene(const std::string& sceneName, Engine::LoadMode mode) {
  const Engine::TaskSource<LoadedBundle> done;
  Engine::World::Current().Routines.Start(RunSceneLoad(sceneName, mode, done));
  return Engine::Load<LoadedBundle>(done.GetTask());
}

}  // namespace

void AssetBundleManager::LoadSceneAsync(const std::string& sceneName, Engine::LoadMode mode,
                                        OnSceneLoaded callback) {
  const auto load = [=, this](const std::string& bundleName) {
    _queue.Add({.Name = "[LoadSceneOp]" + bundleName,
                .Kind = Kind::Scene,
                .Start = [=] { return LoadScene(sceneName, mode); },
                .Done = {[=](const LoadedBundle& loaded) { callback(loaded.Error.empty(), sceneName); }}});
  };
  const AuthoredDataSource* const source = AssetsManager::Instance().Source();
  const std::string* const bundle = source ? source->GetSceneBundle(sceneName) : nullptr;
  if (!bundle) return load(sceneName);
  KeepUnlessSelected(*bundle);
  LoadBundleAsync(*bundle, [=](bool success, const std::string& bundleName) {
    if (success) {
      load(bundleName);
    } else {
      callback(false, sceneName);
    }
  });
}

int64_t AssetBundleManager::GetLeftBundlesSizeToDownload() const {
  int64_t left = 0;
  for (const BundleOperation& operation : GetOperationsInProgress()) {
    left += static_cast<int64_t>((1 - operation.Progress) * static_cast<float>(operation.SizeBytes));
  }
  return left;
}

}  // namespace Zal
