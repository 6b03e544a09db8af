// Keeps texts on the disk that can be had again: a file for each key, within limits of number, size and age. The one
// that was asked for longest ago goes first. What the disk refuses is logged, and then isn't there. Main thread only.
#pragma once
#include <cstdint>
#include <list>
#include <optional>
#include <string>
#include <unordered_map>

#include "engine/files/folder.h"

namespace Kestova {

struct CacheLimits {
  // None, or 0, is no limit. The age counts from when the text was last stored or asked for.
  std::optional<int64_t> MaxAgeMs = {};
  size_t MaxSize = 0;
  uint64_t MaxBytes = 0;
};

class FileSystemCache {
 public:
  FileSystemCache(Engine::Folder folder, CacheLimits limits) : _folder(std::move(folder)), _limits(limits) {}

  std::optional<std::string> Get(const std::string& key);
  void Put(const std::string& key, const std::string& content);
  void Invalidate(const std::string& key);
  void InvalidateAll();
  size_t Count();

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
};

}  // namespace Kestova
