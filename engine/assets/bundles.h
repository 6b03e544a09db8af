// Downloads content bundles to a cache on the disk, and loads them from there or from other files. World::Get<Bundles>() gives
// the world's one. Main thread only; reading, checking and writing happen on others.
//
//   const LoadedBundle loaded = co_await bundles.LoadCached({url, version, checksum}).Task();
#pragma once
#include <functional>
#include <vector>

#include "engine/assets/bundle.h"
#include "engine/assets/bundle_cache.h"

namespace Engine {

struct BundleAddress {
  std::string Url;
  BundleVersion Version = {};
  // The CRC-32 of the file; 0 when it isn't known.
  uint32_t Checksum = 0;
};

struct LoadedBundle {
  // None after a download; else none when the load failed, or, without an error, when what came isn't a bundle.
  Ptr<Engine::Bundle> Bundle;
  std::string Error;
};

class Bundles {
 public:
  explicit Bundles(World& world);

  // What is kept of downloads, in the world's temporary cache folder.
  BundleCache Cache;

  // Has the cache keep it. Goes on where it was until it is there, whatever the line does. Gives no bundle; an error says that
  // the server has none, or that it can't be kept. Each attempt asks anew where it lies; with no answer, it ends.
  Load<LoadedBundle> Download(std::function<std::optional<BundleAddress>()> find);
  Load<LoadedBundle> Download(const BundleAddress& address) {
    return Download([address] { return std::optional(address); });
  }
  // For how long an attempt may bring nothing. Each one in vain gives the line more time.
  double LongestSilenceSeconds = 5;
  // Attempts have ended at once for some seconds, and no download has brought anything yet: waiting is of no use.
  bool AreDownloadsRefused() const;
  // A damaged one gives no bundle, and is cached no more.
  Load<LoadedBundle> LoadCached(const BundleAddress& address);
  // Whether a file that isn't there gives a bundle all the same: one with any asset that it is asked for, as
  // AssetCatalogue makes it.
  bool MakesMissingFiles = false;
  // The file may hold other things before the bundle. A checksum of 0 isn't compared.
  Load<LoadedBundle> LoadFile(const std::string& path, uint32_t checksum = 0, uint64_t offset = 0);

  // Lets go of the assets of all bundles that nobody uses any more, one bundle a frame. Gives their number.
  Load<size_t> UnloadUnusedAssets();

 private:
  struct Opened;
  using Contents = Task<Opened>;
  static Opened Open(std::string_view bytes, uint32_t checksum);
  static std::string Keep(const std::string& part, const std::string& path, uint32_t checksum);
  Routine RunDownload(std::function<std::optional<BundleAddress>()> find,
                      std::shared_ptr<WebProgress> progress, TaskSource<LoadedBundle> done);
  Load<LoadedBundle> LoadOpened(const std::string& name, const Contents& opened);
  Routine RunLoadOpened(std::string name, Contents opened, TaskSource<LoadedBundle> done);
  Routine RunUnload(std::shared_ptr<WebProgress> progress, TaskSource<size_t> done);

  World& _world;
  std::vector<WeakPtr<Bundle>> _loaded;
  bool _hasReceived = false;
  std::optional<double> _refusedSince;
};

}  // namespace Engine
