/*
 * Texts cached on the disk are tracked by a list in order of use, an index from file name to place
 * in the list, and a running total of bytes. Load fills all three once from the folder, and the
 * public methods go through it before they use them. Get moves what it finds to the back, Put
 * appends there, and Prune takes from the front until the limits hold. Entries leave through
 * Remove alone, which keeps list, index and total in step. File times carry the order of use over
 * to the next run.
 */
#include "sdk/collections/file_system_cache.h"

#include <chrono>
#include <filesystem>

#include "base/support/hash_helper.h"
#include "base/values/time.h"
#include "engine/files/file.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

namespace fs = std::filesystem;

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Collections.FileSystemCache");
  return log;
}

// Keys may hold anything: their digests are the names of the files.
std::string FileOf(const std::string& key) {
  return Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, key));
}

int64_t LastUseOf(const std::string& path) {
  // The file clock may count from another epoch, so to_sys comes first. Failures throw, and Load
  // catches them.
  const auto time = fs::file_time_type::clock::to_sys(fs::last_write_time(path));
  return std::chrono::floor<std::chrono::milliseconds>(time.time_since_epoch()).count();
}
// Remembers the use beyond the end of the game.
void Touch(const std::string& path, int64_t now) {
  std::error_code ignored;
  const std::chrono::sys_time<std::chrono::milliseconds> time{std::chrono::milliseconds(now)};
  fs::last_write_time(path, fs::file_time_type::clock::from_sys(time), ignored);
}

}  // namespace

FileSystemCache::FileSystemCache(Engine::Folder folder, CacheLimits limits, Engine::Ptr<IExecutor> executor)
    : _folder(std::move(folder)),
      _limits(limits),
      _timer(std::move(executor), limits.PruneFrequencyMs, [this] { Load(), Prune(); }) {}

void FileSystemCache::Load() {
  // The flag is set before the listing, so a failure isn't tried again: what was read until then
  // is all that is taken over.
  if (std::exchange(_isLoaded, true)) return;
  try {
    for (const std::string& file : _folder.List()) {
      const std::string path = _folder.PathOf(file);
      _entries.push_back({file, LastUseOf(path), fs::file_size(path)});
    }
  } catch (const std::exception&) {
    Log().Warn("The cached files can't be listed", std::current_exception());
  }
  // Prune looks only at the front, so the order must hold before it runs.
  _entries.sort([](const Entry& a, const Entry& b) { return a.Used < b.Used; });
  for (auto entry = _entries.begin(); entry != _entries.end(); entry++) {
    _byFile[entry->File] = entry;
    _size += entry->Size;
  }
  Prune();
}

std::optional<std::string> FileSystemCache::Get(const std::string& key) {
  Load();
  Prune();
  const auto found = _byFile.find(FileOf(key));
  if (found == _byFile.end()) return std::nullopt;
  const Entries::iterator entry = found->second;
  std::optional<std::string> content;
  try {
    content = _folder.ReadIfThere(entry->File);
  } catch (const Engine::FileError&) {
    Log().Warn("What is cached for " + key + " can't be read", std::current_exception());
  }
  if (!content) return Remove(entry), std::nullopt;
  entry->Used = CacheTime();
  Touch(_folder.PathOf(entry->File), entry->Used);
  // Splicing moves the node without invalidating iterators, so the one in _byFile still holds.
  _entries.splice(_entries.end(), _entries, entry);
  return content;
}

void FileSystemCache::Put(const std::string& key, const std::string& content) {
  // The old entry goes first, or its size would be counted twice; if writing then fails, the key
  // has nothing.
  Invalidate(key);
  const std::string file = FileOf(key), path = _folder.PathOf(file);
  try {
    Engine::WriteFileAtomically(path, content, Engine::Flush::Later);
  } catch (const Engine::FileError&) {
    return Log().Warn("What came for " + key + " can't be cached", std::current_exception());
  }
  Touch(path, CacheTime());
  _byFile[file] = _entries.insert(_entries.end(), {file, CacheTime(), content.size()});
  _size += content.size();
  Prune();
}

void FileSystemCache::Invalidate(const std::string& key) {
  Load();
  if (const auto found = _byFile.find(FileOf(key)); found != _byFile.end()) Remove(found->second);
}

void FileSystemCache::InvalidateAll() {
  Load();
  while (!_entries.empty()) Remove(_entries.begin());
}

size_t FileSystemCache::Count() { return Load(), _entries.size(); }

void FileSystemCache::Remove(Entries::iterator entry) {
  // A copy, since the erasing below destroys the entry.
  const std::string file = entry->File;
  _size -= entry->Size;
  _byFile.erase(file);
  _entries.erase(entry);
  try {
    _folder.Delete(file);
  } catch (const Engine::FileError&) {
    Log().Warn("A cached file can't be deleted", std::current_exception());
  }
}

void FileSystemCache::Prune() {
  const auto isTooMuch = [&] {
    // With an age of 1000, a text used at 5000 stays at 6000 and goes at 6001. A single text above
    // MaxBytes goes as well, even just after Put.
    const bool isTooOld = _limits.MaxAgeMs && _entries.front().Used + *_limits.MaxAgeMs < CacheTime();
    return isTooOld || (_limits.MaxSize > 0 && _entries.size() > _limits.MaxSize) ||
           (_limits.MaxBytes > 0 && _size > _limits.MaxBytes);
  };
  while (!_entries.empty() && isTooMuch()) Remove(_entries.begin());
}

}  // namespace Kestova
