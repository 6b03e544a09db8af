// Loads content bundles, from the network by way of a cache on the disk, or from files. World::Get<Bundles>()
// gives the world's one. Main thread only; reading, checking and writing happen on others.
//
//   const Load<LoadedBundle> load = bundles.Fetch({url, version, checksum});
//   const LoadedBundle loaded = co_await load.Task();
#pragma once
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
  // None when the load failed, or, without an error, when what came isn't a bundle.
  Ptr<Engine::Bundle> Bundle;
  std::string Error;
  // The network didn't give it, and may do so later.
  bool IsAway = false;
};

class Bundles {
 public:
  explicit Bundles(World& world);

  // What is kept of downloads, in the world's temporary cache folder.
  BundleCache Cache;

  // From the cache when it has this version, else from the address; then the cache keeps it.
  Load<LoadedBundle> Fetch(const BundleAddress& address) { return Fetch(address, After::IsLoaded); }
  // Only has the cache keep it. Gives no bundle; without an error, the cache has it.
  Load<LoadedBundle> Download(const BundleAddress& address) { return Fetch(address, After::IsKept); }
  // A download that breaks off, or during which nothing comes for so long, begins again where it was.
  double LongestSilenceSeconds = 5;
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
  static Opened OpenCached(const BundleCache& cache, const BundleAddress& address);
  static Opened OpenDownloaded(BundleCache cache, const BundleAddress& address, const std::string& bytes);

  enum class After { IsLoaded, IsKept };
  Load<LoadedBundle> Fetch(const BundleAddress& address, After after);
  Routine RunFetch(BundleAddress address, After after, std::shared_ptr<WebProgress> progress,
                   TaskSource<LoadedBundle> done);
  Routine Receive(std::string url, std::shared_ptr<WebProgress> progress, WebResponse& response);
  Routine RunLoadFile(std::string name, Contents opened, TaskSource<LoadedBundle> done);
  Routine RunUnload(std::shared_ptr<WebProgress> progress, TaskSource<size_t> done);
  LoadedBundle Finish(const std::string& name, Opened& opened);

  World& _world;
  std::vector<WeakPtr<Bundle>> _loaded;
};

}  // namespace Engine
