// Keeps texts on the disk that can be had again: a file for each key, within limits of number, size and age. The one
// that was asked for longest ago goes first. What the disk refuses is logged, and then isn't there. Main thread only.
#pragma once
#include <list>
#include <optional>
#include <string>
#include <unordered_map>

#include "engine/files/folder.h"
#include "sdk/collections/cache.h"

namespace Kestova {

class FileSystemCache : public ICache<std::string, std::string> {
 public:
  // The age counts from when a text was last stored or asked for.
  FileSystemCache(Engine::Folder folder, CacheLimits limits, Engine::Ptr<IExecutor> executor = nullptr);

  std::optional<std::string> Get(const std::string& key) override;
  void Put(const std::string& key, const std::string& content) override;
  void Invalidate(const std::string& key) override;
  void InvalidateAll() override;
  size_t Count() override;

 private:
  struct Entry {
    std::string File;
    int64_t Used;  // milliseconds since 1970 began
    uint64_t Size;
  };
  using Entries = std::list<Entry>;

  void Load();
  void Remove(Entries::iterator entry);
  void Prune();

  Engine::Folder _folder;
  const CacheLimits _limits;
  bool _isLoaded = false;
  Entries _entries;  // that used longest ago comes first
  std::unordered_map<std::string, Entries::iterator> _byFile;
  uint64_t _size = 0;
  const PruneTimer _timer;
};

}  // namespace Kestova
