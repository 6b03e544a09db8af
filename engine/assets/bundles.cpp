#include "engine/assets/bundles.h"

#include <filesystem>

#include "engine/core/log.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/scene/world.h"
#include "engine/tasks/background.h"
#include "engine/web/web_client.h"

namespace Engine {

// What came of a bundle's bytes.
struct Bundles::Opened {
  std::optional<BundleContent> Content;
  std::string Error = {};
};

Bundles::Bundles(World& world)
    : Cache(Folder(world.Get<Directories>().TemporaryCache.PathOf("bundles"))), _world(world) {}

// --- On other threads

Bundles::Opened Bundles::Open(std::string_view bytes, uint32_t checksum) {
  if (checksum != 0 && checksum != ChecksumOf(bytes)) return {std::nullopt, "The checksum is wrong"};
  return {ReadBundle(bytes)};
}

Bundles::Opened Bundles::OpenCached(const BundleCache& cache, const BundleAddress& address) {
  const std::string name = BundleCache::NameOf(address.Url);
  try {
    const std::optional<std::string> bytes = cache.Read(name, address.Version);
    return bytes ? Open(*bytes, address.Checksum) : Opened();
  } catch (const FileError& error) {  // it is downloaded anew
    LogWarning("Engine.Assets", error.what());
    return {};
  }
}

Bundles::Opened Bundles::OpenDownloaded(BundleCache cache, const BundleAddress& address,
                                        const std::string& bytes) {
  Opened opened = Open(bytes, address.Checksum);
  if (!opened.Content) return opened;
  try {
    cache.Write(BundleCache::NameOf(address.Url), address.Version, bytes);
  } catch (const FileError& error) {
    LogWarning("Engine.Assets", std::string("A bundle can't be kept: ") + error.what());
  }
  return opened;
}

// --- On the main thread

LoadedBundle Bundles::Finish(const std::string& name, Opened& opened) {
  if (!opened.Content) return {nullptr, opened.Error};
  const auto bundle = New<Bundle>(_world, name, std::move(*opened.Content));
  std::erase_if(_loaded, [](const WeakPtr<Bundle>& known) { return !known.Lock(); });
  _loaded.emplace_back(bundle);
  return {bundle, ""};
}

Load<LoadedBundle> Bundles::Fetch(const BundleAddress& address, After after) {
  const TaskSource<LoadedBundle> done;
  const auto progress = std::make_shared<WebProgress>();
  Load<LoadedBundle> load(done.GetTask(), progress);
  _world.Routines.Start(RunFetch(address, after, progress, done));
  return load;
}

Routine Bundles::RunFetch(BundleAddress address, After after, std::shared_ptr<WebProgress> progress,
                          TaskSource<LoadedBundle> done) {
  try {
    Contents opened = RunInBackground([cache = Cache, address] { return OpenCached(cache, address); });
    const auto isOpened = [&opened] { return opened.IsDone(); };
    co_await NextFrame();
    co_await Until(isOpened);
    if (!opened.Result().Content) {
      const auto answer = std::make_shared<WebResponse>();
      co_await Receive(address.Url, progress, *answer);
      if (!answer->IsSuccessful()) {
        const bool isAway = answer->Result != WebResult::DataProcessingError;
        done.SetResult(LoadedBundle{nullptr, answer->Error, isAway});
        co_return;
      }
      opened = RunInBackground(
          [cache = Cache, address, answer] { return OpenDownloaded(cache, address, answer->Body); });
      co_await Until(isOpened);
    }
    const std::string name = BundleCache::NameOf(address.Url);
    if (after == After::IsLoaded) {
      done.SetResult(Finish(name, opened.Result()));
    } else {
      const bool isKept = opened.Result().Content && Cache.Has(name, address.Version);
      done.SetResult(LoadedBundle{nullptr, isKept ? "" : address.Url + " is not cached."});
    }
  } catch (...) {
    done.SetResult(LoadedBundle{nullptr, Describe(std::current_exception())});
  }
}

// Where something has come already, a few attempts may bring nothing: a device that changes its network needs a moment.
Routine Bundles::Receive(std::string url, std::shared_ptr<WebProgress> progress, WebResponse& response) {
  constexpr int MOST_IN_VAIN = 3;
  const auto part = std::make_shared<std::string>();
  size_t most = 0;  // a server that can't begin in the middle begins anew
  for (int inVain = 0; inVain < MOST_IN_VAIN;) {
    const Task<WebResponse> answer = _world.Get<WebClient>().Send(
        {.Url = url, .LongestSilenceSeconds = LongestSilenceSeconds, .Part = part, .Progress = progress});
    co_await Until([&answer] { return answer.IsDone(); });
    response = std::move(answer.Result());
    if (response.Result != WebResult::ConnectionError || part->empty()) co_return;
    inVain = part->size() > most ? 0 : inVain + 1;
    most = std::max(most, part->size());
    co_await Seconds(1);
  }
}

Load<LoadedBundle> Bundles::LoadFile(const std::string& path, uint32_t checksum, uint64_t offset) {
  const Contents opened = RunInBackground([path, checksum, offset, makesMissing = MakesMissingFiles] {
    if (makesMissing && !std::filesystem::exists(path)) return Opened{BundleContent{.GivesAnyAsset = true}};
    const std::string bytes = ReadFile(path);
    return Open(std::string_view(bytes).substr(std::min<uint64_t>(offset, bytes.size())), checksum);
  });
  const TaskSource<LoadedBundle> done;
  Load<LoadedBundle> load(done.GetTask());
  _world.Routines.Start(RunLoadFile(BundleCache::NameOf(path), opened, done));
  return load;
}

Routine Bundles::RunLoadFile(std::string name, Contents opened, TaskSource<LoadedBundle> done) {
  co_await NextFrame();
  co_await Until([&opened] { return opened.IsDone(); });
  try {
    done.SetResult(Finish(name, opened.Result()));
  } catch (...) {
    done.SetResult(LoadedBundle{nullptr, Describe(std::current_exception())});
  }
}

Load<size_t> Bundles::UnloadUnusedAssets() {
  const TaskSource<size_t> done;
  const auto progress = std::make_shared<WebProgress>();
  Load<size_t> load(done.GetTask(), progress);
  _world.Routines.Start(RunUnload(progress, done));
  return load;
}

Routine Bundles::RunUnload(std::shared_ptr<WebProgress> progress, TaskSource<size_t> done) {
  size_t forgotten = 0;
  const std::vector<WeakPtr<Bundle>> bundles = _loaded;
  progress->Expected = bundles.size() + 1;
  for (const WeakPtr<Bundle>& known : bundles) {
    co_await NextFrame();
    if (const Ptr<Bundle> bundle = known.Lock()) forgotten += bundle->ForgetUnused();
    progress->Received++;
  }
  co_await NextFrame();
  done.SetResult(forgotten);
}

}  // namespace Engine
