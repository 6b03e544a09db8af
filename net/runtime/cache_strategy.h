// Keeps cache entries in files, one each, encrypted unless the configuration asks for readable ones. Any
// thread.
#pragma once
#include "base/support/any_thread_event.h"
#include "net/runtime/cache_handler.h"
#include "net/runtime/directory_manager.h"

namespace OrvexNet {

class Configuration;
class StorageCipher;

struct CacheConfiguration {
  static constexpr const char* SECTION = "Cache";
  void Describe(Engine::Fields& fields);

  // Entries are written as plain text.
  bool HumanReadable = false;
};

class CacheStrategy {
 public:
  CacheStrategy(Engine::Ptr<ApplicationDirectoryManager> directories,
                Engine::Ptr<CacheDeclarations> declarations, const Engine::Ptr<Configuration>& configuration,
                const Engine::Ptr<StorageCipher>& cipher);
  ~CacheStrategy();

  // None when there is no such entry, or when the handler doesn't take it. A damaged file throws FormatError.
  Engine::Ptr<CacheEntry> Load(PathType location, const std::string& name,
                               const ICacheHandler& handler) const;
  // An entry without an object removes what was kept. When writing fails, the old file stays.
  void Save(PathType location, const std::string& name, const CacheEntry& entry) const;
  // These two never fail.
  void Remove(PathType location, const std::string& name) const;
  // Removes the location's files; those in folders below it stay.
  void Clear(PathType location) const;
  std::optional<Orvex::DateTime> TryGetWriteTime(PathType location, const std::string& name) const;

  // The account has changed: the user's entries are elsewhere now.
  Orvex::AnyThreadEvent<> LocationChanged;

 private:
  Engine::Ptr<IDirectory> DirectoryOf(PathType location) const;
  void OnDirectoriesChanged(Orvex::NotifyPropertyChanged&, const std::string&) { LocationChanged.Raise(); }
  std::string ToText(const CacheEntry& entry) const;
  Engine::Ptr<Engine::Object> ReadObject(std::string_view text) const;

  const Engine::Ptr<ApplicationDirectoryManager> _directories;
  const Engine::Ptr<CacheDeclarations> _declarations;
  // None when files are readable.
  const Engine::Ptr<StorageCipher> _cipher;
};

}  // namespace OrvexNet
