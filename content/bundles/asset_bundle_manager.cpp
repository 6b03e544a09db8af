#include "content/bundles/asset_bundle_manager.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "content/bundles/asset_bundle_context.h"
#include "data/framework/assets_manager.h"
#include "engine/scene/scene.h"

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
  Gather(bundleName, Kind::Load, std::move(callback));
}

void AssetBundleManager::PredownloadBundleAsync(const std::string& bundleName, OnBundleLoaded callback) {
  Gather(bundleName, Kind::Predownload, std::move(callback));
}

// Calls back once the bundle and all that it needs have succeeded or failed, which may be at once.
void AssetBundleManager::Gather(const std::string& bundleName, Kind kind, OnBundleLoaded callback) {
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
    if (kind == Kind::Load) {
      LoadSingleBundleAsync(name, onLoaded);
    } else {
      PredownloadSingleBundleAsync(name, onLoaded);
    }
  }
}

void AssetBundleManager::LoadSingleBundleAsync(const std::string& bundleName, OnBundleLoaded callback) {
  if (IsSingleBundleDownloaded(bundleName)) return callback(true, bundleName);
  if (const auto running = _queue.Find(bundleName); running && running->Kind == Kind::Predownload) {
    running->CanWait = false;
    running->Done.push_back([=, this](const LoadedBundle& loaded) {
      if (!loaded.Error.empty()) return callback(false, bundleName);
      LoadSingleBundleAsync(bundleName, callback);
    });
    return;
  }
  _bundles.Register(bundleName, Manifest.GetFullBundleDependencies(bundleName));
  const auto onLoaded = [=, this](const LoadedBundle&) {
    callback(IsSingleBundleDownloaded(bundleName), bundleName);
  };
  if (const auto running = _queue.Find(bundleName)) return running->Done.push_back(onLoaded);
  const auto keep = [=, this](const LoadedBundle& loaded) { OnSingleBundleLoaded(bundleName, loaded); };
  _queue.Add({.Name = bundleName,
              .SizeBytes = Manifest.GetAssetBundleSize(bundleName),
              .Start = [=, this] { return Manifest.Load(bundleName); },
              .Done = {keep, onLoaded}});
}

void AssetBundleManager::OnSingleBundleLoaded(const std::string& bundleName, const LoadedBundle& loaded) {
  NoteWhetherAway(bundleName, loaded);
  if (!loaded.Bundle) {
    LogWrapper::LogErrorFormat("Failed to load bundle {0}: {1}", bundleName,
                               loaded.Error.empty() ? "It is not a valid asset bundle." : loaded.Error);
    _bundles.Dispose(bundleName);
  } else if (!_bundles.SetBundle(bundleName, loaded.Bundle)) {
    LogWrapper::LogErrorFormat("Failed to load {0} as it was disposed during loading.", bundleName);
  }
  OnBundleLoadedEvent.Raise(IsSingleBundleDownloaded(bundleName), bundleName);
}

void AssetBundleManager::PredownloadSingleBundleAsync(const std::string& bundleName,
                                                      OnBundleLoaded callback) {
  const auto onDone = [=, this](const LoadedBundle& loaded) {
    NoteWhetherAway(bundleName, loaded);
    if (!loaded.Error.empty()) {
      LogWrapper::LogErrorFormat("Failed to download bundle {0}: {1}", bundleName, loaded.Error);
    }
    callback(loaded.Error.empty(), bundleName);
    OnBundlePredownloadedEvent.Raise(loaded.Error.empty(), bundleName);
  };
  if (const auto running = _queue.Find(bundleName)) return running->Done.push_back(onDone);
  if (Manifest.IsBundleCachedOrLocal(bundleName)) return onDone({});
  if (!Manifest.TryGetManifestEntry(bundleName)) return onDone({nullptr, "It isn't listed."});
  _queue.Add({.Name = bundleName,
              .Kind = Kind::Predownload,
              .SizeBytes = Manifest.GetAssetBundleSize(bundleName),
              .Start = [=, this] { return Manifest.Download(bundleName); },
              .Done = {onDone},
              .CanWait = true});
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
    const Task<Asset> task = Engine::LoadLater(bundle, asset.NameWithinBundle(), type).Task();
    loaded = co_await task;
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

// --- What the network hasn't given yet

void AssetBundleManager::Await(const Wish& wish) {
  LoadAssetAsync(wish.Asset, wish.Type, [this, wish](const Asset& loaded, const std::string& name) {
    if (!wish.Caller) return;
    if (loaded || !IsAway(wish.Asset.BundleName())) return wish.Callback(loaded, name);
    _wishes.push_back(wish);
  });
}

void AssetBundleManager::NoteWhetherAway(const std::string& bundleName, const LoadedBundle& loaded) {
  if (loaded.IsAway) {
    _away.insert(bundleName);
  } else if (_away.erase(bundleName) > 0) {
    _hasOneCome = true;
  }
}

bool AssetBundleManager::IsAway(const std::string& bundleName) const {
  return std::ranges::any_of(Manifest.GetFullBundleDependencies(bundleName),
                             [this](const std::string& needed) { return _away.contains(needed); });
}

void AssetBundleManager::OnFrame() {
  _queue.Update(MAX_DOWNLOAD_AT_SAME_TIME);
  if (std::exchange(_hasOneCome, false)) FulfilWishes();
  if (!_wishes.empty() && GetWorld().Clock.UnscaledTime() >= _nextAttempt) AskForAwaited();
}

void AssetBundleManager::FulfilWishes() {
  _pauses.Reset();
  _nextAttempt = 0;  // perhaps the others can be had again, too
  for (const Wish& wish : std::exchange(_wishes, {})) {
    if (IsAway(wish.Asset.BundleName())) {
      _wishes.push_back(wish);
    } else {
      Await(wish);
    }
  }
}

void AssetBundleManager::AskForAwaited() {
  _nextAttempt = GetWorld().Clock.UnscaledTime() + double(_pauses.NextBackOff()) / Orvex::MS_PER_SECOND;
  std::erase_if(_wishes, [](const Wish& wish) { return !wish.Caller; });
  std::set<std::string> bundles;
  for (const Wish& wish : _wishes) bundles.insert(wish.Asset.BundleName());
  for (const std::string& bundle : bundles) {
    KeepUnlessSelected(bundle);
    LoadBundleAsync(bundle, nullptr);
  }
}

// --- Scenes

namespace {

Routine RunSceneLoad(std::string sceneName, Engine::LoadMode mode, Engine::TaskSource<LoadedBundle> done) {
  LoadedBundle result;
  try {
    const Task<Engine::Scene*> load = Engine::World::Current().Scenes.Load(sceneName, mode);
    co_await load;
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
