#include "engine/assets/bundles.h"

#include <filesystem>

#include "engine/core/log.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/scene/world.h"
#include "engine/tasks/background.h"
#include "engine/web/web_client.h"

namespace Engine {

namespace {

// Whether another attempt may bring what this one didn't.
bool MayComeYet(const WebResponse& answer) {
  const bool isBusy = answer.Code >= 500 || answer.Code == 408 || answer.Code == 429;
  return answer.Result == WebResult::ConnectionError || isBusy;
}

}  // namespace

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

// Answers why the download can't be used.
std::string Bundles::Keep(const std::string& part, const std::string& path, uint32_t checksum) {
  const Opened opened = Open(ReadFile(part), checksum);
  if (!opened.Content) return opened.Error.empty() ? "It isn't a bundle" : opened.Error;
  std::filesystem::rename(part, path);
  return "";
}

// --- On the main thread

Load<LoadedBundle> Bundles::Download(std::function<std::optional<BundleAddress>()> find) {
  const TaskSource<LoadedBundle> done;
  const auto progress = std::make_shared<WebProgress>();
  Load<LoadedBundle> load(done.GetTask(), progress);
  _world.Routines.Start(RunDownload(std::move(find), progress, done));
  return load;
}

// Each attempt in vain is followed by a longer pause, and leaves the line more time. What is just being put up may be missing for
// some twenty seconds.
Routine Bundles::RunDownload(std::function<std::optional<BundleAddress>()> find,
                             std::shared_ptr<WebProgress> progress, TaskSource<LoadedBundle> done) {
  try {
    co_await NextFrame();
    std::string error = "It is listed no more.";
    double patience = 1;
    constexpr int MOST_TIMES_MISSING = 6;
    int timesMissing = 0;
    while (const std::optional<BundleAddress> address = find()) {
      const std::string name = BundleCache::NameOf(address->Url);
      const std::string path = Cache.PathOf(name, address->Version),
                        part = Cache.PathOfPart(name, address->Version);
      const uint64_t before = progress->Received;
      const double begin = _world.Clock.UnscaledTime();
      const WebResponse answer = co_await _world.Get<WebClient>().Send(
          {.Url = address->Url,
           .LongestSilenceSeconds = std::min(patience, 4.0) * LongestSilenceSeconds,
           .DownloadPath = part,
           .Progress = progress});
      const bool hasReceived = progress->Received > before;
      _hasReceived |= hasReceived;
      if (answer.Code == 404 ? ++timesMissing == MOST_TIMES_MISSING : !MayComeYet(answer)) {
        error = answer.Error;
        if (answer.IsSuccessful()) {
          error = co_await RunInBackground(
              [=, checksum = address->Checksum] { return Keep(part, path, checksum); });
        }
        if (error.empty()) break;
        std::filesystem::remove(part);
        // What came may belong to another version, of which the server has told only meanwhile.
        const std::optional<BundleAddress> latest = find();
        if (!latest || latest->Version == address->Version) break;
        timesMissing = 0;
        continue;
      }
      if (_world.Clock.UnscaledTime() < begin + 1 && !_refusedSince) _refusedSince = begin;
      patience = hasReceived ? 1 : std::min(1.5 * patience, 16.0);
      // Those who were refused together don't all come back together.
      co_await UnscaledSeconds(patience * _world.Random.Range(0.5f, 1.0f));
    }
    done.SetResult(LoadedBundle{nullptr, error});
  } catch (...) {
    done.SetResult(LoadedBundle{nullptr, Describe(std::current_exception())});
  }
}

bool Bundles::AreDownloadsRefused() const {
  return !_hasReceived && _refusedSince && _world.Clock.UnscaledTime() >= *_refusedSince + 5;
}

Load<LoadedBundle> Bundles::LoadCached(const BundleAddress& address) {
  const std::string name = BundleCache::NameOf(address.Url);
  return LoadOpened(
      name, RunInBackground([path = Cache.PathOf(name, address.Version), checksum = address.Checksum] {
        Opened opened = Open(ReadFile(path), checksum);
        if (!opened.Content) std::filesystem::remove(path);
        return opened;
      }));
}

Load<LoadedBundle> Bundles::LoadFile(const std::string& path, uint32_t checksum, uint64_t offset) {
  return LoadOpened(
      BundleCache::NameOf(path), RunInBackground([path, checksum, offset, makesMissing = MakesMissingFiles] {
        if (makesMissing && !std::filesystem::exists(path))
          return Opened{BundleContent{.GivesAnyAsset = true}};
        const std::string bytes = ReadFile(path);
        return Open(std::string_view(bytes).substr(std::min<uint64_t>(offset, bytes.size())), checksum);
      }));
}

Load<LoadedBundle> Bundles::LoadOpened(const std::string& name, const Contents& opened) {
  const TaskSource<LoadedBundle> done;
  Load<LoadedBundle> load(done.GetTask());
  _world.Routines.Start(RunLoadOpened(name, opened, done));
  return load;
}

Routine Bundles::RunLoadOpened(std::string name, Contents opened, TaskSource<LoadedBundle> done) {
  co_await NextFrame();
  co_await Until([&opened] { return opened.IsDone(); });
  try {
    Opened& result = opened.Result();
    if (!result.Content) {
      done.SetResult(LoadedBundle{nullptr, result.Error});
      co_return;
    }
    const auto bundle = New<Bundle>(_world, name, std::move(*result.Content));
    std::erase_if(_loaded, [](const WeakPtr<Bundle>& known) { return !known.Lock(); });
    _loaded.emplace_back(bundle);
    done.SetResult(LoadedBundle{bundle, ""});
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
